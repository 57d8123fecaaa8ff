namespace Shoalkin.Content;

/// <summary>
/// What grows out of a trunk: a leg, a tail, an ear, a horn. It is round about a line through its knots, from within the
/// trunk to its end.
/// </summary>
/// <param name="Parent">The bone of the trunk that it hangs on.</param>
public sealed record BeastLimb(string Name, string Parent, params Knot[] Knots)
{
    /// <summary>How softly it grows out of the trunk, in hundredths of the body's length.</summary>
    public float Merge { get; init; }

    /// <summary>How far its upper side is pressed in, as an ear's front is; 1 makes it flat.</summary>
    public float Hollow { get; init; }

    /// <summary>Its own colour, into which the trunk's coat runs out.</summary>
    public Color? Color { get; init; }

    /// <summary>Their heights go from 0 at its root to 1 at its end.</summary>
    public Mark[] Marks { get; init; } = [];

    /// <summary>How big the toes at its end are, 1 for a wolf's; 0 where there are none.</summary>
    public float Toes { get; init; }

    /// <summary>The same of a hoof.</summary>
    public float Hoof { get; init; }

    /// <summary>How far claws stand out of the toes, as a share of a toe's length.</summary>
    public float Claws { get; init; } = 0.6f;

    /// <summary>How far locks stand off it, as a share of its thickness.</summary>
    public float Shaggy { get; init; }

    /// <summary>Locks along its rear, between two places from its root to its end, in hundredths of the body's length.</summary>
    public (float From, float To, int Locks, float Length) Fringe { get; init; }

    /// <summary>Without hair.</summary>
    public bool IsBare { get; init; }

    /// <summary>Cuts and corners of each cut that it is made of when seen from close by.</summary>
    public (int Rings, int Columns) Detail { get; init; } = (14, 8);

    public bool IsPaired => Knots[0].Aside > 0;

    /// <summary>The same with so much of its thickness above the first joint, where a swelling of the trunk takes its place.</summary>
    public BeastLimb Sunk(float share)
    {
        return this with { Knots = [Thin(Knots[0]), Thin(Knots[1]), .. Knots[2..]] };

        Knot Thin(Knot knot) => knot with { Depth = knot.Depth * share, Width = knot.Width * share };
    }
}

/// <summary>
/// A place on the line of a limb, and how thick the limb is there: half of it from front to back, or from top to bottom,
/// and half of it from side to side. In hundredths of the body's length.
/// </summary>
/// <param name="Height">Above the ground.</param>
/// <param name="Aside">From the middle of the body; 0 for what there is only one of.</param>
/// <param name="Joint">The bone that moves all from here on.</param>
public readonly record struct Knot(float At, float Height, float Aside, float Depth, float Width, string? Joint = null);
