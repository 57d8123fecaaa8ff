namespace Shoalkin.Engine.Graphics;

/// <summary>What a scene has in place of water: a sky overhead, wind, and leaves that let some of the sun through.</summary>
public sealed class Air
{
    /// <summary>
    /// Clouds and far hills all around, as opaque as they hide the sky. The zenith is in the middle of the picture and the
    /// horizon on the circle that touches its edges.
    /// </summary>
    public required Texture Sky { get; init; }

    /// <summary>
    /// The shade of the trees seen from above: red is the share of the sun that leaves take away, green the height up to
    /// which they do, where 1 is <see cref="HighestShade"/>.
    /// </summary>
    public required Texture Shade { get; init; }

    /// <summary>Where the shade's first pixel lies, east and north.</summary>
    public required Vector2 ShadeCorner { get; init; }

    /// <summary>Metres along each side of the shade.</summary>
    public required float ShadeSide { get; init; }

    public float HighestShade { get; init; } = 64;

    /// <summary>The share of the sun that leaves take away on the ground, 0..1.</summary>
    public float ShadeAt(Vector3 place)
    {
        var spot = (new Vector2(place.X, place.Z) - ShadeCorner) / ShadeSide;
        bool isWithin = spot is { X: >= 0 and < 1, Y: >= 0 and < 1 };
        return isWithin ? Shade[(int)(spot.X * Shade.Width), (int)(spot.Y * Shade.Height)].R : 0;
    }
}
