using System.Collections.Concurrent;
using System.Linq;
using System.Threading;
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>
/// Makes shaders on several threads at once. A driver does it only for whoever draws, so each thread draws with them into a
/// picture that nobody sees. The driver keeps what it has made, and finds it when the window wants the same.
/// </summary>
internal sealed class ShaderCompilers : IDisposable
{
    private const int MostThreads = 6;

    private readonly ConcurrentQueue<Look> looks;
    private readonly ViewFrustum eye;
    private readonly Thread[] threads = [];

    public ShaderCompilers(IEnumerable<Look> looks, in ViewFrustum eye)
    {
        // A solid thing places its corners as it does while it fades. Apart, one finds there what the other has had made.
        this.looks = new ConcurrentQueue<Look>(looks.OrderByDescending(static look => look.Pass));
        this.eye = eye;
        // Only where the processor draws: it takes far longer than a card's driver, of which nobody knows how it bears several who draw.
        if (OffscreenContext.FindRenderer() is not { } renderer || !OffscreenContext.IsSoftware(renderer)) { return; }
        threads = [.. Enumerable.Range(0, Math.Min(Environment.ProcessorCount - 1, MostThreads)).Select(number => new Thread(() => Work(renderer, number)))];
        foreach (var thread in threads) { thread.Start(); }
    }

    /// <summary>Waits until all are made.</summary>
    public void Dispose()
    {
        if (threads.Length == 0) { return; }
        foreach (var thread in threads) { thread.Join(); }
        OffscreenContext.Finish();
    }

    private void Work(string renderer, int number)
    {
        SystemMemory.OpenStore();
        try
        {
            Make(renderer, number);
        }
        catch (Exception exception)
        {
            // The window's thread makes whatever is missing.
            Log.Exception(exception, "Making shaders ahead");
        }
    }

    private void Make(string renderer, int number)
    {
        using var context = OffscreenContext.Open(renderer);
        if (context is null) { return; }
        using var fullScreen = new FullScreenPass();
        using var shadows = new BlobShadows(fullScreen);
        using var light = new SceneLighting(fullScreen, shadows);
        using var billboards = new Billboards();
        using var surfaces = new SurfacePainter(light, fullScreen, billboards);
        using var picture = new RenderTarget(1, 1, hasDepth: true);
        light.Prepare(eye, 1, 1);
        billboards.Clear();
        billboards.Upload();
        // What there is besides surfaces takes long, too.
        if (number == 0) { light.PaintBackdrop(); }
        picture.Begin();
        PostProcessing.BeginSolid();
        if (number == 1) { light.DrawOpenWater(); }
        while (looks.TryDequeue(out var look)) { surfaces.TryOut(look); }
    }
}
