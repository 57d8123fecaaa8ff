using System.Runtime.InteropServices;

namespace Shoalkin.Engine;

/// <summary>
/// A collider made of triangles: a mesh or the ground. It stops what comes from outside and lets out what got behind it.
/// </summary>
public abstract class SurfaceCollider : Collider
{
    private static readonly List<Triangle> near = [];

    private protected SurfaceCollider() { }

    /// <summary>Adds all triangles that reach into a box in the world to the list, and perhaps some beside it.</summary>
    private protected abstract void FindTriangles(Vector3 min, Vector3 max, List<Triangle> found);

    /// <summary>Some point of the surface that is not far from another, to begin a search with.</summary>
    private protected abstract Vector3 PointNear(Vector3 point);

    /// <summary>The way straight up to the surface, for a place below solid ground.</summary>
    private protected virtual float DepthAt(Vector3 point) => 0;

    public override Vector3 ClosestPoint(Vector3 point)
    {
        Measure(out _, out _);
        if (DepthAt(point) > 0) { return point; }
        var closest = PointNear(point);
        var reach = new Vector3(Vector3.Distance(point, closest));
        return TryFindNearest(new RoundedBox(point, 0), reach, out var way, out _) ? point + way : closest;
    }

    internal override bool Touches(in RoundedBox body)
    {
        if (DepthAt(body.Center) > 0) { return true; }
        Gather(body.Center, body.Extents);
        float reach = body.Radius * body.Radius;
        foreach (ref readonly var triangle in CollectionsMarshal.AsSpan(near))
        {
            if (Separation.Between(body, triangle, out _).LengthSquared() <= reach) { return true; }
        }
        return false;
    }

    internal override bool TryMeet(in RoundedBox body, Vector3 direction, float length, out Impact impact)
    {
        impact = default;
        var way = direction * length;
        Gather(body.Center + (way / 2), body.Extents + (Vector3.Abs(way) / 2));
        bool isMet = false;
        foreach (ref readonly var triangle in CollectionsMarshal.AsSpan(near))
        {
            if (Vector3.Dot(triangle.Outwards, direction) >= 0) { continue; }
            if (!Sweep.TryMeet(body, direction, length, triangle, out var candidate)) { continue; }
            impact = candidate;
            length = candidate.Distance;
            isMet = true;
        }
        return isMet;
    }

    internal override Vector3 PushOut(in RoundedBox body)
    {
        float depth = DepthAt(body.Center);
        if (depth > 0) { return new Vector3(0, depth + body.Extents.Y, 0); }
        if (!TryFindNearest(body, body.Extents, out var way, out var outwards)) { return Vector3.Zero; }

        float distance = way.Length();
        if (distance >= body.Radius) { return Vector3.Zero; }
        if (distance <= Sweep.Touching) { return outwards * body.Radius; }
        // Behind the surface the way out leads through it.
        bool isBehind = Vector3.Dot(way, outwards) > 0;
        return way * ((isBehind ? distance + body.Radius : distance - body.Radius) / distance);
    }

    private bool TryFindNearest(in RoundedBox body, Vector3 extents, out Vector3 way, out Vector3 outwards)
    {
        way = default;
        outwards = default;
        Gather(body.Center, extents);
        float nearest = float.MaxValue;
        foreach (ref readonly var triangle in CollectionsMarshal.AsSpan(near))
        {
            var candidate = Separation.Between(body, triangle, out _);
            float distance = candidate.Length();
            if (distance > nearest + Sweep.Touching) { continue; }
            var facing = Vector3.Normalize(triangle.Outwards);
            // Triangles that share an edge are equally near. The one that faces the body tells on which side it is.
            bool isSharedEdge = distance > nearest - Sweep.Touching;
            if (isSharedEdge && MathF.Abs(Vector3.Dot(way, facing)) <= MathF.Abs(Vector3.Dot(way, outwards))) { continue; }
            nearest = distance;
            way = candidate;
            outwards = facing;
        }
        return nearest < float.MaxValue;
    }

    private void Gather(Vector3 center, Vector3 extents)
    {
        near.Clear();
        FindTriangles(center - extents, center + extents, near);
    }
}
