namespace Shoalkin.Engine;

/// <summary>A collider with an inside: a sphere, a box or a capsule.</summary>
public abstract class VolumeCollider : Collider
{
    private Vector3 center;
    private RoundedBox body;

    /// <summary>Waits to have its contacts looked at.</summary>
    internal bool IsRestless;

    private protected VolumeCollider() { }

    /// <summary>The middle, in the object's own space.</summary>
    public Vector3 Center
    {
        get => center;
        set { center = value; Reshape(); }
    }

    /// <summary>The shape in the world, as it was when last measured.</summary>
    internal ref readonly RoundedBox Body => ref body;

    private protected abstract RoundedBox Shape(Vector3 center, Quaternion rotation, Vector3 scale);

    public override Vector3 ClosestPoint(Vector3 point)
    {
        Measure(out _, out _);
        return Nearest(point);
    }

    internal override void Measure(out Vector3 min, out Vector3 max)
    {
        body = Shape(Transform.ToWorld(center), Transform.Rotation, Vector3.Abs(Transform.Scale));
        var extents = body.Extents;
        min = body.Center - extents;
        max = body.Center + extents;
    }

    internal override bool TryMeetRay(Vector3 origin, Vector3 direction, float length, out Impact impact)
    {
        impact = default;
        var ray = new RoundedBox(origin, 0);
        return !Touches(ray) && Sweep.TryMeet(ray, direction, length, body, out impact);
    }

    internal override bool TryMeet(in RoundedBox other, Vector3 direction, float length, out Impact impact) =>
        Sweep.TryMeet(other, direction, length, body, out impact);

    internal override bool Touches(in RoundedBox other)
    {
        float reach = body.Radius + other.Radius;
        return Separation.Between(other, body, out _).LengthSquared() <= reach * reach;
    }

    internal override Vector3 PushOut(in RoundedBox other)
    {
        var way = Separation.Between(other, body, out _);
        float distance = way.Length();
        float depth = body.Radius + other.Radius - distance;
        if (depth <= 0) { return Vector3.Zero; }
        if (distance > Sweep.Touching) { return way * (-depth / distance); }

        // Sunk in to the core: out by the way it is off the middle already.
        var away = other.Center - body.Center;
        return away == Vector3.Zero ? Vector3.UnitY * depth : Vector3.Normalize(away) * depth;
    }

    private Vector3 Nearest(Vector3 point)
    {
        var nearest = body.Nearest(point);
        var way = point - nearest;
        float distance = way.Length();
        return distance <= body.Radius ? point : nearest + (way * (body.Radius / distance));
    }
}
