namespace Shoalkin.Content;

/// <summary>What things are for those who search or touch the world.</summary>
public static class Layers
{
    public const int Default = 0;

    /// <summary>The seabed.</summary>
    public const int Ground = 8;

    /// <summary>Rocks, walls and whatever else nobody swims through.</summary>
    public const int Obstacle = 9;

    public const int Player = 10;

    /// <summary>Where creatures are hit.</summary>
    public const int HitBox = 11;

    public const int Food = 12;

    /// <summary>Coins and other finds.</summary>
    public const int Item = 13;

    /// <summary>Keeps the player and its camera in the reef, unseen.</summary>
    public const int Border = 14;

    /// <summary>Triggers that are waded and swum through. The reef is all water and has none.</summary>
    public const int Water = 15;

    /// <summary>Triggers in which nobody begins to hunt the player.</summary>
    public const int SafeZone = 16;

    public static LayerMask Solid { get; } = LayerMask.Of(Ground, Obstacle);
}
