using System.Diagnostics;
using System.Linq;
using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Draws the world as the main camera sees it.</summary>
public sealed class WorldPicture : IDisposable
{
    private const int CullBack = 1;

    /// <summary>Parts in which the queue goes to the card. Fewer leave cores idle, more cost more than they bring.</summary>
    private const int Parts = 6;

    /// <summary>Seconds of the processor that a shader takes only if the driver has not made it on an earlier start.</summary>
    private const double Slow = 0.03;

    /// <summary>Seconds of a picture in which shaders are made ready that it does not need itself.</summary>
    private const double Spare = 0.008;

    /// <summary>New looks at once that are worth other threads.</summary>
    private const int Many = 5;

    private readonly FullScreenPass fullScreen = new();
    private readonly SceneLighting light;
    private readonly SurfacePainter surfaces;
    private readonly Ground ground;
    private readonly BlobShadows shadows;
    private readonly RenderQueue queue = new();
    private readonly PostProcessing postProcessing;
    private ViewFrustum? eyeNow;

    /// <summary>It had to make what it was asked for last.</summary>
    private bool isDriverNew;

    public WorldPicture()
    {
        shadows = new BlobShadows(fullScreen);
        light = new SceneLighting(fullScreen, shadows);
        surfaces = new SurfacePainter(light, fullScreen, queue.Billboards);
        ground = new Ground(light);
        postProcessing = new PostProcessing(fullScreen);
        // Something that is needed anyway tells whether the driver remembers earlier starts.
        double before = ThreadClock.Now;
        postProcessing.SpreadGlow();
        isDriverNew = ThreadClock.Now - before > Slow;
        LeaveAsFound();
        RenderTarget.BeginWindow(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    /// <summary>Triangles in the last picture, for those who watch the budget.</summary>
    public static int Triangles { get; private set; }

    /// <summary>Finds out what there is to be seen. Nothing is drawn as yet: the last picture may still be on its way to the window.</summary>
    public void LookAround()
    {
        eyeNow = Camera.Main is { } camera ? new ViewFrustum(camera, Screen.Width / (float)Screen.Height, SceneLighting.Sight, ground) : null;
        if (eyeNow is { } eye) { queue.Collect(eye); }
    }

    /// <summary>Draws what was seen when it looked around last.</summary>
    public void Draw()
    {
        if (eyeNow is not { } eye)
        {
            Raylib.ClearBackground(Raylib_cs.Color.Black);
            return;
        }
        Rlgl.DrawRenderBatchActive();

        int width = Math.Max(1, (int)(Screen.Width * Screen.RenderScale));
        int height = Math.Max(1, (int)(Screen.Height * Screen.RenderScale));
        light.Prepare(eye, width, height);
        surfaces.BeginFrame();
        if (surfaces.NewLooks.Count > 0) { TryOutLooks(eye, width, height); }
        shadows.Show();
        light.PaintBackdrop();
        light.ShowBackdrop();
        // Nobody sees that these are a frame late. A software renderer paints them while it has nothing else to do, for the
        // world is only being put together.
        postProcessing.SpreadGlow();
        light.PaintNet();
        shadows.Paint(eye, light.SunDirection, queue);

        postProcessing.Begin(width, height);
        surfaces.DrawBodies(queue);
        for (int part = 0; part < Parts; part++)
        {
            if (part > 0) { postProcessing.GoOn(); }
            surfaces.DrawBatches(queue, queue.FindPart(part, Parts), queue.FindPart(part + 1, Parts));
        }
        // The ground's corners take a while, too.
        postProcessing.GoOn();
        ground.Draw(eye);
        light.DrawOpenWater();
        surfaces.DrawFish(queue);
        surfaces.DrawTransparent(queue);
        // A trunk that fades before the eye would hide the pond behind it and show the pond's bed.
        surfaces.DrawFaded(queue);
        surfaces.DrawHollow(queue, eye);
        surfaces.DrawCutAway(queue);
        Triangles = surfaces.Triangles + ground.Triangles;
        postProcessing.Show(Screen.Width, Screen.Height, Screen.AntiAliasing > 0);

        LeaveAsFound();
    }

    /// <summary>Nothing is added to the window's picture any more. A software renderer goes on with it from here.</summary>
    public void HandOver()
    {
        Rlgl.DrawRenderBatchActive();
        postProcessing.HandOver();
        RenderTarget.BeginWindow(Screen.Width, Screen.Height);
    }

    public void Dispose()
    {
        postProcessing.Dispose();
        queue.Dispose();
        shadows.Dispose();
        ground.Dispose();
        surfaces.Dispose();
        light.Dispose();
        fullScreen.Dispose();
    }

    /// <summary>
    /// Has the card make what it needs for looks that are new to it, before anybody waits for one of them. Where the driver knows
    /// them from earlier starts, some in each picture.
    /// </summary>
    private void TryOutLooks(in ViewFrustum eye, int width, int height)
    {
        var looks = surfaces.NewLooks;
        bool areMade = false;
        postProcessing.Begin(width, height);
        long began = Stopwatch.GetTimestamp();
        while (looks.Count > 0 && (isDriverNew || Stopwatch.GetElapsedTime(began).TotalSeconds < Spare))
        {
            if (isDriverNew && !areMade && looks.Count >= Many)
            {
                MakeShaders(looks, eye, width, height);
                areMade = true;
            }
            bool wasSlow = surfaces.TryOut(looks.Dequeue()) > Slow;
            isDriverNew = areMade || wasSlow;
        }
    }

    /// <summary>Has other threads make what looks need, and meanwhile makes what the rest of the picture needs.</summary>
    private void MakeShaders(IEnumerable<Look> looks, in ViewFrustum eye, int width, int height)
    {
        using var compilers = new ShaderCompilers(looks, eye);
        shadows.Paint(eye, light.SunDirection, queue);
        postProcessing.Begin(width, height);
        ground.Draw(eye);
        postProcessing.Show(Screen.Width, Screen.Height, Screen.AntiAliasing > 0);
        postProcessing.GoOn();
    }

    /// <summary>Flat drawing comes next, and it expects the card as it is at the start of a frame.</summary>
    private static void LeaveAsFound()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.SetCullFace(CullBack);
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }
}
