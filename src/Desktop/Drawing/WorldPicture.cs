using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Draws the world as the main camera sees it.</summary>
public sealed class WorldPicture : IDisposable
{
    private const int CullBack = 1;

    private readonly FullPicture fullPicture = new();
    private readonly SeaLight light;
    private readonly SurfacePainter surfaces;
    private readonly Ground ground;
    private readonly BlobShadows shadows = new();
    private readonly Scenery scenery = new();
    private readonly Finish finish;

    public WorldPicture()
    {
        light = new SeaLight(fullPicture);
        surfaces = new SurfacePainter(light);
        ground = new Ground(light);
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
        surfaces.BeginFrame();
        scenery.Collect(eye);

        light.PaintWater();
        finish.Begin(width, height);
        surfaces.DrawBodies(scenery);
        int half = scenery.FindHalf();
        surfaces.DrawBatches(scenery, 0, half);
        // Only the ground needs the shadows. But a renderer that runs on the processor starts on what it has got when
        // another picture is begun: so it works on the near half while the far one is put together.
        shadows.Paint(eye, light.SunDirection, scenery);
        finish.Resume();
        surfaces.DrawBatches(scenery, half, scenery.Batches.Count);
        ground.Draw(eye, shadows);
        light.DrawOpenWater();
        surfaces.DrawVeils(scenery);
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
