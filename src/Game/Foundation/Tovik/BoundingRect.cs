namespace Tovik;

/// <summary>A rectangle on the screen that keeps points and other rectangles inside. It is held as a box without depth.</summary>
public record struct BoundingRect(Bounds Bounds)
{
    public BoundingRect(Vector2 center, Vector2 size) : this(new Bounds(new Vector3(center, 0), new Vector3(size, 0))) { }

    public enum BoundDirection
    {
        /// <summary>Straight towards the middle.</summary>
        Center = 0,

        /// <summary>By the shortest way.</summary>
        ClosestPoint = 1,
    }

    /// <summary>Edges count as inside.</summary>
    public readonly bool Contains(Vector3 point) => Bounds.Contains(point with { Z = 0 });

    /// <summary>Moves a point that is outside towards the middle, up to the edge.</summary>
    public readonly Vector3 BoundPoint(Vector3 unboundedPoint)
    {
        if (Contains(unboundedPoint)) { return unboundedPoint; }
        var origin = unboundedPoint with { Z = 0 };
        var direction = (Bounds.Center - origin).Normalized();
        Bounds.MeetsRay(origin, direction, out float distance);
        return unboundedPoint + (direction * distance);
    }

    /// <summary>Where the middle of another rectangle must be so that it lies inside; one that is too large is put in the middle.</summary>
    public readonly Vector3 Bound(Bounds otherBounds, BoundDirection boundDirection)
    {
        var other = new Bounds(otherBounds.Center with { Z = 0 }, otherBounds.Size with { Z = 0 });
        if (boundDirection == BoundDirection.Center)
        {
            BoundsUtils.BoundByParent(ref other, Bounds, BoundsUtils.BoundDirection.ToCenter);
            return other.Center;
        }
        // Each axis by itself: what is too wide may still have room to move up and down.
        var room = Vector3.Max(Bounds.Extents - other.Extents, Vector3.Zero);
        return Vector3.Clamp(other.Center, Bounds.Center - room, Bounds.Center + room);
    }

    public readonly BoundingRect Bound(BoundingRect otherBounds, BoundDirection boundDirection) =>
        new(otherBounds.Bounds with { Center = Bound(otherBounds.Bounds, boundDirection) });
}
