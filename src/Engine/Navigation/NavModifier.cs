namespace Shoalkin.Engine;

/// <summary>Tells a <see cref="NavSurface"/> that the colliders of this object and below it are no obstacles, but ground of an area.</summary>
public sealed class NavModifier : Component
{
    public int Area { get; set; } = NavAreas.Walkable;

    /// <summary>They are no ground themselves: what lies below them is of the area.</summary>
    public bool IsAbove { get; init; }
}
