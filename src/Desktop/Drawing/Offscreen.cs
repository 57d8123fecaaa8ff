using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A picture that the card draws for its own later use.</summary>
internal sealed class Offscreen : IDisposable
{
    private readonly uint framebuffer;
    private readonly uint depth;

    public unsafe Offscreen(int width, int height, bool hasDepth = false, bool repeats = false)
    {
        (Width, Height) = (width, height);
        framebuffer = Rlgl.LoadFramebuffer();
        Texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        int edge = repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, edge);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, edge);
        Rlgl.FramebufferAttach(framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (hasDepth)
        {
            depth = Rlgl.LoadTextureDepth(width, height, true);
            Rlgl.FramebufferAttach(framebuffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }
        if (!Rlgl.FramebufferComplete(framebuffer)) { throw new InvalidOperationException($"The card cannot draw into a picture of {width} x {height}."); }
        // Whoever looks at it before it is drawn sees black, and not what was in the memory.
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }

    public int Height { get; }

    public uint Texture { get; }

    /// <summary>From now on everything is drawn into this picture.</summary>
    public void Begin()
    {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    public void Dispose()
    {
        // The framebuffer takes an attached depth buffer along.
        Rlgl.UnloadTexture(Texture);
        Rlgl.UnloadFramebuffer(framebuffer);
    }
}
