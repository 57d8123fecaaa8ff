namespace Shoalkin.Content;

/// <summary>
/// One kind of creature: a row of numbers and colours from which its body, its skin and its movements are made. Sizes on
/// the body are in hundredths of <see cref="Length"/>.
/// </summary>
public record Species(string Id, Gait Gait)
{
    /// <summary>The kind whose build this one has: it moves with the same bones.</summary>
    public Species? Kin { get; init; }

    /// <summary>Metres from the snout to the root of the tail fin.</summary>
    public required float Length { get; init; }

    /// <summary>Strikes at once. All others draw back first, so that one sees their blows coming.</summary>
    public bool IsQuick { get; init; }

    /// <summary>From the snout to the root of the tail fin.</summary>
    public required Section[] Body { get; init; }

    /// <summary>0 for round flanks; above 1 they run out into thin edges, as a ray's do.</summary>
    public float Thinness { get; init; }

    /// <summary>Nearly as wide and high as it is long: it needs more corners around it, and fewer along it.</summary>
    public bool IsBall { get; init; }

    /// <summary>Muscles and bones that show.</summary>
    public Swelling[] Swellings { get; init; } = [];

    /// <summary>A turtle's.</summary>
    public Carapace? Shell { get; init; }

    public required Mouth Mouth { get; init; }

    public required Eyes Eyes { get; init; }

    public Fin[] Fins { get; init; } = [];

    /// <summary>An octopus's.</summary>
    public Arms? Arms { get; init; }

    public Spikes[] Spikes { get; init; } = [];

    public required Color Back { get; init; }

    public required Color Side { get; init; }

    public required Color Belly { get; init; }

    /// <summary>Painted over the three colours, one after the other.</summary>
    public Mark[] Marks { get; init; } = [];

    public Mark[] ShellMarks { get; init; } = [];

    /// <summary>By what its colours are multiplied while it is about to strike, if they change.</summary>
    public Color? Flush { get; init; }

    /// <summary>How clearly scales are seen, 0..1.</summary>
    public float Scales { get; init; } = 0.5f;

    /// <summary>How finely the skin is painted; 1 for what is looked at from close by.</summary>
    public float SkinDetail { get; init; } = 2 / 3f;

    /// <summary>So far behind the snout its shape and its skin are twice as fine: that is where one looks first.</summary>
    public float Face { get; init; }

    /// <summary>Strength of the sun's highlight on the skin, 0..1.</summary>
    public float Gloss { get; init; } = 0.14f;

    /// <summary>The place along the body where its object is.</summary>
    public float Middle { get; init; } = 50;

    /// <summary>Cuts between the mouth and the tail from which its distant shape is made; the near one has twice as many.</summary>
    internal virtual int Rings => Shell is not null || IsBall ? 5 : Arms is not null ? 6 : Thinness > 0 ? 10 : Gait == Gait.Eel ? 14 : 8;

    /// <summary>Fins, or whatever else is painted for itself.</summary>
    internal virtual int Sheets => Fins.Length + (Arms is null ? 0 : 1);

    /// <summary>What the game has to know of the body's size.</summary>
    public Measures Measures
    {
        get
        {
            float high = 0, low = 0, wide = 0, tail = 0;
            foreach (var section in Body)
            {
                high = MathF.Max(high, section.Top);
                low = MathF.Min(low, section.Bottom);
                wide = MathF.Max(wide, section.Width);
            }
            if (Shell is { } shell) { (high, low, wide) = (MathF.Max(high, shell.Top), MathF.Min(low, shell.Bottom), MathF.Max(wide, shell.Width)); }
            foreach (var fin in Fins)
            {
                if (fin.Place != FinPlace.Tail) { continue; }
                foreach (float ray in fin.Rays) { tail = MathF.Max(tail, ray * 0.75f); }
            }
            float length = Length * (100 + tail) / 100;
            float girth = Length * MathF.Max((high - low) / 2, wide) / 100;
            return new Measures(length, girth, HitRadius: (girth + (length / 2)) / 2, AgentRadius: (girth * 0.6f) + (length * 0.22f), Top: Length * high / 100);
        }
    }
}

/// <summary>The size of a grown-up body in metres, about its middle.</summary>
/// <param name="Length">From the snout to the end of the tail fin.</param>
/// <param name="Girth">Radius of the capsule that holds the trunk.</param>
/// <param name="HitRadius">Radius of the sphere within which a bite meets flesh.</param>
/// <param name="AgentRadius">Room that others leave it.</param>
/// <param name="Top">Height of the back, above which signs may hang.</param>
public readonly record struct Measures(float Length, float Girth, float HitRadius, float AgentRadius, float Top);

/// <summary>A row of thorns along the body. Places and lengths are in hundredths of its length.</summary>
/// <param name="Around">From 0 on the back to 1 on the belly; off the back they stand on both sides.</param>
/// <param name="Length">Of the greatest, in the middle of the row.</param>
public sealed record Spikes(float From, float To, float Around, int Count, float Length, Color Color)
{
    /// <summary>Degrees by which they lean back.</summary>
    public float Lean { get; init; } = 45;
}
