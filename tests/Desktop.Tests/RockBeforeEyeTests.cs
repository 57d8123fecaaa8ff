using System.Linq;
using System.Runtime.InteropServices;
using Raylib_cs;
using Shoalkin.Desktop.Drawing;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Tests;
using Material = Shoalkin.Engine.Graphics.Material;
using Mesh = Shoalkin.Engine.Mesh;

namespace Shoalkin.Desktop.Tests;

public class RockBeforeEyeTests : WorldTest
{
    private const int Width = 64, Height = 36;

    /// <summary>Rock, and the roots of a burrow.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_opens_before_whom_it_hides_and_keeps_its_colour_beside_that(bool isProjected)
    {
        // Elsewhere nothing can be drawn without a window.
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libEGL.so.1", out _)) { return; }
        using var context = OffscreenContext.Open(renderer: null);
        if (context is null) { return; }
        var picture = new Texture(4, 4, "rock", static () => [.. Enumerable.Repeat((byte)200, 4 * 4 * 4)]);
        new SceneObject("rock") { Transform = { Position = new Vector3(0, 0, 4) } }.Add(new MeshRenderer
        {
            Mesh = new Mesh { Vertices = [new(-9, -9, 0), new(-9, 9, 0), new(9, 9, 0), new(9, -9, 0)], Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 4)], Triangles = [0, 1, 2, 0, 2, 3] },
            Material = new Material { Texture = picture, IsTextureProjected = isProjected, IsCutAway = true },
        });
        var camera = new SceneObject("eye").Add(new Camera { Subject = new Vector3(0, 0, 8) });

        var whole = Draw(camera);
        camera.CutAway = 6;
        var open = Draw(camera);

        Assert.InRange(whole.Middle, 30, 255);
        Assert.Equal(0, open.Middle);
        Assert.InRange(open.Edge, whole.Edge - 2, whole.Edge + 2);
    }

    /// <summary>One looks out of a rock wherever its skin is, also where that runs on beside the eye and behind it.</summary>
    [Fact]
    public void From_within_one_looks_out_of_skin_that_reaches_behind_the_eye()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libEGL.so.1", out _)) { return; }
        using var context = OffscreenContext.Open(renderer: null);
        if (context is null) { return; }
        var picture = new Texture(4, 4, "rock", static () => [.. Enumerable.Repeat((byte)200, 4 * 4 * 4)]);
        var outwards = Vector3.Normalize(new Vector3(-0.9f, 0, 1));
        var skin = new SceneObject("rock").Add(new MeshRenderer
        {
            Mesh = new Mesh { Vertices = [new(-9, -9, -7.1f), new(-9, 9, -7.1f), new(9, 9, 9.1f), new(9, -9, 9.1f)], Normals = [.. Enumerable.Repeat(outwards, 4)], Colors = [.. Enumerable.Repeat(new FourBytes(255, 255, 255, 255), 4)], Triangles = [0, 2, 1, 0, 3, 2] },
            Material = new Material { Texture = picture, IsTextureProjected = true, IsCutAway = true },
        });
        var camera = new SceneObject("eye").Add(new Camera { Subject = new Vector3(0, 0, 8), Near = 0.02f, CutAway = 1, InRock = 1 });

        Assert.Equal(0, Draw(camera).Edge);
        skin.Transform.Position = new Vector3(9, 0, 9);
        Assert.InRange(Draw(camera).Edge, 30, 255);
    }

    /// <returns>How much green there is before the subject, and at the edge of the picture.</returns>
    private static unsafe (int Middle, int Edge) Draw(Camera camera)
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
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
        surfaces.DrawBatches(queue, 0, queue.Batches.Count);
        surfaces.DrawHollow(queue, eye);
        surfaces.DrawCutAway(queue);
        byte* pixels = (byte*)Rlgl.ReadTexturePixels(picture.Texture, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        int row = Height / 2 * Width;
        var seen = (pixels[((row + (Width / 2)) * 4) + 1], pixels[((row + 2) * 4) + 1]);
        NativeMemory.Free(pixels);
        return seen;
    }
}
