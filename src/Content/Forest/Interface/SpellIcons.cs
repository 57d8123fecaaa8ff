/*
 * Draws the signs of spells and effects in code, each from an outline, two colours and sometimes a
 * layer on top. They are made once, when the class is initialised, and then shared as static
 * fields, as when WolfStatus takes Shield for the armour. Outlines are set in a field of about 100
 * by 100 with y upward.
 */
using Shoalkin.Engine.Interface;
using static Shoalkin.Content.Icons;

namespace Shoalkin.Content;

/// <summary>The signs of what works on the wolf.</summary>
[OutlivesWorld]
internal static class SpellIcons
{
    public static readonly Sprite Fireball = Thing("fireball", Shape.Curve(new(50, 10), new(78, 22), new(82, 48), new(68, 66), new(66, 88), new(48, 72), new(34, 82), new(22, 56), new(24, 24)), Color.Hex(0xFFD24A), Color.Hex(0xF2502E), new SpriteLayer(Shape.Curve(new(50, 18), new(64, 26), new(64, 42), new(50, 58), new(38, 42), new(38, 26)), Color.Hex(0xFFF6C8), Color.Hex(0xFFC23A)));

    public static readonly Sprite Lightning = Thing("lightning", Shape.Polygon(new(60, 94), new(24, 46), new(46, 46), new(38, 8), new(78, 58), new(54, 58)).Grown(2), Color.Hex(0xFFFBD0), Color.Hex(0xFFC02A));

    public static readonly Sprite Shield = Thing("shield", Shape.Curve(new(50, 8), new(22, 30), new(16, 62), new(18, 84), new(50, 92), new(82, 84), new(84, 62), new(78, 30)), Color.Hex(0x9BE0FF), Color.Hex(0x2F7FD0), new SpriteLayer(Shape.Line(7, new(50, 24), new(50, 78)) | Shape.Line(7, new(30, 58), new(70, 58)), Color.White.WithAlpha(0.8f)));

    public static readonly Sprite Spirits = Thing("spirits", Shape.Circle(50, 56, 26) | Shape.Curve(new(28, 50), new(24, 14), new(38, 24), new(50, 12), new(62, 24), new(76, 14), new(72, 50)), Color.Hex(0xD9FFC4), Color.Hex(0x58C06A), new SpriteLayer(Shape.Circle(41, 58, 4.5f) | Shape.Circle(59, 58, 4.5f), Theme.Ink));

    public static readonly Sprite Wings = Thing("wings", BothWings(), Color.Hex(0xFFFFFF), Color.Hex(0xFFD884));

    /// <summary>
    /// The mouth runs from y 40 at its ends down to 29 in the middle, below the eyes at 58: with y
    /// upward that is a smile.
    /// </summary>
    public static readonly Sprite Cheerful = Thing("cheerful", Shape.Circle(50, 50, 38), Color.Hex(0xFFE98A), Color.Hex(0xFFAE1F), new SpriteLayer(Shape.Circle(37, 58, 5.5f) | Shape.Circle(63, 58, 5.5f) | Shape.Line(6, new(31, 40), new(41, 31), new(50, 29), new(59, 31), new(69, 40)), Theme.Ink));

    private static Shape BothWings()
    {
        var left = Shape.Curve(new(46, 30), new(30, 24), new(22, 34), new(10, 40), new(14, 52), new(4, 64), new(14, 84), new(34, 74), new(46, 52));
        // Mirrors the left wing about x = 50 by asking for its distance at the reflected point:
        // (90, 40) is measured as (10, 40), a point of the left outline. A change to the left wing
        // thus changes both.
        return left | Shape.From(point => left.Distance(new Vector2(100 - point.X, point.Y)));
    }
}
