namespace Shoalkin.Content;

/// <summary>
/// Where the lower jaw parts from the head. Places along the body are in hundredths of its length, heights go from 0 at
/// the throat to 1 at the forehead.
/// </summary>
public sealed record Mouth(float Corner, float FrontHeight, float CornerHeight)
{
    /// <summary>Begins behind the snout, below it, as a shark's does.</summary>
    public float Front { get; init; }

    /// <summary>0 for straight lips; above it only their last part goes up, or down, to the corner.</summary>
    public float Smile { get; init; }

    /// <summary>How far the upper lips hang down between the nose and the corners, as a share of the head's height.</summary>
    public float Flews { get; init; }

    /// <summary>Teeth on each side of each jaw.</summary>
    public int Teeth { get; init; }

    /// <summary>Small and even they stand side by side, like a saw.</summary>
    public bool IsSaw { get; init; }

    /// <summary>Length of the greatest tooth, in hundredths of the body's length.</summary>
    public float ToothLength { get; init; } = 1;

    /// <summary>How far the teeth of the upper jaw stand out over a closed mouth, 0..1.</summary>
    public float Overbite { get; init; }

    /// <summary>Degrees that the jaw hangs open at rest.</summary>
    public float Gape { get; init; }

    public Color Inside { get; init; } = Color.Hex(0x9C3443);
}
