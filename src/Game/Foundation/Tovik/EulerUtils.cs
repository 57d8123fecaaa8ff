namespace Tovik;

public static class EulerUtils
{
    /// <summary>The same direction by the shorter way round, within -180..180.</summary>
    public static float ToLowestAngle(float angle)
    {
        float turned = angle % 360;
        float otherWay = InvertAngle(turned);
        return Math.Abs(otherWay) < Math.Abs(turned) ? otherWay : turned;
    }

    public static Vector3 ToLowestEuler(Vector3 euler) => new(ToLowestAngle(euler.X), ToLowestAngle(euler.Y), ToLowestAngle(euler.Z));

    /// <summary>The same direction by the other way round.</summary>
    public static float InvertAngle(float angle) => angle > 0 ? angle - 360 : angle + 360;
}
