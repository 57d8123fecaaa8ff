/*
 * Draws the small signs that MapPicture sets on the chart. The shapes are joined from lines,
 * boxes, circles and polygons in a field of 100 by 100 with the foot near its lower edge, and Draw
 * gives them a dark rim and a run of colour. The sprites are made when the class is first used,
 * and Find leads from a plant's name to its sign.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What grows and stands in the reef as one draws it on a chart, each on its foot.</summary>
[OutlivesWorld]
internal static class MapGrowth
{
    /// <summary>
    /// Must stay above the sprites: static fields are set in the order in which they are written,
    /// and Draw reads this one while Kelp and the others are made. Further down it would still hold
    /// its default.
    /// </summary>
    private static readonly Color ink = Color.Hex(0x174468);

    public static readonly Sprite Kelp = Draw(
        "kelp",
        Shape.Line(8, new(50, 8), new(44, 30), new(54, 54), new(46, 78), new(52, 94)) | Leaf(44, 30, -1) | Leaf(50, 44, 1) | Leaf(54, 56, -1) | Leaf(48, 70, 1) | Leaf(46, 80, -1),
        Color.Hex(0xB8CE74),
        Color.Hex(0x4F8A5C));

    public static readonly Sprite Coral = Draw(
        "coral",
        Shape.Line(11, new(50, 10), new(50, 76)) | Shape.Line(10, new(50, 28), new(26, 44), new(24, 66)) | Shape.Line(10, new(50, 36), new(74, 50), new(78, 74)) | Shape.Line(9, new(64, 44), new(62, 66)) | Shape.Line(9, new(36, 38), new(38, 60)),
        Color.Hex(0xFFD4C0),
        Color.Hex(0xE89A8C));

    public static readonly Sprite Grass = Draw(
        "sea grass",
        Shape.Line(6, new(50, 10), new(50, 52)) | Shape.Line(6, new(44, 10), new(32, 44)) | Shape.Line(6, new(56, 10), new(68, 44)),
        Color.Hex(0xA8D0A0),
        Color.Hex(0x5E9C88));

    public static readonly Sprite Whips = Draw(
        "whips",
        Shape.Line(5, new(50, 8), new(46, 40), new(54, 70), new(50, 92)) | Shape.Line(5, new(44, 8), new(32, 36), new(34, 66)) | Shape.Line(5, new(56, 8), new(68, 34), new(66, 74)),
        Color.Hex(0x7CB4DC),
        Color.Hex(0x3C78B0));

    /// <summary>The great meadow's.</summary>
    public static readonly Sprite Anemone = Draw(
        "anemone",
        Shape.Line(22, new(50, 14), new(50, 34)) | Shape.Line(8, new(50, 34), new(22, 48), new(14, 66)) | Shape.Line(8, new(50, 34), new(34, 56), new(32, 80)) | Shape.Line(8, new(50, 34), new(50, 86)) | Shape.Line(8, new(50, 34), new(66, 56), new(68, 80)) | Shape.Line(8, new(50, 34), new(78, 48), new(86, 66)),
        Color.Hex(0xFFC4E0),
        Color.Hex(0xC860A0));

    /// <summary>What is left of the colonnade.</summary>
    public static readonly Sprite Columns = Draw(
        "columns",
        Column(14, 62) | Column(40, 80) | Column(66, 48) | Shape.Box(new Rect(4, 6, 92, 8), 2),
        Color.Hex(0xF0EBD2),
        Color.Hex(0xB8BFA8));

    /// <summary>
    /// The hole sits 6 lower than the outer circle, which makes the crown 26 thick (74 - 48). The
    /// box cuts the ring at 8, so that it stands on two flat feet.
    /// </summary>
    public static readonly Sprite Arch = Draw(
        "arch",
        (Shape.Circle(50, 30, 44) - Shape.Circle(50, 24, 24)) & Shape.Box(new Rect(0, 8, 100, 92)),
        Color.Hex(0xF2DFB6),
        Color.Hex(0xB59C7C));

    public static readonly Sprite Needles = Draw(
        "needles",
        Shape.Polygon(new(30, 8), new(46, 94), new(54, 94), new(66, 8)) | Shape.Polygon(new(8, 8), new(22, 60), new(28, 60), new(42, 8)) | Shape.Polygon(new(56, 8), new(74, 46), new(80, 46), new(94, 8)),
        Color.Hex(0xF2DFB6),
        Color.Hex(0xA89C88));

    public static readonly Sprite Cave = MapSigns.Cave(ink, Color.Hex(0xD6E4D0), Color.Hex(0x84AEB0), Color.Hex(0x0E3350));

    /// <summary>
    /// The names must match those in PlantList exactly: a kind renamed there loses its sign without
    /// an error. Null means no sign, and MapPicture passes over the plant.
    /// </summary>
    public static Sprite? Find(string plant) => plant switch
    {
        "Kelp" => Kelp,
        "Red staghorn" => Coral,
        "Sea whips" => Whips,
        "Sea grass" => Grass,
        _ => null,
    };

    /// <summary>
    /// Side is -1 for left and 1 for right: Leaf(44, 30, -1) runs from (44, 30) to (22, 44).
    /// </summary>
    private static Shape Leaf(float x, float y, int side) => Shape.Line(9, new Vector2(x, y), new Vector2(x + (side * 22), y + 14));

    /// <summary>
    /// The head overlaps the upper 6 of the shaft, so that no gap opens between them.
    /// </summary>
    private static Shape Column(float left, float height) => Shape.Box(new Rect(left + 3, 12, 14, height - 12)) | Shape.Box(new Rect(left, height - 6, 20, 7), 1);

    private static Sprite Draw(string name, Shape shape, Color top, Color bottom) => new(
        name,
        new Vector2(100),
        new SpriteLayer(shape.Grown(4), ink.WithAlpha(0.75f)),
        new SpriteLayer(shape, top, bottom));
}
