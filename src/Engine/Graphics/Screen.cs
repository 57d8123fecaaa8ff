namespace Shoalkin.Engine.Graphics;

/// <summary>Width and height in pixels.</summary>
public readonly record struct Resolution(int Width, int Height);

/// <summary>
/// What the game shows itself on, and how much work the picture may be. The window keeps the sizes up to date and
/// follows the wishes; without a window they are just remembered.
/// </summary>
public static class Screen
{
    private static Resolution? chosen;

    /// <summary>Size of the window's inside. Screen positions go from (0, 0) at the lower left to this.</summary>
    public static int Width { get; private set; } = 1280;

    public static int Height { get; private set; } = 720;

    public static float DotsPerInch { get; set; } = 96;

    /// <summary>Sizes that the world can be drawn in, the window's own last. Interface and window keep their size.</summary>
    public static IReadOnlyList<Resolution> Resolutions { get; private set; } = ResolutionsOf(1280, 720);

    /// <summary>The size in which the world is drawn.</summary>
    public static Resolution Resolution
    {
        get => chosen ?? Resolutions[^1];
        set
        {
            chosen = value;
            RenderScale = Math.Clamp(value.Height / (float)Resolutions[^1].Height, 0.25f, 1);
        }
    }

    /// <summary>Share of the window's width and height in which the world is drawn. It stays when the window changes its size.</summary>
    public static float RenderScale { get; private set; } = 1;

    /// <summary>Samples for each pixel's edges; 0 is off, everything else on.</summary>
    public static int AntiAliasing { get; set; }

    /// <summary>Frames a second at most; -1 is without limit.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Waits for the monitor, so that no picture is torn.</summary>
    public static bool VerticalSync { get; set; }

    /// <summary>The window has a new size.</summary>
    public static void Resize(int width, int height)
    {
        (Width, Height) = (width, height);
        Resolutions = ResolutionsOf(width, height);
        if (chosen is not null) { chosen = Scaled(width, height, RenderScale); }
    }

    private static Resolution[] ResolutionsOf(int width, int height) =>
        [Scaled(width, height, 0.5f), Scaled(width, height, 0.75f), new(width, height)];

    private static Resolution Scaled(int width, int height, float scale) =>
        new((int)MathF.Round(width * scale), (int)MathF.Round(height * scale));
}
