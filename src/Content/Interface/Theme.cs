using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The look of the interface: colours, text styles and the rounded forms that everything is made of.</summary>
[OutlivesWorld]
public static class Theme
{
    public static readonly Color Ink = Color.Hex(0x06263D);
    public static readonly Color Deep = Color.Hex(0x0E3E5C);
    public static readonly Color Foam = Color.Hex(0xF4FBFF);
    public static readonly Color Mist = Color.Hex(0xB9DCEB);
    public static readonly Color Lagoon = Color.Hex(0x27C3B8);
    public static readonly Color Coral = Color.Hex(0xFF6B5E);
    public static readonly Color Alarm = Color.Hex(0xD0102A);
    public static readonly Color Sun = Color.Hex(0xFFC94A);
    public static readonly Color Kelp = Color.Hex(0x7ED957);
    public static readonly Color Sky = Color.Hex(0x5BB8FF);
    public static readonly Color Violet = Color.Hex(0xA98BFF);

    /// <summary>What a talent of each quality shines in.</summary>
    public static readonly Dictionary<Quality, Color> QualityGlows = new()
    {
        [Quality.Simple] = Lagoon.WithAlpha(0.5f),
        [Quality.Rare] = Violet.WithAlpha(0.6f),
        [Quality.Hero] = Sun.WithAlpha(0.65f),
    };

    /// <summary>Units. In the smallest window a unit is a third of a pixel, and smaller letters than these cannot be read.</summary>
    public const float SmallestText = 26;

    /// <summary>For text on panels.</summary>
    public static readonly TextStyle Plain = TextStyle.Plain;

    /// <summary>For text that lies over the sea itself.</summary>
    public static readonly TextStyle OverWater = new()
    {
        OutlineColor = Ink.WithAlpha(0.75f),
        OutlineWidth = 0.05f,
        ShadowColor = Ink.WithAlpha(0.5f),
        ShadowOffset = new Vector2(0, -0.05f),
        ShadowSoftness = 0.14f,
    };

    /// <summary>For text on bars, which may be as light as the letters.</summary>
    public static readonly TextStyle OnBars = OverWater with { OutlineColor = Ink.WithAlpha(0.95f), OutlineWidth = 0.1f };

    public static readonly TextStyle Title = OverWater with { Bottom = Color.Hex(0xC9F1FF), OutlineWidth = 0.06f };

    /// <summary>What is gained, owned or better than before.</summary>
    public static readonly TextStyle Golden = OverWater with { Top = Color.Hex(0xFFF0A8), Bottom = Color.Hex(0xFFB52E) };

    public static readonly TextStyle Danger = OverWater with { Top = Color.Hex(0xFFB3A3), Bottom = Color.Hex(0xFF5347) };

    /// <summary>Ground of windows and cards.</summary>
    public static readonly Sprite Panel = Rounded("panel", 30, Deep.WithAlpha(0.86f), Ink.WithAlpha(0.9f), rim: Foam.WithAlpha(0.22f), shadow: 0.35f);

    /// <summary>Around a <see cref="Panel"/> that wants to be seen. Takes the colour of its image.</summary>
    public static readonly Sprite PanelRim = new("panel rim", new Vector2(62), new SpriteLayer(Shape.Box(new Rect(0, 0, 62, 62), 30).Rim(5), Color.White)) { Border = new Edges(30) };

    /// <summary>A lighter field within a panel.</summary>
    public static readonly Sprite Inset = Rounded("inset", 20, Ink.WithAlpha(0.45f), Ink.WithAlpha(0.3f));

    /// <summary>Takes the colour of its image: white from the ends on.</summary>
    public static readonly Sprite Pill = Rounded("pill", 24, Color.White, Color.White);

    /// <summary>Lies around a bar, and takes the colour of its image.</summary>
    public static readonly Sprite PillRim = new("pill rim", new Vector2(50), new SpriteLayer(Shape.Box(new Rect(0, 0, 50, 50), 24).Rim(5), Color.White)) { Border = new Edges(24) };

    /// <summary>Takes the colour of its image.</summary>
    public static readonly Sprite Disc = new("disc", new Vector2(64), new SpriteLayer(Shape.Circle(32, 32, 32), Color.White));

    public static readonly Sprite ButtonGround = Key("button", Color.Hex(0x45DDCF), Color.Hex(0x1BA79E), Color.Hex(0x0B6E6B));

