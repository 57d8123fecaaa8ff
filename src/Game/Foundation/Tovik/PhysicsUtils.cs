namespace Tovik;

/// <summary>Puts things onto the nearest surface along an axis, be it before or behind them.</summary>
public static class PhysicsUtils
{
    private static readonly CastHit[] raycastHits = new CastHit[8];

    /// <summary>Where a box that moves along an axis first touches something.</summary>
    /// <param name="origin">The middle of the stretch that is searched.</param>
    /// <param name="extents">Half of the box's size.</param>
    /// <param name="orientation">The box's rotation.</param>
    /// <param name="direction">Which way it moves.</param>
    /// <param name="maxDistance">The length of the stretch.</param>
    /// <param name="layerMask">What it can touch.</param>
    /// <param name="hitPredicate">Which hits count; it must not search itself.</param>
    /// <returns>The box's centre at the moment of contact, or its origin when it touches nothing.</returns>
    public static (bool IsFound, Vector3 Position, CastHit Hit) AttachBox(
        Vector3 origin,
        Vector3 extents,
        Quaternion orientation,
        Vector3 direction,
        float maxDistance,
        LayerMask layerMask,
        Func<CastHit, bool>? hitPredicate = null)
    {
        var way = direction.Normalized();
        var start = origin - (way * maxDistance / 2);
        int count = Physics.CastBox(start, extents, orientation, way, maxDistance, layerMask, raycastHits);
        return TakeNearest(count, origin, hitPredicate, out var hit) ? (true, start + (way * hit.Distance), hit) : (false, origin, hit);
    }

    /// <summary>The surface nearest to a point along an axis, within half the distance to either side.</summary>
    public static (bool IsFound, Vector3 Position, CastHit Hit) AttachPoint(
        Vector3 origin, Vector3 axis, float maxDistance, LayerMask layerMask, Func<CastHit, bool>? hitPredicate = null)
    {
        var way = axis.Normalized();
        int count = Physics.CastRay(origin - (way * maxDistance / 2), way, maxDistance, layerMask, raycastHits);
        return TakeNearest(count, origin, hitPredicate, out var hit) ? (true, hit.Point, hit) : (false, origin, hit);
    }

    private static bool TakeNearest(int count, Vector3 origin, Func<CastHit, bool>? hitPredicate, out CastHit nearest)
    {
        nearest = default;
        float distance = float.PositiveInfinity;
        foreach (var hit in raycastHits.AsSpan(0, count))
        {
            float candidate = Vector3.DistanceSquared(hit.Point, origin);
            if (candidate >= distance || hitPredicate?.Invoke(hit) == false) { continue; }
            (nearest, distance) = (hit, candidate);
        }
        // What was hit may be destroyed long before the next search.
        Array.Clear(raycastHits);
        return nearest.Collider is not null;
    }
}
