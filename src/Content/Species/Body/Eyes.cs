namespace Shoalkin.Content;

/// <summary>A pair of eyes and the look in them.</summary>
/// <param name="At">Place along the body, in hundredths of its length.</param>
/// <param name="Around">From 0 on the back to 1 on the belly.</param>
/// <param name="Size">Radius, in hundredths of the body's length.</param>
public sealed record Eyes(float At, float Around, float Size)
{
    /// <summary>How much they stand out of the head: 0 level with it, 1 like balls on it.</summary>
    public float Bulge { get; init; } = 0.2f;

    /// <summary>Degrees by which they look ahead instead of to the side.</summary>
    public float Ahead { get; init; } = 15;

    public Color Iris { get; init; } = Color.Hex(0xE8A93A);

    public Color IrisEdge { get; init; } = Color.Hex(0x8A4A1A);

    /// <summary>The pupil's share of the eye.</summary>
    public float Pupil { get; init; } = 0.5f;

    /// <summary>0 for a round pupil, towards 1 for one like a slit, and below 0 for a slit that lies.</summary>
    public float Slit { get; init; }

    /// <summary>How far the look is turned towards the nose, as a share of the eye.</summary>
    public float Inwards { get; init; }

    /// <summary>Degrees above the middle where the lid ends: 70 is wide awake, 20 half asleep.</summary>
    public float Lid { get; init; } = 62;

    /// <summary>Degrees below the middle where a lower lid begins; 90 where there is none.</summary>
    public float LowerLid { get; init; } = 90;

    /// <summary>Degrees from the middle to the corners where the lids meet; 90 for an eye that is round.</summary>
    public float Corners { get; init; } = 90;

    /// <summary>How light the rims of the lids are: 0 is black.</summary>
    public float Rim { get; init; } = 0.6f;

    /// <summary>Degrees by which the lid falls towards the nose. Below 0 it makes the face gentle.</summary>
    public float Scowl { get; init; }

    /// <summary>The iris shines in the dark.</summary>
    public float Glow { get; init; }
}
