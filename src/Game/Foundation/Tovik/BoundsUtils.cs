namespace Tovik;

public static class BoundsUtils
{
    public enum BoundDirection
    {
        ToNearestPosition = 0,
        ToCenter = 1,
    }

    /// <summary>
    /// Moves a box into another. One that is too large comes to the middle. Towards the nearest position, a box that sticks
    /// out on an axis goes to the lower end of that axis, from whichever side it came.
    /// </summary>
    public static void BoundByParent(ref Bounds child, Bounds parent, BoundDirection boundDirection = BoundDirection.ToNearestPosition)
    {
        var room = parent.Size - child.Size;
        if (room.X < 0 || room.Y < 0 || room.Z < 0)
        {
            child = child with { Center = parent.Center };
            return;
        }

        var corner = FarthestCorner(child, parent.Center);
        if (parent.Contains(corner)) { return; }
        if (boundDirection == BoundDirection.ToCenter)
        {
            var direction = (parent.Center - child.Center).Normalized();
            parent.MeetsRay(corner, direction, out float distance);
            child = child with { Center = child.Center + (direction * distance) };
            return;
        }
        var center = child.Center;
        for (int axis = 0; axis < 3; axis++)
        {
            bool sticksOut = child.Min[axis] < parent.Min[axis] || child.Max[axis] > parent.Max[axis];
            if (sticksOut) { center[axis] += parent.Min[axis] - child.Min[axis]; }
        }
        child = child with { Center = center };
    }

    /// <summary>The same for two boxes that are both turned by a rotation.</summary>
    public static void BoundByParent(
        ref Bounds child, Bounds parent, Quaternion rotation, BoundDirection boundDirection = BoundDirection.ToNearestPosition)
    {
        var inParent = child with { Center = Turn(child.Center, parent.Center, Quaternion.Inverse(rotation)) };
        BoundByParent(ref inParent, parent, boundDirection);
        child = inParent with { Center = Turn(inParent.Center, parent.Center, rotation) };
    }

    public static Vector3 RandomPoint(Bounds bounds) =>
        new(Dice.Float(bounds.Min.X, bounds.Max.X), Dice.Float(bounds.Min.Y, bounds.Max.Y), Dice.Float(bounds.Min.Z, bounds.Max.Z));

    /// <summary>A point in a box that is turned about its middle.</summary>
    public static Vector3 RandomPoint(Bounds bounds, Quaternion boundsRotation) => Turn(RandomPoint(bounds), bounds.Center, boundsRotation);

    private static Vector3 FarthestCorner(Bounds box, Vector3 from)
    {
        var (min, max) = (box.Min, box.Max);
        return new Vector3(
            box.Center.X > from.X ? max.X : min.X,
            box.Center.Y > from.Y ? max.Y : min.Y,
            box.Center.Z > from.Z ? max.Z : min.Z);
    }

    private static Vector3 Turn(Vector3 point, Vector3 center, Quaternion rotation) => center + Vector3.Transform(point - center, rotation);
}
