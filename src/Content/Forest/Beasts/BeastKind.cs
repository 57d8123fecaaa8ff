namespace Shoalkin.Content;

/// <summary>One kind of four-legged animal, as a row of numbers and colours. Heights are above the ground it stands on.</summary>
/// <param name="Height">Metres from the ground to the shoulders.</param>
public sealed record BeastKind(string Id, float Height, Gait Gait) : Species(Id, Gait)
{
    /// <summary>Legs, ears, tail and horns.</summary>
    public required BeastLimb[] Limbs { get; init; }

    public Manner Manner { get; init; } = new();

    public Tufts[] Tufts { get; init; } = [];

    public Nose? Nose { get; init; }

    public Newborn Newborn { get; init; } = new(Head: 1.85f, Ears: 0.7f, Legs: 0.72f);

    /// <summary>Pitch of its voice in hertz, and how rough it is, 0..1.</summary>
    public required (float Hertz, float Growl) Voice { get; init; }

    /// <summary>How rough the fur looks, 0..1.</summary>
    public float Shagginess { get; init; } = 0.3f;

    /// <summary>1 for hair that lies in locks, 0 for a smooth coat.</summary>
    public float HairLength { get; init; } = 1;

    /// <summary>What the older generation's creatures of this kind are made with.</summary>
    public ForestCreatures.Build Build => new(
        graphic => Beast.AddTo(graphic, this),
        Radius: Height * 0.5f,
        Height: Height,
        SwimDepth: Height * 0.7f,
        ForestBlows.Of(Id),
        ["TakeDamage"],
        ["Die"],
        Idles: [new(priority: 100, minDuration: 3, maxDuration: 6), new(null, 10, 25, 50), new(null, 20, 25, 50), new(null, Manner.Sits ? 30 : 0, 8, 16), new(null, 60, 3, 6), new(null, 10, 25, 50), new(null, 30, 3, 3), new(null, 30, 3, 6)])
    {
        Cries = [.. Sounds.Bites, .. BeastVoices.CriesOf(this)],
        Threats = BeastVoices.ThreatsOf(this),
    };

    // Whose head is finer gets by with fewer behind it.
    internal override int Rings => Face > 0 ? 15 : 18;

    internal override int Sheets => Limbs.Length;
}

/// <summary>How large the parts of a new-born are beside a grown-up's, compared with the rest. Its ears grow with its head, too.</summary>
public readonly record struct Newborn(float Head, float Ears, float Legs);
