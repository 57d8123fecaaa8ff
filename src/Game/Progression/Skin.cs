/// <summary>A body that the player and the family can wear. The object's name is its id.</summary>
public sealed class Skin : Component
{
    public bool isAcquiredByDefault;

    /// <summary>Coins.</summary>
    public int price = 200;

    /// <summary>The player's level from which it can be bought.</summary>
    public int unlockLevel;

    public Template model = null!;

    public float scaleMult = 1;

    /// <summary>How much room the wearer takes.</summary>
    public float navAgentRadius = 0.5f;

    public string Id => Name;
}
