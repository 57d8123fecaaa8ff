namespace Shoalkin.Engine.Graphics;

/// <summary>A band along points that the game sets.</summary>
public sealed class LineRenderer : RibbonRenderer
{
    private Vector3[] positions = [];
    private int count;
    private int version;

    /// <summary>The points are in the object's own space and move with it.</summary>
    public bool IsLocal { get; set; }

    /// <summary>New points lie at the origin until they are set.</summary>
    public int PositionCount
    {
        get => count;
        set
        {
            if (value > positions.Length) { Array.Resize(ref positions, Math.Max(value, positions.Length * 2)); }
            if (value > count) { Array.Clear(positions, count, value - count); }
            count = value;
            version++;
        }
    }

    public override int PointCount => count;

    protected override int ShapeVersion => version;

    public void SetPosition(int index, Vector3 position)
    {
        positions.AsSpan(0, count)[index] = position;
        version++;
    }

    public override Vector3 WorldPoint(int index) => IsLocal ? Transform.ToWorld(positions[index]) : positions[index];
}
