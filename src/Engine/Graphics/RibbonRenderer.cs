namespace Shoalkin.Engine.Graphics;

/// <summary>A band along a row of points that always shows its broad side to the camera.</summary>
public abstract class RibbonRenderer : Renderer
{
    /// <summary>Width at the first point, in metres.</summary>
    public float StartWidth { get; set; } = 0.1f;

    public float EndWidth { get; set; } = 0.1f;

    public float WidthMultiplier { get; set; } = 1;

    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White;

    public abstract int PointCount { get; }

    /// <summary>The place of a point in the world.</summary>
    public abstract Vector3 WorldPoint(int index);

    public override Bounds LocalBounds
    {
        get
        {
            var world = FindWorldBounds(default);
            return new Bounds(Transform.ToLocal(world.Center), world.Size);
        }
    }

    private protected override Bounds FindWorldBounds(Matrix4x4 toWorld)
    {
        if (PointCount == 0) { return new Bounds(Transform.Position, Vector3.Zero); }
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        for (int i = 0; i < PointCount; i++)
        {
            min = Vector3.Min(min, WorldPoint(i));
            max = Vector3.Max(max, WorldPoint(i));
        }
        var width = new Vector3(MathF.Max(StartWidth, EndWidth) * WidthMultiplier);
        return Bounds.Between(min - width, max + width);
    }
}
