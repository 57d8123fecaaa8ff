using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>Keeps a player out of the land of a boss that it is not grown enough for.</summary>
public sealed class BossBlock : Component
{
    /// <summary>Distances over which the label fades.</summary>
    public Vector2 visibilityLerpRange = new(20, 80);

    public static List<BossBlock> Instances { get; } = [];

    public CanvasGroup? CanvasGroup { get; init; }

    /// <summary>They say the level that the player needs.</summary>
    public TextParameters? LevelLockParams { get; init; }
}
