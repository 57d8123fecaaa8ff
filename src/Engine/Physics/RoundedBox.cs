namespace Shoalkin.Engine;

/// <summary>
/// A box with everything around it that is nearer than a radius. With no size it is a sphere, with height alone a
/// capsule, without a radius a plain box: one kind of body for all colliders that have an inside.
/// </summary>
internal struct RoundedBox : IConvex
{
    public Vector3 Center;

    /// <summary>From the centre to the middle of the right, upper and front faces.</summary>
    public Vector3 Right, Up, Forward;

    public RoundedBox(Vector3 center, Vector3 halfSize, Quaternion rotation, float radius)
    {
        Center = center;
        Radius = radius;
        Right = Vector3.Transform(new Vector3(halfSize.X, 0, 0), rotation);
        Up = Vector3.Transform(new Vector3(0, halfSize.Y, 0), rotation);
        Forward = Vector3.Transform(new Vector3(0, 0, halfSize.Z), rotation);
    }

    public RoundedBox(Vector3 center, float radius)
    {
        Center = center;
        Radius = radius;
    }

    public float Radius { get; set; }

    public readonly bool IsSphere => Right + Up + Forward == Vector3.Zero;

    public readonly Vector3 Extents => Vector3.Abs(Right) + Vector3.Abs(Up) + Vector3.Abs(Forward) + new Vector3(Radius);

    public readonly Vector3 Farthest(Vector3 direction, Vector3 from) =>
        Center - from + Towards(Right, direction) + Towards(Up, direction) + Towards(Forward, direction);

    public readonly Vector3 Nearest(Vector3 point)
    {
        var way = point - Center;
        return Center + Within(Right, way) + Within(Up, way) + Within(Forward, way);
    }

    private static Vector3 Towards(Vector3 axis, Vector3 direction) => Vector3.Dot(axis, direction) < 0 ? -axis : axis;

    private static Vector3 Within(Vector3 axis, Vector3 way)
    {
        float size = axis.LengthSquared();
        return size == 0 ? axis : axis * Math.Clamp(Vector3.Dot(axis, way) / size, -1, 1);
    }
}
