using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>One kind of thing that grows, and where it likes to.</summary>
/// <param name="Near">With a fineness of 1.</param>
/// <param name="Far">With a fineness of 0.</param>
internal sealed record Plant(string Name, Mesh Near, Mesh Far, Material Material)
{
    /// <summary>The fineness of <see cref="Middle"/>.</summary>
    public const float Between = 0.6f;

    /// <summary>The shape between the two, if it has one.</summary>
    public Mesh? Middle { get; init; }

    /// <summary>For the few that the eye comes close to; those that look well enough have none.</summary>
    public Mesh? Close { get; init; }

    /// <summary>How close, for the largest of them.</summary>
    public float CloseTo { get; init; } = 8;

    /// <summary>How well it does in each region, 0..1.</summary>
    public required Shares Likes { get; init; }

    public bool OnGround { get; init; }

    /// <summary>Too low to throw a shadow.</summary>
    public bool IsFlat { get; init; }

    /// <summary>Metres around one of a metre's size that it has for itself; 0 for what grows into its neighbours.</summary>
    public float Room { get; init; }

    public bool OnRock { get; init; }

    /// <summary>It grows out of walls, and is <see cref="Bent"/> for it.</summary>
    public bool IsClimber { get; init; }

    /// <summary>On the ground it needs something to hold on to, not loose sand: broken coral, or a rock beside it.</summary>
    public bool NeedsRubble { get; init; }

    /// <summary>The share of the coral beds that have it.</summary>
    public float BedShare { get; init; } = 0.34f;

    /// <summary>It grows in the meadows of the sand plain.</summary>
    public bool NeedsMeadow { get; init; }

    /// <summary>Metres from the rock within which it lies: what has fallen off it. 0 for what grows anywhere.</summary>
    public float NearRock { get; init; }

    /// <summary>Metres between neighbours where it does best.</summary>
    public required float Spacing { get; init; }

    /// <summary>It stands in groves about this wide; 0 for evenly.</summary>
    public float Grove { get; init; }

    /// <summary>The share of the place that its groves take.</summary>
    public float GroveShare { get; init; } = 0.4f;

    /// <summary>It grows nowhere but within a distance of this place; 0 for everywhere.</summary>
    public (Vector2 Place, float Distance) Around { get; init; }

    /// <summary>It grows nowhere within a distance of this place.</summary>
    public (Vector2 Place, float Distance) Avoids { get; init; }

    public required (float Least, float Most) Size { get; init; }

    /// <summary>So old that it stands alone in the middle of a bed of corals, with all others around it.</summary>
    public bool IsGiant { get; init; }

    /// <summary>How much the surface may face up (1), aside (0) or down (-1).</summary>
    public (float Least, float Most) Facing { get; init; } = (0.75f, 1);

    /// <summary>Grows where the share of the light is within these.</summary>
    public (float Least, float Most) Light { get; init; } = (0.55f, 1.1f);

    /// <summary>It shines in this colour, on the ground and into the water around it.</summary>
    public Color? Shine { get; init; }

    /// <summary>0 stands upright, 1 straight out of the surface.</summary>
    public float Lean { get; init; } = 0.5f;

    /// <summary>It bends the way that the current goes, along its z axis.</summary>
    public bool IsInCurrent { get; init; }

    /// <summary>Metres below the surface for each metre of size.</summary>
    public float Depth { get; init; } = 0.03f;

    /// <summary>The same on a wall, from which what is round would seem to hang.</summary>
    public float? WallDepth { get; init; }

    /// <summary>Metres around the middle of one of a metre's size that have to stand on something; 0 for what holds on by less.</summary>
    public float Foot { get; init; }

    /// <summary>Nobody swims through those of at least this size; 0 for a plant that is soft at any.</summary>
    public float SolidFrom { get; init; }

    public float VisibleRange { get; init; } = 46;

    public float FarFrom { get; init; } = 20;

    /// <summary>The same kind, grown old. It is seen from as much farther as it is larger.</summary>
    public Plant Old(float size) => this with
    {
        Name = "Old " + char.ToLowerInvariant(Name[0]) + Name[1..],
        IsGiant = true,
        OnRock = false,
        Size = (size * 0.85f, size * 1.15f),
        CloseTo = CloseTo * size / Size.Most,
        FarFrom = FarFrom * size / Size.Most,
        VisibleRange = VisibleRange * size / Size.Most,
    };
}
