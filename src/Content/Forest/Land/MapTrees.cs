/*
 * Builds map signs from flat shapes, the trees on a canvas of 100 by 100 where y runs upwards and
 * the foot is at (50, 10). Tree stacks its layers from back to front: soft shadow, trunk, crown in
 * ink, then a smaller crown in colour, which leaves the ink as a rim. Find picks a sprite by the
 * exact name that TreeList gives to a tree.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Trees and places of the forest as one draws them on a map, each on its foot.</summary>
[OutlivesWorld]
internal static class MapTrees
{
    /// <summary>
    /// Must stay above the sprites: static fields are filled from top to bottom, and those below
    /// would otherwise be drawn with a default colour.
    /// </summary>
    private static readonly Color ink = Color.Hex(0x54452A);

    private static readonly Sprite oak = Tree("oak", trunk: 13, Cloud(new(50, 66, 25), new(27, 50, 18), new(73, 50, 18), new(38, 72, 18), new(64, 74, 17), new(50, 48, 20)), Color.Hex(0xB9C27A), Color.Hex(0x7C9450));
    public static readonly Sprite Birch = Tree("birch", trunk: 7, Shape.Curve(new(50, 92), new(66, 70), new(67, 44), new(50, 30), new(33, 44), new(34, 70)), Color.Hex(0xE2DC94), Color.Hex(0xAEB266));
    public static readonly Sprite Pine = Tree("pine", trunk: 8, Cloud(new(50, 80, 15), new(36, 74, 12), new(66, 72, 12), new(30, 52, 10), new(68, 50, 11), new(50, 58, 13)), Color.Hex(0xA6B684), Color.Hex(0x6A8A66));
    private static readonly Sprite spruce = Tree("spruce", trunk: 9, Shape.Polygon(new(50, 96), new(65, 70), new(59, 70), new(74, 46), new(66, 46), new(82, 20), new(18, 20), new(34, 46), new(26, 46), new(41, 70), new(35, 70)), Color.Hex(0x8CA990), Color.Hex(0x54786A));

    public static readonly Sprite Burrow = MapSigns.Cave(ink, Color.Hex(0xD8CCA0), Color.Hex(0xA89C70), Color.Hex(0x3C3020));

    /// <summary>Stones that stand in a circle.</summary>
    public static readonly Sprite StoneRing = new(
        "stone ring",
        new Vector2(100),
        new SpriteLayer(Stones().Grown(3), ink),
        new SpriteLayer(Stones().Grown(-1), Color.Hex(0xD6D0BC), Color.Hex(0x9C9682)));

    /// <summary>
    /// The heads lie along their stems: the left stem, from (44, 8) to (24, 66), is at x = 28 at a
    /// height of 54, where its head begins. Move both together.
    /// </summary>
    public static readonly Sprite Reeds = new(
        "reeds",
        new Vector2(100),
        new SpriteLayer(Shape.Line(7, new Vector2(50, 8), new Vector2(50, 84)) | Shape.Line(6, new Vector2(44, 8), new Vector2(24, 66)) | Shape.Line(6, new Vector2(56, 8), new Vector2(78, 62)), Color.Hex(0x5E7050)),
        new SpriteLayer(Shape.Line(14, new Vector2(50, 70), new Vector2(50, 88)) | Shape.Line(12, new Vector2(28, 54), new Vector2(23, 68)) | Shape.Line(12, new Vector2(73, 50), new Vector2(79, 64)), ink));

    /// <summary>Young trees have none: they stand below the others.</summary>
    public static Sprite? Find(string tree) => tree switch
    {
        "Old oak" or "Beech" => oak,
        "Birch" => Birch,
        "Pine" => Pine,
        "Spruce" => spruce,
        _ => null,
    };

    private static Shape Stones() =>
        Shape.Box(new Rect(14, 24, 12, 30), 5) | Shape.Box(new Rect(34, 40, 12, 32), 5) | Shape.Box(new Rect(58, 40, 12, 30), 5) | Shape.Box(new Rect(78, 24, 12, 30), 5) | Shape.Box(new Rect(44, 10, 14, 26), 5);

    /// <summary>Balls of leaves, each with its middle and its radius.</summary>
    private static Shape Cloud(params Vector3[] balls) => Shape.From(point =>
    {
        // Distance to the nearest rim, below zero inside a ball: at (50, 66) the oak's first ball
        // gives 0 - 25 = -25, and no other goes lower. Without balls nothing would be inside.
        float nearest = float.MaxValue;
        foreach (var ball in balls) { nearest = MathF.Min(nearest, Vector2.Distance(point, new Vector2(ball.X, ball.Y)) - ball.Z); }
        return nearest;
    });

    /// <summary>
    /// The trunk ends at 50, hidden in the crown. Above it the pine's begins highest, at 58 - 13 =
    /// 45; a crown that began above 50 would float.
    /// </summary>
    private static Sprite Tree(string name, float trunk, Shape crown, Color top, Color bottom) => new(
        name,
        new Vector2(100),
        new SpriteLayer(Shape.Line(14, new Vector2(50, 10), new Vector2(84, 10)), ink.WithAlpha(0.35f)) { Softness = 16 },
        new SpriteLayer(Shape.Line(trunk, new Vector2(50, 10), new Vector2(50, 50)), ink),
        new SpriteLayer(crown.Grown(2.5f), ink),
        new SpriteLayer(crown.Grown(-1.5f), top, bottom));
}
