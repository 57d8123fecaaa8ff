using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>One kind of thing below the trees, and where it is found.</summary>
internal sealed record Herb(string Name, Mesh Mesh, Material Material)
{
    /// <summary>How well it does in each kind of wood, 0..1.</summary>
    public required Woodland Likes { get; init; }

    /// <summary>Metres between neighbours where it does best.</summary>
    public required float Spacing { get; init; }

    public required (float Least, float Most) Size { get; init; }

    /// <summary>Width of the groves that it stands in, metres.</summary>
    public float Grove { get; init; } = 9;

    /// <summary>The share of the place that its groves take.</summary>
    public float Share { get; init; } = 0.5f;

    /// <summary>Metres of water that it stands in; less than 0 above the water.</summary>
    public (float Least, float Most) Depth { get; init; } = (float.MinValue, -0.12f);

    /// <summary>Metres from the surface of the water down to its foot, however deep it is there. Without it, it grows from the ground.</summary>
    public float? Draught { get; init; }

    /// <summary>It lies only where the brook falls.</summary>
    public bool IsAtFalls { get; init; }

    /// <summary>How many of them there are in a burrow.</summary>
    public int InBurrows { get; init; }

    /// <summary>How many of them may grow on the mound of a burrow.</summary>
    public int OnMounds { get; init; }

    public bool IsOnPaths { get; init; }

    public bool Blooms { get; init; }

    /// <summary>It keeps so far from paths that nobody on them has it before the eye.</summary>
    public bool IsOffPaths { get; init; }

    public bool IsOnSlopes { get; init; }

    /// <summary>Metres that it keeps away from the brook. Less than 0, it is found along its shores as on those of still water.</summary>
    public float FromBrook { get; init; } = 0.5f;

    /// <summary>It grows around the feet of trees.</summary>
    public bool IsAtTrunks { get; init; }

    /// <summary>What grows around the feet of trees grows around it, too: so far from its middle, as a share of its size.</summary>
    public float GrassAround { get; init; }

    /// <summary>The grass that covers the ground.</summary>
    public bool IsTurf { get; init; }

    /// <summary>Where it is, if not in the woods. Nobody asks for it once all have their places.</summary>
    [field: NonSerialized]
    public Func<HeightField, IEnumerable<Matrix4x4>>? OwnPlaces { get; init; }

    /// <summary>Whoever stands behind it is to be seen.</summary>
    public bool GivesWay { get; init; }

    /// <summary>Many small things that lie around, each of them on the ground also where that slopes.</summary>
    public bool IsSpread { get; init; }

    public float VisibleFrom { get; init; }

    public float VisibleRange { get; init; } = 26;

    public Mesh? MiddleMesh { get; init; }

    public float MiddleFrom { get; init; }

    public Mesh? FarMesh { get; init; }

    public float FarFrom { get; init; } = 14;
}
