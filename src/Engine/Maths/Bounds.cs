/*
 * Stores a box as its centre and full size; corners are worked out from these at each call.
 * Between turns two opposite corners into that form, and Around gathers the corners from points
 * and hands them to it. The tests for points, boxes and rays all count touching as meeting.
 */
namespace Shoalkin.Engine;

/// <summary>A box along the axes.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Size)
{
    public Vector3 Min => Center - (Size / 2);

    public Vector3 Max => Center + (Size / 2);

    public Vector3 Extents => Size / 2;

    public static Bounds Between(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    public static Bounds Around(ReadOnlySpan<Vector3> points)
    {
        // No points give a box without size at the origin, which still contains the origin itself.
        if (points.IsEmpty) { return default; }
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        return Between(min, max);
    }

    /// <summary>Faces count as inside.</summary>
    public bool Contains(Vector3 point)
    {
        var (min, max) = (Min, Max);
        return point.X >= min.X && point.Y >= min.Y && point.Z >= min.Z && point.X <= max.X && point.Y <= max.Y && point.Z <= max.Z;
    }

    public bool Intersects(in Bounds other)
    {
        // Twice the distance of the centres against both full sizes saves halving: sizes 2 and 4
        // with centres 3 apart just touch, 6 <= 6.
        var apart = Vector3.Abs(Center - other.Center) * 2;
        var reach = Size + other.Size;
        return apart.X <= reach.X && apart.Y <= reach.Y && apart.Z <= reach.Z;
    }

    /// <summary>Whether a ray meets the box, which may be flat, and how far it goes until it enters: 0 from inside.</summary>
    public bool MeetsRay(Vector3 origin, Vector3 direction, out float distance)
    {
        distance = 0;
        float exit = float.PositiveInfinity;
        var (min, max) = (Min, Max);
        for (int axis = 0; axis < 3; axis++)
        {
            // Along this axis the ray never moves, and dividing by 0 would give NaN for an origin
            // on a face.
            if (direction[axis] == 0)
            {
                if (origin[axis] >= min[axis] && origin[axis] <= max[axis]) { continue; }
                distance = 0;
                return false;
            }
            // Counted in lengths of the direction: faces at 2 and 4, seen from 0 along 2, give 1
            // and 2. A negative direction swaps which comes first, hence Min and Max below.
            float toMin = (min[axis] - origin[axis]) / direction[axis];
            float toMax = (max[axis] - origin[axis]) / direction[axis];
            distance = Math.Max(distance, Math.Min(toMin, toMax));
            exit = Math.Min(exit, Math.Max(toMin, toMax));
        }
        // The last entry must not come after the first exit. Equality lets flat boxes be met; a
        // box behind the origin has a negative exit and fails.
        if (distance <= exit) { return true; }
        distance = 0;
        return false;
    }

    /// <summary>The box along the world's axes that holds this one after it was moved and turned.</summary>
    public Bounds Transformed(Matrix4x4 matrix)
    {
        var extents = Extents;
        // Absolute values add up the farthest corner on each world axis: half sizes of 1, turned
        // 45 degrees about y, reach 1.414 along x and z. Translation moves only the centre.
        var reach = new Vector3(
            (MathF.Abs(matrix.M11) * extents.X) + (MathF.Abs(matrix.M21) * extents.Y) + (MathF.Abs(matrix.M31) * extents.Z),
            (MathF.Abs(matrix.M12) * extents.X) + (MathF.Abs(matrix.M22) * extents.Y) + (MathF.Abs(matrix.M32) * extents.Z),
            (MathF.Abs(matrix.M13) * extents.X) + (MathF.Abs(matrix.M23) * extents.Y) + (MathF.Abs(matrix.M33) * extents.Z));
        return new Bounds(Vector3.Transform(Center, matrix), reach * 2);
    }
}
