namespace Shoalkin.Engine.Graphics;

/// <summary>A band that its object draws behind itself as it moves. The first point is the object's own place.</summary>
public sealed class TrailRenderer : RibbonRenderer
{
    private const int MostPoints = 128;

    // A ring: the newest point is at its head.
    private readonly (Vector3 Place, float Time)[] points = new (Vector3, float)[MostPoints];
    private int head;
    private int count;
    private int version;

    /// <summary>How long a point of the trail stays, in seconds.</summary>
    public float Time { get; set; } = 0.5f;

    public float MinVertexDistance { get; set; } = 0.1f;

    public override int PointCount => count == 0 ? 0 : count + 1;

    protected override int ShapeVersion => version;

    public override Vector3 WorldPoint(int index) => index == 0 ? Transform.Position : PointBehind(index - 1).Place;

    public void Clear()
    {
        count = 0;
        version++;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    protected override void OnLateUpdate()
    {
        float now = Engine.Time.Now;
        var place = Transform.Position;
        if (count == 0 || Vector3.DistanceSquared(place, PointBehind(0).Place) >= MinVertexDistance * MinVertexDistance)
        {
            head = (head + 1) % MostPoints;
            points[head] = (place, now);
            count = Math.Min(count + 1, MostPoints);
        }
        while (count > 0 && now - PointBehind(count - 1).Time > Time)
        {
            count--;
        }
        version++;
    }

    private ref (Vector3 Place, float Time) PointBehind(int steps) => ref points[(head - steps + MostPoints) % MostPoints];
}
