/// <summary>A body that the player and the family can wear. It carries the talent that comes with it.</summary>
public sealed class Skin : SkinBase
{
    public Template model = null!;

    /// <summary>How much room the wearer takes.</summary>
    public float navAgentRadius = 0.5f;

    private PlayerModel playerModel = null!;
    private Talent? talent;

    public override bool IsAcquired => SkinManager.Required.AcquiredSkins.Contains(this);

    public override float ExpBonus => SkinManager.Required.GetExpBonus(price);

    public bool IsUnlocked => playerModel.progress.level >= unlockLevel;

    public override bool IsBlocked => !IsUnlocked;

    /// <summary>Works while the player wears the skin.</summary>
    public Talent? Talent => talent ??= SceneObject.Find<Talent>();

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;
}
