using System.Runtime.InteropServices;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A matrix as the shaders take it for each copy of a mesh: what makes up x, y and z, without the fixed last column.</summary>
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

    /// <inheritdoc cref="Shoalkin.Engine.Graphics.ScatterRenderer.FacesEye"/>
    public Placement Facing(Vector3 eye)
    {
        float scale = Scale;
        var toEye = Vector2.Normalize(new Vector2(eye.X - X.W, eye.Z - Z.W)) * scale;
        var side = new Vector2(toEye.Y, -toEye.X) * (X.X < 0 ? -1 : 1);
        return new Placement(new Vector4(side.X, 0, toEye.X, X.W), new Vector4(0, scale, 0, Y.W), new Vector4(side.Y, 0, toEye.Y, Z.W));
    }

    public Placement Scaled(float size)
    {
        var scale = new Vector4(size, size, size, 1);
        return new Placement(X * scale, Y * scale, Z * scale);
    }
}
