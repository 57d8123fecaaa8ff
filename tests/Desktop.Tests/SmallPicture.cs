/*
 * Gives tests a picture of 64 by 36 pixels to measure, drawn by the real painters in a context
 * without a window. Open returns null where there is none, and callers have to check that. Draw
 * builds the painters anew for each picture, and the context lives until Dispose.
 */
using System.Runtime.InteropServices;
using Raylib_cs;
using Shoalkin.Desktop.Drawing;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Tests;

/// <summary>Draws what a camera sees, without a window.</summary>
internal sealed unsafe class SmallPicture : IDisposable
{
    private const int Width = 64, Height = 36;

    private readonly OffscreenContext context;

    private SmallPicture(OffscreenContext context) => this.context = context;

    /// <returns>Unset where nothing can be drawn without a window.</returns>
    public static SmallPicture? Open() =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libEGL.so.1", out _) && OffscreenContext.Open(renderer: null) is { } context ? new SmallPicture(context) : null;

    /// <returns>How much green there is in the middle of the picture, and at its edge.</returns>
    public (int Middle, int Edge) Draw(Camera camera)
    {
        using var fullScreen = new FullScreenPass();
        using var shadows = new BlobShadows(fullScreen);
        using var light = new SceneLighting(fullScreen, shadows);
        using var queue = new RenderQueue();
        using var surfaces = new SurfacePainter(light, fullScreen, queue.Billboards);
        using var picture = new RenderTarget(Width, Height, hasDepth: true);
        var eye = new ViewFrustum(camera, Width / (float)Height, SceneLighting.Sight);
        queue.Collect(eye);
        light.Prepare(eye, Width, Height);
        surfaces.BeginFrame();
        picture.Begin();
        PostProcessing.BeginSolid();
        // Black, so that a pixel which nothing covers reads as 0.
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
        surfaces.DrawBatches(queue, 0, queue.Batches.Count);
        surfaces.DrawFaded(queue);
        surfaces.DrawHollow(queue, eye);
        surfaces.DrawCutAway(queue);
        // Transparent surfaces come last because they mix with what is already in the picture.
        surfaces.DrawTransparent(queue);
        byte* pixels = (byte*)Rlgl.ReadTexturePixels(picture.Texture, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        int row = Height / 2 * Width;
        // Four bytes a pixel with green second: in row 18 the middle is column 32, byte 4737, and
        // the edge is column 2, byte 4617.
        var seen = (pixels[((row + (Width / 2)) * 4) + 1], pixels[((row + 2) * 4) + 1]);
        // The pixels are native memory that no collector frees, and both values have been copied
        // out by now.
        NativeMemory.Free(pixels);
        return seen;
    }

    public void Dispose() => context.Dispose();
}
