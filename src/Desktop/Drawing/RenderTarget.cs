using System.Runtime.InteropServices;
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A framebuffer with its texture: a picture that the GPU draws for its own later use.</summary>
internal sealed partial class RenderTarget : IDisposable
{
    // OpenGL's own numbers.
    private const int ReadFrom = 0x8CA8;
    private const int DrawInto = 0x8CA9;
    private const int Colors = 0x4000;

    private const uint Black = 0xFF000000;

    /// <summary>Two for the same picture, if it is drawn in parts.</summary>
    private readonly uint[] framebuffers;
    private int current;

    public unsafe RenderTarget(int width, int height, bool hasDepth = false, bool repeats = false, bool isSmooth = true)
    {
        (Width, Height) = (width, height);
        // It begins black, not with what was in the memory. It comes in black and is not painted so: a software renderer may
        // keep the note of such a painting for good, and then waits for all that it has begun each time that a shader looks at
        // the picture.
        var black = new uint[width * height];
        black.AsSpan().Fill(Black);
        fixed (uint* pixels = black) { Texture = Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, 1); }
        IsSmooth = isSmooth;
        int edge = repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, edge);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, edge);
        uint depth = hasDepth ? Rlgl.LoadTextureDepth(width, height, true) : 0;
        framebuffers = new uint[hasDepth ? 2 : 1];
        foreach (ref uint framebuffer in framebuffers.AsSpan())
        {
            framebuffer = Rlgl.LoadFramebuffer();
            Rlgl.FramebufferAttach(framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
            if (hasDepth) { Rlgl.FramebufferAttach(framebuffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0); }
            if (!Rlgl.FramebufferComplete(framebuffer)) { throw new InvalidOperationException($"The card cannot draw into a picture of {width} x {height}."); }
        }
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }

    public int Height { get; }

    public uint Texture { get; }

    /// <summary>Whether a look between its pixels mixes them. A software renderer takes longer for it, even where it hits one.</summary>
    public bool IsSmooth
    {
        get;
        set
        {
            if (field == value) { return; }
            field = value;
            int filter = value ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST;
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, filter);
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, filter);
        }
    }

    /// <summary>
    /// From now on everything is drawn into this picture. A software renderer starts on all that it has got before: also when
    /// that belongs to this very picture, if it has a depth.
    /// </summary>
    public void Begin()
    {
        UnfinishedParts.Keep();
        current = (current + 1) % framebuffers.Length;
        Rlgl.EnableFramebuffer(framebuffers[current]);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>From now on everything is drawn into the window.</summary>
    public static void BeginWindow(int width, int height)
    {
        UnfinishedParts.Keep();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
    }

    /// <summary>Takes over what another picture of the same size shows.</summary>
    public void Copy(RenderTarget other)
    {
        UnfinishedParts.Keep();
        Rlgl.BindFramebuffer(ReadFrom, other.framebuffers[0]);
        Rlgl.BindFramebuffer(DrawInto, framebuffers[0]);
        CopyPixels(0, 0, Width, Height, 0, 0, Width, Height, Colors);
    }

    public void Dispose()
    {
        // A framebuffer takes an attached depth buffer along.
        Rlgl.UnloadTexture(Texture);
        foreach (uint framebuffer in framebuffers) { Rlgl.UnloadFramebuffer(framebuffer); }
    }

    /// <remarks>Raylib-cs has it without its parameters.</remarks>
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void CopyPixels(int left, int bottom, int right, int top, int toLeft, int toBottom, int toRight, int toTop, int buffers);
}