    public static readonly Sprite QuietButtonGround = Key("quiet button", Color.Hex(0x3C7FA6), Color.Hex(0x235E83), Color.Hex(0x123F5C));

    public static readonly Sprite WarmButtonGround = Key("warm button", Color.Hex(0xFF9A6B), Color.Hex(0xF4624F), Color.Hex(0xA8352F));

    public static readonly Sprite RoundButtonGround = new(
        "round button",
        new Vector2(100),
        new SpriteLayer(Shape.Circle(50, 46, 46), Ink.WithAlpha(0.35f)) { Softness = 12 },
        new SpriteLayer(Shape.Circle(50, 50, 47), Foam.WithAlpha(0.9f), Mist.WithAlpha(0.75f)),
        new SpriteLayer(Shape.Circle(50, 50, 42), Color.Hex(0x2E86AE, 0.92f), Color.Hex(0x0F4467, 0.95f)));

    /// <summary>For controls that lie over the sea and should not catch the eye.</summary>
    public static readonly Sprite GlassDisc = new(
        "glass disc",
        new Vector2(100),
        new SpriteLayer(Shape.Circle(50, 50, 49), Ink.WithAlpha(0.42f)),
        new SpriteLayer(Shape.Circle(50, 50, 49).Rim(3), Foam.WithAlpha(0.6f), Foam.WithAlpha(0.3f)));

    /// <summary>Takes the colour of its image.</summary>
    public static readonly Sprite Ring = new("ring", new Vector2(100), new SpriteLayer(Shape.Circle(50, 50, 49).Rim(7), Color.White));

    /// <summary>For large ones. Takes the colour of its image.</summary>
    public static readonly Sprite ThinRing = new("thin ring", new Vector2(100), new SpriteLayer(Shape.Circle(50, 50, 49).Rim(5), Color.White));

    /// <summary>Broken, so that it is seen to turn. Takes the colour of its image.</summary>
    public static readonly Sprite BrokenRing = new("broken ring", new Vector2(100), new SpriteLayer(Broken(Shape.Circle(50, 50, 49).Rim(8)), Color.White));

    /// <summary>A disc that points upwards. Takes the colour of its image.</summary>
    public static readonly Sprite Pointer = new(
        "pointer",
        new Vector2(160),
        new SpriteLayer((Shape.Circle(80, 80, 50) | Shape.Polygon(new(44, 114), new(116, 114), new(80, 152))).Grown(3), Ink.WithAlpha(0.7f)),
        new SpriteLayer(Shape.Circle(80, 80, 50) | Shape.Polygon(new(44, 114), new(116, 114), new(80, 152)), Color.White));

    /// <summary>Behind the name of a key.</summary>
    public static readonly Sprite KeyCap = Rounded("key cap", 10, Ink.WithAlpha(0.72f), Ink.WithAlpha(0.72f), rim: Foam.WithAlpha(0.4f));

    /// <summary>Leaves the middle of the screen free. Takes the colour of its image.</summary>
    public static readonly Sprite ScreenEdges = new(
        "screen edges",
        new Vector2(192, 108),
        new SpriteLayer(Shape.Box(new Rect(-40, -40, 272, 188)) - Shape.Box(new Rect(4, 4, 184, 100), 40), Color.White) { Softness = 34 });

    /// <summary>Behind a bar's fill.</summary>
    public static readonly Sprite BarGround = Rounded("bar ground", 24, Ink.WithAlpha(0.75f), Ink.WithAlpha(0.6f), rim: Foam.WithAlpha(0.35f));

    /// <summary>A bar's fill takes the colour of its image and shines a little at its upper side.</summary>
    public static readonly Sprite BarFill = new(
        "bar fill",
        new Vector2(48),
        new SpriteLayer(Shape.Box(new Rect(0, 0, 48, 48), 24), Color.White, Color.Hex(0xD0D0D0)),
        new SpriteLayer(Shape.Box(new Rect(10, 28, 28, 10), 5), Color.White.WithAlpha(0.45f)))
    {
        Border = new Edges(23.5f),
    };

    public static readonly Sprite SwitchOn = Switch("switch on", Lagoon, 76);

    public static readonly Sprite SwitchOff = Switch("switch off", Color.Hex(0x4A6B80), 32);

