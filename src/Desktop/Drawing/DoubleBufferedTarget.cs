namespace Shoalkin.Desktop.Drawing;

/// <summary>
/// A small picture that others are drawn with, while it is painted anew. A software renderer finishes all that it has begun,
/// the world included, each time that a shader looks at something it has drawn itself lately. At a copy it looks without a
/// thought.
/// </summary>
internal sealed class DoubleBufferedTarget(int width, int height, bool repeats = false, bool isSmooth = true) : IDisposable
{
    private readonly RenderTarget painted = new(width, height);
    private readonly RenderTarget shown = new(width, height, repeats: repeats, isSmooth: isSmooth);

    /// <summary>What <see cref="Show"/> took over last.</summary>
    public uint Texture => shown.Texture;

    /// <summary>From now on everything is painted into this picture.</summary>
    public void Begin() => painted.Begin();

    /// <summary>Takes over what was painted, for which it waits.</summary>
    public void Show() => shown.Copy(painted);

    public void Dispose()
    {
        painted.Dispose();
        shown.Dispose();
    }
}
