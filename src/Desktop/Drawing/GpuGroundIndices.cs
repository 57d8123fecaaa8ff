using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>The index buffers made of <see cref="GroundIndices"/>, which all pieces of ground share.</summary>
internal sealed unsafe class GpuGroundIndices : IDisposable
{
    private readonly Dictionary<GroundIndices, (uint Indices, int Count)> nets = [];

    public (uint Indices, int Count) Of(GroundIndices net)
    {
        if (!nets.TryGetValue(net, out var copy))
        {
            ushort[] triangles = net.FindTriangles();
            // Whatever was drawn last would otherwise take these triangles for its own.
            Rlgl.DisableVertexArray();
            fixed (ushort* first = triangles) { copy = (Rlgl.LoadVertexBufferElement(first, triangles.Length * sizeof(ushort), false), triangles.Length); }
            nets.Add(net, copy);
        }
        return copy;
    }

    public void Dispose()
    {
        foreach (var (indices, _) in nets.Values) { Rlgl.UnloadVertexBuffer(indices); }
        nets.Clear();
    }
}
