using System.Runtime.InteropServices;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A matrix as the shaders take it for each instance of a mesh: what makes up x, y and z, without the fixed last column.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly struct Placement(Vector4 x, Vector4 y, Vector4 z)
{
    public readonly Vector4 X = x;
    public readonly Vector4 Y = y;
    public readonly Vector4 Z = z;

    public Placement(in Matrix4x4 m)
        : this(new Vector4(m.M11, m.M21, m.M31, m.M41), new Vector4(m.M12, m.M22, m.M32, m.M42), new Vector4(m.M13, m.M23, m.M33, m.M43))
    {
    }

    public Vector3 Place => new(X.W, Y.W, Z.W);

    public float Scale => X.AsVector3().Length();

    public Vector3 ToWorld(Vector3 point) => new(Vector4.Dot(X, new Vector4(point, 1)), Vector4.Dot(Y, new Vector4(point, 1)), Vector4.Dot(Z, new Vector4(point, 1)));

    /// <summary>At the same place and as large, but upright and as a sheet whose front looks to the eye.</summary>
    /// <param name="isMirrored">Its left is on the right.</param>
    public Placement Facing(Vector3 eye, bool isMirrored)
    {
        float scale = Scale;
        var ahead = Vector2.Normalize(new Vector2(X.W - eye.X, Z.W - eye.Z)) * scale;
        var side = isMirrored ? -ahead : ahead;
        return new Placement(new Vector4(side.Y, 0, ahead.X, X.W), new Vector4(0, scale, 0, Y.W), new Vector4(-side.X, 0, ahead.Y, Z.W));
    }

    /// <summary>Nearer to the eye by so many times its size, and as much smaller that it looks the same.</summary>
    public Placement Nearer(Vector3 eye, float way)
    {
        float size = MathF.Max(1 - (way * Scale / Vector3.Distance(Place, eye)), 0.5f);
        var shift = eye * (1 - size);
        return new Placement((X * size) + new Vector4(0, 0, 0, shift.X), (Y * size) + new Vector4(0, 0, 0, shift.Y), (Z * size) + new Vector4(0, 0, 0, shift.Z));
    }

    public Placement Scaled(float size) => Scaled(new Vector4(size, size, size, 1));

    /// <summary>As wide, but not as high.</summary>
    public Placement Lowered(float height) => Scaled(new Vector4(1, height, 1, 1));

    private Placement Scaled(Vector4 scale) => new(X * scale, Y * scale, Z * scale);
}