    public static readonly Sprite StickGround = new(
        "stick ground",
        new Vector2(200),
        new SpriteLayer(Shape.Circle(100, 100, 98), Ink.WithAlpha(0.34f)),
        new SpriteLayer(Shape.Circle(100, 100, 98).Rim(5), Foam.WithAlpha(0.75f)),
        new SpriteLayer(StickArrows(), Foam.WithAlpha(0.7f)));

    public static readonly Sprite StickKnob = new(
        "stick knob",
        new Vector2(100),
        new SpriteLayer(Shape.Circle(50, 46, 44), Ink.WithAlpha(0.4f)) { Softness = 14 },
        new SpriteLayer(Shape.Circle(50, 50, 44), Foam, Mist),
        new SpriteLayer(Shape.Circle(50, 50, 34), Color.Hex(0xDDF3FC), Foam));

    /// <summary>Light behind a picture. Takes the colour of its image.</summary>
    public static readonly Sprite Glow = new("glow", new Vector2(100), new SpriteLayer(Shape.Circle(50, 50, 30), Color.White) { Softness = 40 });

    /// <summary>Light that goes out from a middle to all sides. Takes the colour of its image.</summary>
    public static readonly Sprite Rays = new("rays", new Vector2(100), new SpriteLayer(Shape.From(RayAt), Color.White) { Softness = 16 });

    /// <summary>The softer its edge the less of a shape is seen: far out, and between the rays.</summary>
    private static float RayAt(Vector2 point)
    {
        var way = point - new Vector2(50);
        float beam = 0.5f + (0.5f * MathF.Cos(MathF.Atan2(way.Y, way.X) * 11));
        return 8 - (13 * beam * Math.Clamp(1 - (way.Length() / 50), 0, 1));
    }

    private static Sprite Rounded(string name, float radius, Color top, Color bottom, Color? rim = null, float shadow = 0)
    {
        float size = (2 * radius) + 2;
        var shape = Shape.Box(new Rect(0, 0, size, size), radius);
        var layers = new List<SpriteLayer>();
        if (shadow > 0) { layers.Add(new SpriteLayer(shape.Moved(0, -5), Ink.WithAlpha(shadow)) { Softness = 22 }); }
        layers.Add(new SpriteLayer(shape, top, bottom));
        if (rim is { } light) { layers.Add(new SpriteLayer(shape.Rim(2.5f), light, light.WithAlpha(light.A * 0.4f))); }
        return new Sprite(name, new Vector2(size), [.. layers]) { Border = new Edges(radius) };
    }

    /// <summary>A button that stands out from its ground, with a darker lower lip.</summary>
    private static Sprite Key(string name, Color top, Color bottom, Color lip)
    {
        var ground = new Rect(0, 0, 62, 62);
        return new Sprite(
            name,
            ground.Size,
            new SpriteLayer(Shape.Box(ground, 26).Moved(0, -4), Ink.WithAlpha(0.35f)) { Softness = 14 },
            new SpriteLayer(Shape.Box(ground, 26), lip),
            new SpriteLayer(Shape.Box(new Rect(0, 6, 62, 56), 26), top, bottom),
            new SpriteLayer(Shape.Box(new Rect(2, 8, 58, 52), 24).Rim(2), Color.White.WithAlpha(0.5f), Color.White.WithAlpha(0)))
        {
            Border = new Edges(30),
        };
    }

    private static Sprite Switch(string name, Color ground, float knob) => new(
        name,
        new Vector2(108, 64),
        new SpriteLayer(Shape.Box(new Rect(0, 0, 108, 64), 32), Ink.WithAlpha(0.8f)),
        new SpriteLayer(Shape.Box(new Rect(4, 4, 100, 56), 28), ground, ground * 0.8f),
        new SpriteLayer(Shape.Circle(knob, 30, 23), Ink.WithAlpha(0.4f)) { Softness = 8 },
        new SpriteLayer(Shape.Circle(knob, 32, 23), Foam, Mist));

    /// <summary>Cuts three gaps into a ring.</summary>
    private static Shape Broken(Shape ring)
    {
        for (int i = 0; i < 3; i++)
        {
            ring -= Shape.Line(14, new(50, 50), new(50, 110)).Turned(i * 120, new Vector2(50));
        }
        return ring;
    }

    private static Shape StickArrows()
    {
        var arrow = Shape.Line(7, new(88, 166), new(100, 178), new(112, 166));
        var center = new Vector2(100);
        return arrow | arrow.Turned(90, center) | arrow.Turned(180, center) | arrow.Turned(270, center);
    }
}
