using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Draws the world as the main camera sees it.</summary>
public sealed class WorldPicture : IDisposable
{
    private const int CullBack = 1;

    /// <summary>In so many parts the scenery goes to the card. Fewer leave cores idle, more cost more than they bring.</summary>
    private const int Parts = 6;

    private readonly FullPicture fullPicture = new();
    private readonly SeaLight light;
    private readonly SurfacePainter surfaces;
    private readonly Ground ground;
    private readonly BlobShadows shadows;
    private readonly Scenery scenery = new();
    private readonly Finish finish;
    private Eye? eyeNow;

    public WorldPicture()
    {
        light = new SeaLight(fullPicture);
        surfaces = new SurfacePainter(light);
        ground = new Ground(light);
        shadows = new BlobShadows(fullPicture);
        finish = new Finish(fullPicture);
    }

    /// <summary>Triangles in the last picture, for those who watch the budget.</summary>
    public static int Triangles { get; private set; }

    /// <summary>Finds out what there is to be seen. Nothing is drawn as yet: the last picture may still be on its way to the window.</summary>
    public void LookAround()
    {
        eyeNow = Camera.Main is { } camera ? new Eye(camera, Screen.Width / (float)Screen.Height, SeaLight.Sight, ground) : null;
        if (eyeNow is { } eye) { scenery.Collect(eye); }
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
        shadows.Show();
        light.PaintBackdrop();
        surfaces.BeginFrame();
        light.ShowBackdrop();
        // Nobody sees that these are a frame late. A renderer that runs on the processor paints them while it has nothing else
        // to do, for the world is only being put together.
        finish.SpreadGlow();
        light.PaintNet();
        shadows.Paint(eye, light.SunDirection, scenery);

        finish.Begin(width, height);
        surfaces.DrawBodies(scenery);
        for (int part = 0; part < Parts; part++)
        {
            if (part > 0) { finish.GoOn(); }
            surfaces.DrawBatches(scenery, scenery.FindPart(part, Parts), scenery.FindPart(part + 1, Parts));
        }
        // The ground's corners take a while, too.
        finish.GoOn();
        ground.Draw(eye, shadows);
        light.DrawOpenWater();
        surfaces.DrawVeils(scenery);
        // A trunk that fades before the eye would hide the pond behind it and show the pond's bed.
        surfaces.DrawGhosts(scenery);
        Triangles = surfaces.Triangles + ground.Triangles;
        finish.Show(Screen.Width, Screen.Height, Screen.AntiAliasing > 0);

        LeaveAsFound();
    }

    /// <summary>Nothing is added to the window's picture any more. A renderer that runs on the processor goes on with it from here.</summary>
    public void HandOver()
    {
        Rlgl.DrawRenderBatchActive();
        finish.HandOver();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
    }

    public void Dispose()
    {
        finish.Dispose();
        scenery.Dispose();
        shadows.Dispose();
        ground.Dispose();
        surfaces.Dispose();
        light.Dispose();
        fullPicture.Dispose();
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
