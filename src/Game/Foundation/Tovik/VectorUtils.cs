namespace Tovik;

public static class VectorUtils
{
    public enum Vector2Plane
    {
        /// <summary>Upright, facing forward.</summary>
        XY = 0,

        /// <summary>Level.</summary>
        XZ = 1,
    }

    /// <summary>The direction at an angle in degrees: 0 is forward or, in the upright plane, up; 90 is right.</summary>
    public static Vector3 GetVectorFromAngle(float angle, Vector2Plane vectorPlane = Vector2Plane.XZ)
    {
        var (sin, cos) = MathF.SinCos(angle * Angles.ToRadians);
        return vectorPlane == Vector2Plane.XZ ? new Vector3(sin, 0, cos) : new Vector3(sin, cos, 0);
    }

    /// <summary>Where two line segments cross; their ends belong to them. Parallel ones never do.</summary>
    public static bool GetSegmentsIntersection(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4, out Vector2 intersection)
    {
        intersection = Vector2.Zero;
        var (first, second, gap) = (p2 - p1, p4 - p3, p3 - p1);
        float cross = Cross(first, second);
        if (cross.NearlyEqual(0)) { return false; }

        float alongFirst = Cross(gap, second) / cross;
        float alongSecond = Cross(gap, first) / cross;
        if (alongFirst is < 0 or > 1 || alongSecond is < 0 or > 1) { return false; }
        intersection = p1 + (first * alongFirst);
        return true;
    }

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
}
