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

    public void Draw()
    {
        if (Camera.Main is not { } camera)
        {
            Raylib.ClearBackground(Raylib_cs.Color.Black);
            return;
        }
        Rlgl.DrawRenderBatchActive();

        var eye = new Eye(camera, Screen.Width / (float)Screen.Height, SeaLight.Sight);
        int width = Math.Max(1, (int)(Screen.Width * Screen.RenderScale));
        int height = Math.Max(1, (int)(Screen.Height * Screen.RenderScale));
        light.Prepare(eye, width, height);
        shadows.Show();
        light.PaintBackdrop();
        finish.HandOver();
        surfaces.BeginFrame();
        scenery.Collect(eye);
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
