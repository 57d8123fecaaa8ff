using Shoalkin.Engine.Interface;

/// <summary>The player on the map: it points where the creature is heading.</summary>
public sealed class PlayerMapIcon : Component
{
    /// <summary>What the camera sees.</summary>
    public required Image FieldViewIcon { get; init; }
}
