namespace Shoalkin.Content;

/// <summary>
/// One kind of creature: a row of numbers and colours from which its body, its skin and its movements are made. Sizes on
/// the body are in hundredths of <see cref="Length"/>.
/// </summary>
public sealed record Species(string Id, Gait Gait)
{
    /// <summary>Metres from the snout to the root of the tail fin.</summary>
    public required float Length { get; init; }

    /// <summary>From the snout to the root of the tail fin.</summary>
    public required Section[] Body { get; init; }

    /// <summary>0 for round flanks; above 1 they run out into thin edges, as a ray's do.</summary>
    public float Thinness { get; init; }

    /// <summary>A second body around the first: a turtle's.</summary>
    public Section[] Shell { get; init; } = [];

    public required Mouth Mouth { get; init; }

    public required Eyes Eyes { get; init; }

    public required Fin[] Fins { get; init; }

    public Spikes[] Spikes { get; init; } = [];

    public required Color Back { get; init; }

    public required Color Side { get; init; }

    public required Color Belly { get; init; }

    /// <summary>Painted over the three colours, one after the other.</summary>
    public Mark[] Marks { get; init; } = [];

    public Mark[] ShellMarks { get; init; } = [];

    /// <summary>How clearly scales are seen, 0..1.</summary>
    public float Scales { get; init; } = 0.5f;

    /// <summary>Strength of the sun's highlight on the skin, 0..1.</summary>
    public float Gloss { get; init; } = 0.25f;
}

/// <summary>A row of thorns along the body. Places and lengths are in hundredths of its length.</summary>
/// <param name="Around">From 0 on the back to 1 on the belly; off the back they stand on both sides.</param>
/// <param name="Length">Of the greatest, in the middle of the row.</param>
public sealed record Spikes(float From, float To, float Around, int Count, float Length, Color Color)
{
    /// <summary>Degrees by which they lean back.</summary>
    public float Lean { get; init; } = 45;
}
