namespace Shoalkin.Content;

public enum FinPlace
{
    Back,
    Belly,
    Tail,

    /// <summary>One on each side, standing out like a wing.</summary>
    Wings,

    /// <summary>One on each side, a fan that lies back along the flank.</summary>
    Fans,
}

/// <summary>
/// A fin, spread between rays that rise from a line along the body. Places and lengths are in hundredths of the body's
/// length, angles in degrees.
/// </summary>
/// <param name="From">Where the first ray rises.</param>
/// <param name="To">Where the last one does.</param>
/// <param name="Rays">The rays' lengths from the first to the last; those between follow smoothly.</param>
public sealed record Fin(FinPlace Place, float From, float To, params float[] Rays)
{
    /// <summary>How far the first ray leans back from straight out. On tails and fans: how far the uppermost rises.</summary>
    public float FirstLean { get; init; } = 35;

    /// <summary>The same of the last ray. On tails and fans: of the lowest, negative when it points down.</summary>
    public float LastLean { get; init; } = 60;

    /// <summary>How much further the rays bend back on their way to the edge; on tails and fans an upright one does.</summary>
    public float Curl { get; init; } = 12;

    /// <summary>Where on the flank a paired fin begins and ends, from 0 on the back to 1 on the belly.</summary>
    public (float First, float Last) Around { get; init; } = (0.6f, 0.66f);

    /// <summary>How far a fan stands off the flank.</summary>
    public float Spread { get; init; } = 38;

    /// <summary>How far the edge of a wing hangs down.</summary>
    public float Droop { get; init; } = 25;

    /// <summary>How much a tail bends to the right, most at its upper ray: so it is a fin from behind, too, and no line.</summary>
    public float Twist { get; init; }

    /// <summary>Half of its greatest thickness.</summary>
    public float Thickness { get; init; } = 0.7f;

    /// <summary>The length of a flipper; its rays are then how wide it is from the shoulder to the tip.</summary>
    public float Reach { get; init; }

    /// <summary>How much of the light the edge lets through, 0..1.</summary>
    public float Sheer { get; init; } = 0.34f;

    /// <summary>Rays that stand out as spines, and how far the skin between them falls back, 0..1.</summary>
    public (int Count, float Notch) Spines { get; init; }

    /// <summary>Radius of a ball on the end of it.</summary>
    public float Bulb { get; init; }

    public Color Root { get; init; } = Color.White;

    public Color Edge { get; init; } = Color.White;

    /// <summary>The colour of a flipper's lower side.</summary>
    public Color Below { get; init; } = Color.White;

    public Mark[] Marks { get; init; } = [];

    /// <summary>Rays of a soft fin. The skin between them falls back a little.</summary>
    internal const int SoftRays = 8;

    /// <summary>Flesh instead of skin between rays: thick, and round in front.</summary>
    public bool IsSolid => Sheer < 0.2f && Spines.Count == 0;

    public bool IsPaired => Place is FinPlace.Wings or FinPlace.Fans;
}
