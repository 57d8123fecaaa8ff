using Newtonsoft.Json;

/// <summary>A spouse or child of the player.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class FamilyMemberModel : ISkinOwner, IExternalPanelTarget
{
    /// <summary>Shared with the creature that stands for the member in the world.</summary>
    [JsonProperty] public NpcSatietyModel satiety = new();

    [JsonProperty] public FamilyMemberScheme scheme;

    /// <summary>Experience of a growing child.</summary>
    [JsonProperty] public float xp;

    [JsonProperty] public string skinId = "";

    /// <summary>On the game's clock: so long it looks for a moment to show the player how glad it is.</summary>
    public float gladUntil;

    public string CurSkinId
    {
        get => skinId;
        set => skinId = value;
    }

    public bool IsAdult => scheme != FamilyMemberScheme.GrowingChild;

    public bool CanAttack => IsAdult;

    public bool CanBeAttacked => IsAdult;

    /// <summary>It has something to tell the player, who may be busy for a while.</summary>
    public void BeGlad() => gladUntil = Time.Now + 45;
}
