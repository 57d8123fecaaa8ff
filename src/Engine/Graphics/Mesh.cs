namespace Shoalkin.Engine;

/// <summary>Up to four bones that move a vertex, with weights that add up to 1.</summary>
public readonly record struct BoneWeights(byte Bone0, byte Bone1, byte Bone2, byte Bone3, Vector4 Weights)
{
    private readonly FourBytes weights = Weights;

    public Vector4 Weights
    {
        get => weights;
        init => weights = value;
    }
}

/// <summary>
/// The shape of something: triangles between vertices. Seen from outside, a triangle's vertices go round clockwise.
/// Arrays that a mesh does without are empty; the others have one entry for each vertex.
/// </summary>
public sealed class Mesh
{
    private Bounds? bounds;

    public string Name { get; set; } = "";

    public Vector3[] Vertices { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    public Vector2[] TextureCoordinates { get; set; } = [];

    public FourBytes[] Colors { get; set; } = [];

    public BoneWeights[] BoneWeights { get; set; } = [];

    /// <summary>Three vertex numbers for each triangle.</summary>
    public int[] Triangles { get; set; } = [];

    /// <summary>The vertices are written anew often, so the card keeps them where writing is cheap.</summary>
    public bool ChangesOften { get; set; }

    /// <summary>The next simpler shape, for where nobody sees a difference.</summary>
    public Mesh? Simpler { get; set; }

    /// <summary>Metres by which this shape may be off the one that it stands in for.</summary>
    public float Error { get; set; }

    /// <summary>Raise this through <see cref="Changed"/> after writing into the arrays: the drawing side compares it.</summary>
    public int Version { get; private set; }

    /// <summary>Nobody needs the mesh any more; the drawing side frees its copy.</summary>
    public bool IsReleased { get; private set; }

    /// <summary>The box around the vertices, in the mesh's own space.</summary>
    public Bounds Bounds
    {
        get => bounds ??= Bounds.Around(Vertices);
        set => bounds = value;
    }

    /// <summary>The simplest shape that is off by no more than so many metres.</summary>
    public Mesh Within(float error)
    {
        var mesh = this;
        while (mesh.Simpler is { } simpler && simpler.Error <= error) { mesh = simpler; }
        return mesh;
    }

    public void Changed()
    {
        Version++;
        bounds = null;
    }

    public void Release() => IsReleased = true;
}
