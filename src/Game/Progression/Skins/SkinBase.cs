/// <summary>A body that can be worn. The object's name is its id.</summary>
public abstract class SkinBase : Component
{
    /// <summary>Everybody owns it from the beginning.</summary>
    public bool isAcquiredByDefault;

    /// <summary>Coins.</summary>
    public int price = 200;

    public float scaleMult = 1;

    public string Id => Name;

    /// <summary>Some are only for players of a higher level.</summary>
    public virtual bool IsBlocked => false;

    /// <summary>The player's level from which it can be bought.</summary>
    public int unlockLevel;

    public abstract bool IsAcquired { get; }

    /// <summary>Experience that the player gets for buying it.</summary>
    public abstract float ExpBonus { get; }
}
