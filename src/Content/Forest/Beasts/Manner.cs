namespace Shoalkin.Content;

/// <summary>How a kind carries itself. Degrees by which its neck is lower than it is drawn, its tail higher.</summary>
public sealed record Manner
{
    /// <summary>When it stands, walks and runs.</summary>
    public (float Stand, float Walk, float Run) Neck { get; init; } = (4, 12, 18);

    public (float Stand, float Walk, float Run) Tail { get; init; } = (0, 12, 46);

    /// <summary>0 for one that floats over the ground, 1 for one that makes it tremble.</summary>
    public float Weight { get; init; } = 0.3f;

    /// <summary>Both hind legs push at once, however slow it goes.</summary>
    public bool Hops { get; init; }

    /// <summary>Fights with its head and what grows there, not with its paws.</summary>
    public bool Gores { get; init; }

    /// <summary>Sits down like a dog. Who has hooves or short legs lies down instead.</summary>
    public bool Sits { get => field && !Gores; init; } = true;
}
