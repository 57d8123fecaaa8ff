using System.Runtime.InteropServices;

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
