namespace Shoalkin.Engine.Graphics;

/// <summary>
/// Shows one mesh at many places that never move: weed, corals, stones by the thousand, at the price of a few objects.
/// </summary>
public sealed class ScatterRenderer : Renderer
{
    private Matrix4x4[] places = [];
    private Bounds bounds;
    private int version;

    public required Mesh Mesh { get; init; }

    /// <summary>A finer shape for the few copies nearer than <see cref="CloseTo"/>.</summary>
    public Mesh? CloseMesh { get; init; }

    public float CloseTo { get; init; } = 8;

    /// <summary>A shape for copies between <see cref="MiddleFrom"/> and <see cref="FarFrom"/> that leaves out what is too small to be seen there.</summary>
    public Mesh? MiddleMesh { get; init; }

    public float MiddleFrom { get; init; } = 15;

    /// <summary>A simpler shape for copies farther than <see cref="FarFrom"/>; without it they keep the one.</summary>
    public Mesh? FarMesh { get; init; }

    public float FarFrom { get; set; } = 25;

    /// <summary>Where each copy stands in the object's space. The array is not to be written after it was set.</summary>
    public Matrix4x4[] Places
    {
        get => places;
        set
        {
            places = value;
            version++;
            bounds = BoundsOf(value);
        }
    }

    /// <summary>Copies farther from the camera than this are left out, after shrinking into the ground.</summary>
    public float VisibleRange { get; set; } = 90;

    /// <summary>At the end of its range a copy sinks instead of shrinking: what stands around something else would shrink into that.</summary>
    public bool IsAround { get; init; }

    /// <summary>Nearer copies are left out: another renderer shows them in more detail.</summary>
    public float VisibleFrom { get; init; }

    /// <summary>Another renderer takes over where this one's range ends, so nothing shrinks there.</summary>
    public bool IsContinued { get; init; }

    /// <summary>
    /// Impostors for the distance: upright sheets with pictures of the mesh, taken from sides that share out half a turn: the first from -z, the next ones
    /// from ever more towards +x. Each copy turns the one that fits best to the camera, mirrored where that sees its back.
    /// </summary>
    public IReadOnlyList<Mesh> Views { get; init; } = [];

    /// <summary>Each copy is a see-through sheet that turns its front to the eye.</summary>
    public bool FacesEye { get; init; }

    /// <summary>A copy that would hide the camera's <see cref="Camera.Subject"/> fades: for plants, not for rocks.</summary>
    public bool GivesWay { get; init; }

    /// <summary>Half the width of the stem that hides something, where boughs reach farther; at 0 all of the mesh does.</summary>
    public float StemRadius { get; init; }

    /// <summary>Each copy gives way only when that one's at the same place does: the stem of a young tree with its leaves, a glow with what glows.</summary>
    public ScatterRenderer? GivesWayWith { get; init; }

    public override Bounds LocalBounds => bounds;

    protected override int ShapeVersion => version;

    /// <summary>Grows when other places were set; the drawing side compares it.</summary>
    public int Version => version;

    private Bounds BoundsOf(Matrix4x4[] matrices)
    {
        if (matrices.Length == 0) { return default; }
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (var matrix in matrices)
        {
            var box = Mesh.Bounds.Transformed(matrix);
            min = Vector3.Min(min, box.Min);
            max = Vector3.Max(max, box.Max);
        }
        return Bounds.Between(min, max);
    }
}
