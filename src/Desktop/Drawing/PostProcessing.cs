using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Takes in the drawn world and brings it to the window: in its size, with smooth edges, bloom and graded colours.</summary>
internal sealed class PostProcessing(FullScreenPass fullScreen) : IDisposable
{
    private const int CullFront = 0;

    private readonly ShaderProgram soften = new("screen.vert", "soften.frag");
    private readonly ShaderProgram plain = new("screen.vert", "postprocessing.frag");
    private readonly ShaderProgram smooth = new("screen.vert", "postprocessing.frag", "SMOOTH");
    private readonly RenderTarget small = new(320, 180);
    private readonly RenderTarget smaller = new(160, 90);
    private readonly RenderTarget glow = new(320, 180, isSmooth: false);
    private readonly RenderTarget nothing = new(1, 1);
    private RenderTarget? world;

    /// <summary>Whether it is this picture's turn to be searched for what is bright.</summary>
    private static bool FindsGlow => Time.Frame % 2 == 0;

    /// <summary>
    /// Spreads the light of what was bright in the last pictures, each step in every other frame. Nobody sees that the glow is
    /// late, and a software renderer need not stand still until each step is done.
    /// </summary>
    public void SpreadGlow()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        if (FindsGlow) { Soften(smaller, glow, -1); }
        else { Soften(small, smaller, -1); }
    }

    /// <summary>What is drawn from now on is the world, all of which must be covered in the end.</summary>
    public void Begin(int width, int height)
    {
        if (world is null || world.Width != width || world.Height != height)
        {
            world?.Dispose();
            world = new RenderTarget(width, height, hasDepth: true);
        }
        GoOn();
        // Whatever the colours are, all of them will be drawn over.
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>
    /// Goes on with the world. A software renderer starts on what it has got of it: so it works on one part while the next one
    /// is put together.
    /// </summary>
    public void GoOn()
    {
        world!.Begin();
        BeginSolid();
    }

    /// <summary>What is drawn from now on hides what is behind it.</summary>
    public static void BeginSolid()
    {
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        // Outer faces go round clockwise, which the card takes for the back.
        Rlgl.SetCullFace(CullFront);
    }

    /// <summary>A software renderer starts on what it has got when another picture is begun.</summary>
    public void HandOver()
    {
        nothing.Begin();
        Rlgl.ClearScreenBuffers();
    }

    /// <param name="isSmooth">Softens hard edges.</param>
    public void Show(int width, int height, bool isSmooth)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        if (FindsGlow) { Soften(world!, small, 0.6f); }

        RenderTarget.BeginWindow(width, height);
        world!.IsSmooth = (width, height) != (world.Width, world.Height);
        var shader = isSmooth ? smooth : plain;
        shader.Use();
        shader.Set("source", 0, world.Texture);
        shader.Set("glow", 1, glow.Texture);
        fullScreen.Draw();
    }

    public void Dispose()
    {
        soften.Dispose();
        plain.Dispose();
        smooth.Dispose();
        small.Dispose();
        smaller.Dispose();
        glow.Dispose();
        nothing.Dispose();
        world?.Dispose();
    }

    private void Soften(RenderTarget from, RenderTarget to, float darkest)
    {
        from.IsSmooth = true;
        to.Begin();
        soften.Use();
        soften.Set("source", 0, from.Texture);
        soften.Set("reach", new Vector2(1.5f / Math.Min(from.Width, to.Width), 1.5f / Math.Min(from.Height, to.Height)));
        soften.Set("darkest", darkest);
        fullScreen.Draw();
    }
}
