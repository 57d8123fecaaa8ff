using System.Runtime.InteropServices;
using Color = Shoalkin.Engine.Color;

namespace Shoalkin.Desktop.Drawing;

/// <summary>One corner as the shaders read it: see surface.vert for the numbers of the attributes.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Vertex
{
    public Vector3 Position;
    public Vector2 TextureCoordinate;
    public Vector3 Normal;
    public FourBytes Color;
    public FourBytes Bones;
    public FourBytes Weights;
}

/// <summary>Four small numbers of a vertex; as shares, 255 is 1.</summary>
internal readonly record struct FourBytes(byte R, byte G, byte B, byte A)
{
    public static FourBytes From(Color color) => new(ToByte(color.R), ToByte(color.G), ToByte(color.B), ToByte(color.A));

    private static byte ToByte(float part) => (byte)((Math.Clamp(part, 0, 1) * 255) + 0.5f);
}
