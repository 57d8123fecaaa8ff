using System.Runtime.InteropServices;
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

internal sealed unsafe class GpuMesh : RenderCopy
{
    private const uint FirstPlacementAttribute = 6;

    private uint array;
    private uint vertices;
    private uint indices;
    private int count;

    /// <summary>Draws a copy of the mesh for each placement in a part of the buffer.</summary>
    public void Draw(uint placements, int first, int copies)
    {
        Rlgl.EnableVertexArray(array);
        UsePlacements(placements, first);
        if (indices != 0) { Rlgl.DrawVertexArrayElementsInstanced(0, count, null, copies); }
        else { Rlgl.DrawVertexArrayInstanced(0, count, copies); }
    }

    /// <param name="triangles">Three vertices for each triangle; none when the vertices are in that order already.</param>
    public void Upload(ReadOnlySpan<Vertex> corners, ReadOnlySpan<ushort> triangles, bool changesOften)
    {
        Dispose();
        array = DynamicVertexArray.Load();
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* first = corners) { vertices = Rlgl.LoadVertexBuffer(first, corners.Length * sizeof(Vertex), changesOften); }
        DescribeVertex();
        count = corners.Length;
        if (triangles.Length > 0)
        {
            count = triangles.Length;
            fixed (ushort* first = triangles) { indices = Rlgl.LoadVertexBufferElement(first, count * sizeof(ushort), changesOften); }
        }
        Rlgl.DisableVertexArray();
    }

    public override void Dispose()
    {
        if (array == 0) { return; }
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        if (indices != 0) { Rlgl.UnloadVertexBuffer(indices); }
        array = vertices = indices = 0;
    }

    /// <summary>Tells how the buffer in use holds vertices, and that each copy of them has a placement.</summary>
    public static void DescribeVertex()
    {
        Attribute(0, 3, Rlgl.FLOAT, nameof(Vertex.Position));
        Attribute(1, 2, Rlgl.FLOAT, nameof(Vertex.TextureCoordinate));
        Attribute(2, 3, Rlgl.FLOAT, nameof(Vertex.Normal));
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, nameof(Vertex.Color), isShare: true);
        Attribute(4, 4, Rlgl.UNSIGNED_BYTE, nameof(Vertex.Bones));
        Attribute(5, 4, Rlgl.UNSIGNED_BYTE, nameof(Vertex.Weights), isShare: true);
        for (uint row = 0; row < 3; row++)
        {
            Rlgl.EnableVertexAttribute(FirstPlacementAttribute + row);
            Rlgl.SetVertexAttributeDivisor(FirstPlacementAttribute + row, 1);
        }
    }

    /// <summary>Takes the placements for what is drawn next from a buffer, from a number on.</summary>
    public static void UsePlacements(uint buffer, int first)
    {
        Rlgl.EnableVertexBuffer(buffer);
        for (uint row = 0; row < 3; row++)
        {
            int offset = (first * sizeof(Placement)) + ((int)row * sizeof(Vector4));
            Rlgl.SetVertexAttribute(FirstPlacementAttribute + row, 4, Rlgl.FLOAT, false, sizeof(Placement), offset);
        }
    }

    private static void Attribute(uint index, int parts, int type, string field, bool isShare = false)
    {
        Rlgl.SetVertexAttribute(index, parts, type, isShare, sizeof(Vertex), (int)Marshal.OffsetOf<Vertex>(field));
        Rlgl.EnableVertexAttribute(index);
    }
}
