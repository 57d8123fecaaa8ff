namespace Shoalkin.Engine.Graphics;

/// <summary>Something that can be seen. The drawing side walks the active ones and reads what they say.</summary>
public abstract class Renderer : Component
{
    private Material material = Material.Default;
    private bool isOwn;
    private int placedAt = -1;
    private int placedShape;
    private Matrix4x4 matrix;
    private Bounds worldBounds;

    /// <summary>All that are switched on, in no particular order.</summary>
    public static ActiveList<Renderer> Active { get; } = new();

    /// <summary>Shared with everything else that wears it.</summary>
    public Material Material
    {
        get => material;
        set => (material, isOwn) = (value, false);
    }

    /// <summary>A material that only this renderer wears: the first call copies the shared one.</summary>
    public Material OwnMaterial
    {
        get
        {
            if (!isOwn) { (material, isOwn) = (new Material(material), true); }
            return material;
        }
    }

    /// <summary>How much of it is to be seen, 0..1: for what must not hide something else, whatever its material.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Whether the ground below is darker.</summary>
    public bool HasShadow { get; set; } = true;

    /// <summary>The box around what is drawn, in the object's own space.</summary>
    public abstract Bounds LocalBounds { get; }

    public Bounds WorldBounds
    {
        get
        {
            Place();
            return worldBounds;
        }
    }

    /// <summary>From the object's own space into the world.</summary>
    public Matrix4x4 Matrix
    {
        get
        {
            Place();
            return matrix;
        }
    }

    /// <summary>Changes whenever <see cref="LocalBounds"/> may have.</summary>
    protected virtual int ShapeVersion => 0;

    protected override void OnEnable() => Active.Add(this);

    protected override void OnDisable() => Active.Remove(this);

    /// <summary>Most of the world stands still, and thousands of renderers are asked every frame.</summary>
    private void Place()
    {
        int version = Transform.Version;
        int shape = ShapeVersion;
        if (placedAt == version && placedShape == shape) { return; }
        (placedAt, placedShape) = (version, shape);
        matrix = Transform.Matrix;
        worldBounds = FindWorldBounds(matrix);
    }

    private protected virtual Bounds FindWorldBounds(Matrix4x4 toWorld) => LocalBounds.Transformed(toWorld);
}
