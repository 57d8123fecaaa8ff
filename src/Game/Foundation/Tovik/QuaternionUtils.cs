namespace Tovik;

public static class QuaternionUtils
{
    /// <summary>As the other, but between opposite directions the turn keeps as upright as it can.</summary>
    public static Quaternion GetRotation(Vector3 startDir, Vector3 endDir, float rotAngle)
    {
        var start = startDir.Normalized();
        var upright = (Vector3.UnitY - (start * start.Y)).Normalized();
        return GetRotation(startDir, endDir, rotAngle, upright == Vector3.Zero ? Vector3.UnitX : upright);
    }

    /// <summary>The shortest turn that takes one direction towards another.</summary>
    /// <param name="startDir">Of any length.</param>
    /// <param name="endDir">Of any length.</param>
    /// <param name="rotAngle">The greatest turn, degrees.</param>
    /// <param name="rotAxis">What to turn about when the directions are opposite; of length 1.</param>
    public static Quaternion GetRotation(Vector3 startDir, Vector3 endDir, float rotAngle, Vector3 rotAxis)
    {
        var (start, end) = (startDir.Normalized(), endDir.Normalized());
        float cosine = Vector3.Dot(start, end);
        bool hasWay = start != Vector3.Zero && end != Vector3.Zero && !cosine.NearlyEqual(1);
        if (rotAngle <= 0 || !hasWay) { return Quaternion.Identity; }

        var normal = Vector3.Cross(start, end);
        var axis = cosine.NearlyEqual(-1) ? rotAxis : Vector3.Normalize(normal);
        float angle = MathF.Atan2(normal.Length(), cosine);
        return Quaternion.CreateFromAxisAngle(axis, Math.Min(angle, rotAngle * Angles.ToRadians));
    }
}
