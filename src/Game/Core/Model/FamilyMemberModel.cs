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

    public string CurSkinId
    {
        get => skinId;
        set => skinId = value;
    }

    public bool IsAdult => scheme != FamilyMemberScheme.GrowingChild;

    public bool CanAttack => IsAdult;

    public bool CanBeAttacked => IsAdult;
}
