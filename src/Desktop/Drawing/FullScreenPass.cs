using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Covers the whole render target with the shader in use, which must be built on screen.vert.</summary>
internal sealed class FullScreenPass : IDisposable
{
    private readonly uint array = Rlgl.LoadVertexArray();

    public void Draw() => DrawCorners(3);

    /// <summary>For shaders that make their corners from nothing but their number.</summary>
    public void DrawCorners(int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, count);
    }

    public void Dispose() => Rlgl.UnloadVertexArray(array);
}
