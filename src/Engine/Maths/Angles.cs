using System.Runtime.Intrinsics;

namespace Shoalkin.Engine;

/// <summary>Turns between degrees, directions and rotations.</summary>
public static class Angles
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    /// <summary>
    /// Has the runtime compile what every turn needs, on the calling thread. Else it does so once the first turns have proved
    /// to be many, and a picture waits for it.
    /// </summary>
    public static void WarmUp() => _ = Vector128.SinCos(Vector128.Create(1f));

    /// <summary>A rotation from pitch (x), yaw (y) and roll (z) in degrees; roll is applied first, yaw last.</summary>
    public static Quaternion FromEuler(Vector3 degrees) => FromEuler(degrees.X, degrees.Y, degrees.Z);

    public static Quaternion FromEuler(float pitch, float yaw, float roll = 0) =>
        Quaternion.CreateFromYawPitchRoll(yaw * ToRadians, pitch * ToRadians, roll * ToRadians);

    /// <summary>Pitch, yaw and roll in degrees, each within 0..360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        float sinPitch = 2 * ((q.W * q.X) - (q.Y * q.Z));
        float pitch = MathF.CopySign(MathF.PI / 2, sinPitch), roll = 0;
        if (!IsVertical(sinPitch))
        {
            pitch = MathF.Asin(sinPitch);
            roll = MathF.Atan2(2 * ((q.W * q.Z) + (q.X * q.Y)), 1 - (2 * ((q.X * q.X) + (q.Z * q.Z))));
        }
        return new Vector3(Wrap(pitch * ToDegrees), YawOf(q), Wrap(roll * ToDegrees));
    }

    /// <summary>The yaw alone, within 0..360.</summary>
    public static float YawOf(Quaternion q)
    {
        float yaw = IsVertical(2 * ((q.W * q.X) - (q.Y * q.Z)))
            ? 2 * MathF.Atan2(q.Y, q.W)
            : MathF.Atan2(2 * ((q.W * q.Y) + (q.X * q.Z)), 1 - (2 * ((q.X * q.X) + (q.Y * q.Y))));
        return Wrap(yaw * ToDegrees);
    }

    /// <summary>Where a direction leads, as seen from above: degrees clockwise from the z axis, within -180..180.</summary>
    public static float HeadingOf(Vector3 way) => MathF.Atan2(way.X, way.Z) * ToDegrees;

    /// <summary>Straight up or down, yaw and roll turn about one axis: all of it is called yaw.</summary>
    private static bool IsVertical(float sinPitch) => MathF.Abs(sinPitch) > 0.99999f;

    /// <summary>The rotation that looks along a direction with its head up; none for a direction without length.</summary>
    public static Quaternion Look(Vector3 direction)
    {
        float level = MathF.Sqrt((direction.X * direction.X) + (direction.Z * direction.Z));
        if (level == 0 && direction.Y == 0) { return Quaternion.Identity; }
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), -MathF.Atan2(direction.Y, level), 0);
    }

    /// <summary>The same angle within 0..360.</summary>
    public static float Wrap(float degrees)
    {
        float wrapped = degrees % 360;
        return wrapped < 0 ? wrapped + 360 : wrapped;
    }

    /// <summary>The shortest signed way from one angle to another, within -180..180.</summary>
    public static float Delta(float from, float to)
    {
        float delta = Wrap(to - from);
        return delta > 180 ? delta - 360 : delta;
    }

    /// <summary>The angle between two directions, within 0..180; 0 if either has no length.</summary>
    public static float Between(Vector3 one, Vector3 other)
    {
        float lengths = one.Length() * other.Length();
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(one, other) / lengths, -1, 1)) * ToDegrees;
    }

    /// <summary>The same on a plane.</summary>
    public static float Between(Vector2 one, Vector2 other) => Between(new Vector3(one, 0), new Vector3(other, 0));
}
