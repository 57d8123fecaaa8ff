using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Draws the world as the main camera sees it.</summary>
public sealed class WorldPicture : IDisposable
{
    private const int CullFront = 0;
    private const int CullBack = 1;

    private readonly FullPicture fullPicture = new();
    private readonly SeaLight light;
    private readonly SurfacePainter surfaces;
    private readonly Ground ground;
    private readonly BlobShadows shadows = new();
    private readonly Scenery scenery = new();

    public WorldPicture()
    {
        light = new SeaLight(fullPicture);
        surfaces = new SurfacePainter(light);
        ground = new Ground(light);
    }

    /// <summary>Triangles in the last picture.</summary>
    public int Triangles => surfaces.Triangles + ground.Triangles;

    public void Draw(int width, int height)
    {
        if (Camera.Main is not { } camera) { return; }
        Rlgl.DrawRenderBatchActive();

        var eye = new Eye(camera, width / (float)height, SeaLight.Sight);
        light.Prepare(eye, width, height);
        surfaces.BeginFrame();
        scenery.Collect(eye);

        light.PaintWater();
        shadows.Paint(eye, light.SunDirection);

        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.ClearScreenBuffers();
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        // Outer faces go round clockwise, which the card takes for the back.
        Rlgl.SetCullFace(CullFront);
        surfaces.DrawBodies(scenery);
        surfaces.DrawBatches(scenery);
        ground.Draw(eye, shadows);
        light.DrawOpenWater();
        surfaces.DrawVeils(scenery);

        LeaveAsFound();
    }

    public void Dispose()
    {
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
