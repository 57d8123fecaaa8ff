/// <summary>A body that the player and the family can wear. The object's name is its id; it carries the talent that comes with it.</summary>
public sealed class Skin : Component
{
    /// <summary>Everybody owns it from the beginning.</summary>
    public bool isAcquiredByDefault;

    /// <summary>Coins.</summary>
    public int price = 200;

    /// <summary>The player's level from which it can be bought.</summary>
    public int unlockLevel;

    public Template model = null!;

    public float scaleMult = 1;

    /// <summary>How much room the wearer takes.</summary>
    public float navAgentRadius = 0.5f;

    private PlayerModel playerModel = null!;
    private Talent? talent;

    public string Id => Name;

    public bool IsAcquired => SkinManager.Instance.AcquiredSkins.Contains(this);

    public bool IsUnlocked => playerModel.progress.level >= unlockLevel;

    public bool IsBlocked => !IsUnlocked;

    /// <summary>Works while the player wears the skin.</summary>
    public Talent? Talent => talent ??= SceneObject.Find<Talent>();

    /// <summary>Experience that the player gets for buying it.</summary>
    public float ExpBonus
    {
        get
        {
            var manager = SkinManager.Instance;
            int step = (int)manager.expBonusRounding;
            int bonus = (int)MathUtils.Round((int)(manager.expBonusPriceMult * price), manager.expBonusRounding);
            return bonus == 0 && price >= 1 ? Math.Max(step, 0) : bonus;
        }
    }

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;
}
