public static class Vector3Ext
{
    /// <summary>The same direction with length 1; zero for a vector that is too short to have one.</summary>
    public static Vector3 Normalized(this Vector3 vector) => vector.Length() > 1e-5f ? Vector3.Normalize(vector) : Vector3.Zero;

    public static bool IsShorter(this Vector3 vector, float value) => vector.LengthSquared() < value * value;

    public static bool IsLonger(this Vector3 vector, float value) => vector.LengthSquared() > value * value;

    public static bool IsShorter(this Vector3 vector, Vector3 other) => vector.LengthSquared() < other.LengthSquared();

    /// <param name="angle">Degrees; about <see cref="Vector3.UnitY"/> a positive one turns right.</param>
    /// <param name="axis">Of length 1.</param>
    public static Vector3 Rotate(this Vector3 vector, float angle, Vector3 axis) =>
        Vector3.Transform(vector, Quaternion.CreateFromAxisAngle(axis, angle * Angles.ToRadians));

    /// <summary>
    /// The foot of the perpendicular on a line segment, or the nearer end where the perpendicular misses it.
    /// </summary>
    public static Vector3 ProjectOnLineSegment(this Vector3 sourcePosition, Vector3 lineSegmentPoint1, Vector3 lineSegmentPoint2)
    {
        var segment = lineSegmentPoint2 - lineSegmentPoint1;
        float lengthSquared = segment.LengthSquared();
        if (lengthSquared == 0) { return lineSegmentPoint1; }
        float part = Vector3.Dot(sourcePosition - lineSegmentPoint1, segment) / lengthSquared;
        return lineSegmentPoint1 + (segment * Math.Clamp(part, 0, 1));
    }
}
