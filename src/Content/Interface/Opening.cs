using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What one sees of a game before anything of its world is there: the ground of its curtain and the letters of its name.</summary>
[OutlivesWorld]
public sealed record Opening
{
    public static readonly Opening Reef = new()
    {
        Top = Color.Hex(0x1F86B4),
        Bottom = Color.Hex(0x062A4A),
        Letters = LettersIn(Color.White, Color.Hex(0x8FE9FF), Theme.Deep),
        LettersFloat = true,
    };

    /// <summary>Old wood before the morning sun.</summary>
    public static readonly Opening Forest = new()
    {
        Top = Color.Hex(0xE9EBC4),
        Bottom = Color.Hex(0x16301F),
        Ground = new Sprite(new Texture(ForestEdge.Width, ForestEdge.Height, "forest edge", ForestEdge.Paint) { HasMipMaps = false, Repeats = false }),
        Letters = LettersIn(Color.Hex(0xFFF6D2), Color.Hex(0xE2A552), Color.Hex(0x3A2412)),
    };

    private Sprite? ground;

    /// <summary>At the upper edge of the screen.</summary>
    public required Color Top { get; init; }

    public required Color Bottom { get; init; }

    /// <summary>Without one it is the two colours.</summary>
    public Sprite Ground
    {
        get => ground ??= new Sprite("depth", new Vector2(64), new SpriteLayer(Shape.Box(new Rect(-8, -8, 80, 80)), Top, Bottom));
        private init => ground = value;
    }

    public required TextStyle Letters { get; init; }

    public bool LettersFloat { get; private init; }

    /// <summary>Of the game to which a scene belongs.</summary>
    public static Opening Of(string? scene) => scene is GameScenes.Forest or GameScenes.ForestMenu ? Forest : Reef;

    private static TextStyle LettersIn(Color top, Color bottom, Color outline) => new()
    {
        Top = top,
        Bottom = bottom,
        OutlineColor = outline,
        OutlineWidth = 0.055f,
        ShadowColor = Theme.Ink.WithAlpha(0.55f),
        ShadowOffset = new Vector2(0, -0.045f),
        ShadowSoftness = 0.12f,
    };
}
