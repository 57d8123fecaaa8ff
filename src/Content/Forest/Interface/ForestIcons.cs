/*
 * Draws the forest's pictograms from shapes on a field of 100 by 100, with y going up, and keeps
 * each as a static sprite. Shapes are joined with | and cut with -; the joined outline goes to
 * Thing or Sign, and Thing also takes two colours and further layers, each lying over the one
 * before. Figures used more than once, such as the wolf's head, and those that need reckoning come
 * from the methods at the end, which the field initialisers call.
 */
using Shoalkin.Engine.Interface;
using static Shoalkin.Content.Icons;

namespace Shoalkin.Content;

/// <summary>The pictograms that only the forest needs.</summary>
[OutlivesWorld]
internal static class ForestIcons
{
    /// <summary>The head of a wolf, as it looks at whoever meets it.</summary>
    public static readonly Sprite Wolf = AddWolf("wolf", Color.Hex(0xC3CCD6), Color.Hex(0x6F7F93));

    /// <summary>The wolf's mate has a warmer coat.</summary>
    public static readonly Sprite Mate = AddWolf("mate", Color.Hex(0xB27B56), Color.Hex(0x6B4530));

    /// <summary>A wolf and a smaller one.</summary>
    public static readonly Sprite Pack = Thing(
        "pack",
        Small(0.74f, 26, 22) | Small(0.5f, 0, 4),
        Color.Hex(0xC3CCD6),
        Color.Hex(0x6F7F93),
        new SpriteLayer(Shape.Circle(63, 38, 5) | Shape.Circle(52, 60, 3.6f) | Shape.Circle(74, 60, 3.6f) | Shape.Circle(25, 15, 3.6f) | Shape.Circle(18, 30, 2.6f) | Shape.Circle(32, 30, 2.6f), Theme.Ink));

    /// <summary>
    /// Has a head of its own, rounder than WolfHead and with hanging ears. The white glints must
    /// come last, as they lie on the dark eyes, and both are moved 2 to the left and 2.5 up, so the
    /// light seems to come from one side.
    /// </summary>
    public static readonly Sprite Cub = Thing(
        "cub",
        Shape.Curve(new(50, 10), new(30, 16), new(12, 34), new(16, 56), new(34, 70), new(50, 72), new(66, 70), new(84, 56), new(88, 34), new(70, 16))
            | Shape.Polygon(new(18, 88), new(18, 50), new(44, 68)).Grown(4)
            | Shape.Polygon(new(82, 88), new(82, 50), new(56, 68)).Grown(4),
        Color.Hex(0xD9BE9C),
        Color.Hex(0x94704E),
        new SpriteLayer(Shape.Curve(new(50, 13), new(34, 20), new(32, 34), new(50, 44), new(68, 34), new(66, 20)), Theme.Foam, Color.Hex(0xEADFCF)),
        new SpriteLayer(Shape.Polygon(new(22, 80), new(23, 62), new(34, 69)) | Shape.Polygon(new(78, 80), new(77, 62), new(66, 69)), Color.Hex(0x6B4A33)),
        new SpriteLayer(Shape.Circle(50, 29, 6) | Shape.Circle(33, 48, 6.5f) | Shape.Circle(67, 48, 6.5f), Theme.Ink),
        new SpriteLayer(Shape.Circle(31, 50.5f, 2.4f) | Shape.Circle(65, 50.5f, 2.4f), Color.White));

    public static readonly Sprite Water = Thing(
        "water",
        Shape.Curve(new(50, 90), new(66, 62), new(78, 40), new(70, 18), new(50, 10), new(30, 18), new(22, 40), new(34, 62)),
        Color.Hex(0xA6E6FF),
        Color.Hex(0x2E86E0),
        Shine(38, 38, 7));

    /// <summary>
    /// One pad and four toes, mirrored about x = 50: the toes stand at 20 and 80, and at 37 and 63.
    /// </summary>
    public static readonly Sprite Paw = Thing(
        "paw",
        Shape.Curve(new(50, 52), new(70, 38), new(74, 20), new(60, 13), new(50, 17), new(40, 13), new(26, 20), new(30, 38)) | Shape.Circle(20, 50, 10) | Shape.Circle(37, 70, 11) | Shape.Circle(63, 70, 11) | Shape.Circle(80, 50, 10),
        Color.Hex(0xE0B98C),
        Color.Hex(0x8A5A34));

    /// <summary>The red light where a blow lands.</summary>
    public static readonly Sprite Strike = Thing(
        "strike",
        OnGround(Shape.Circle(50, 50, 42).Rim(11)) | Shape.Line(11, new(50, 90), new(50, 36)) | Shape.Line(11, new(33, 55), new(50, 36), new(67, 55)),
        Color.Hex(0xFF9A7A),
        Color.Hex(0xE0303A));

    /// <summary>What a quick paw leaves behind.</summary>
    public static readonly Sprite Claws = Thing(
        "claws",
        Scratch(-23, -4) | Scratch(0, 4) | Scratch(23, -4),
        Color.Hex(0xFFF3DC),
        Color.Hex(0xE2A35C));

    /// <summary>
    /// The same antler twice, once mirrored.
    /// </summary>
    public static readonly Sprite Antlers = Thing(
        "antlers",
        Antler(1) | Antler(-1),
        Color.Hex(0xF4E2B8),
        Color.Hex(0xA87C44));

    /// <summary>
    /// Only the raised figure is given here, a small paw with its own numbers; changing Paw does
    /// not change it.
    /// </summary>
    public static readonly Sprite Coin = Icons.AddCoin(
        "forest coin",
        Shape.Circle(50, 42, 12) | Shape.Circle(32, 52, 5.5f) | Shape.Circle(42, 64, 6) | Shape.Circle(58, 64, 6) | Shape.Circle(68, 52, 5.5f));

    /// <summary>
    /// The body reaches from 18 to 58 and the lid from 46 to 80, so they overlap and leave no gap.
    /// The lid's corners of 17 are half its height, which makes its ends fully round. The lock
    /// covers the bands, and the keyhole has to follow the lock.
    /// </summary>
    public static readonly Sprite Chest = Thing(
        "chest",
        Shape.Box(new Rect(12, 18, 76, 40), 6) | Shape.Box(new Rect(12, 46, 76, 34), 17),
        Color.Hex(0xE0A05A),
        Color.Hex(0x8C4F22),
        new SpriteLayer(Shape.Box(new Rect(12, 46, 76, 7)) | Shape.Box(new Rect(22, 18, 8, 61)) | Shape.Box(new Rect(70, 18, 8, 61)), Color.Hex(0x5B3216, 0.8f)),
        new SpriteLayer(Shape.Box(new Rect(41, 36, 18, 22), 5), Color.Hex(0xFFE27A), Color.Hex(0xF59A1B)),
        new SpriteLayer(Shape.Circle(50, 49, 3.6f) | Shape.Line(3.5f, new(50, 48), new(50, 41)), Theme.Ink));

    /// <summary>
    /// The hole is centred 2 higher than the ring around it, so the ring is 9.5 thick at the top
    /// and 13.5 where it meets the shaft.
    /// </summary>
    public static readonly Sprite Key = Thing(
        "key",
        (Shape.Circle(50, 72, 19) - Shape.Circle(50, 74, 7.5f)) | Shape.Line(11, new(50, 56), new(50, 14)) | Shape.Line(10, new(50, 17), new(66, 17)) | Shape.Line(10, new(50, 33), new(63, 33)),
        Color.Hex(0xFFF0A8),
        Color.Hex(0xE89A22));

    /// <summary>Rolled up at both ends, with writing and a seal.</summary>
    public static readonly Sprite Scroll = Thing(
        "scroll",
        Shape.Box(new Rect(24, 18, 52, 64), 3) | Shape.Box(new Rect(12, 74, 76, 16), 8) | Shape.Box(new Rect(12, 10, 76, 16), 8),
        Color.Hex(0xFFF3CC),
        Color.Hex(0xE3B873),
        new SpriteLayer(Shape.Line(4, new(34, 64), new(66, 64)) | Shape.Line(4, new(34, 54), new(58, 54)) | Shape.Line(4, new(34, 44), new(48, 44)), Color.Hex(0x8A5A34, 0.7f)),
        new SpriteLayer(Shape.Circle(62, 38, 11), Color.Hex(0xFF8A6A), Color.Hex(0xC02A3A)));

    /// <summary>
    /// A disc with another one cut out of its upper right. The second reaches beyond the first
    /// there, so a crescent stays and not a ring.
    /// </summary>
    public static readonly Sprite Moon = Thing("moon", Shape.Circle(46, 50, 36) - Shape.Circle(64, 60, 30), Color.Hex(0xFFF3C4), Color.Hex(0xF0C65A));

    /// <summary>Sticks over a dark way in.</summary>
    public static readonly Sprite Lodge = Thing(
        "lodge",
        Shape.Curve(new(8, 18), new(20, 46), new(38, 70), new(50, 76), new(62, 70), new(80, 46), new(92, 18), new(50, 14)),
        Color.Hex(0xD9A56A),
        Color.Hex(0x8C5A30),
        new SpriteLayer(Shape.Line(5, new(22, 40), new(60, 62)) | Shape.Line(5, new(78, 40), new(38, 60)) | Shape.Line(5, new(16, 26), new(40, 40)) | Shape.Line(5, new(84, 26), new(60, 40)), Color.Hex(0x5B3216, 0.8f)),
        new SpriteLayer(Shape.Circle(50, 22, 13), Theme.Ink));

    /// <summary>Takes something up.</summary>
    public static readonly Sprite Pick = Sign("pick", Shape.Line(11, new(50, 40), new(50, 82)) | Shape.Line(11, new(32, 66), new(50, 84), new(68, 66)) | Shape.Line(11, new(20, 42), new(20, 20), new(80, 20), new(80, 42)));

    /// <summary>Puts it down.</summary>
    public static readonly Sprite Drop = Sign("drop", Shape.Line(11, new(50, 84), new(50, 42)) | Shape.Line(11, new(32, 58), new(50, 40), new(68, 58)) | Shape.Line(11, new(18, 20), new(82, 20)));

    /// <summary>
    /// Stem and leaf are in the outline and again in the green layer, a little smaller, so that a
    /// rim of the outline shows around them. Whoever moves them must change both.
    /// </summary>
    public static readonly Sprite Flower = Thing(
        "flower",
        Petals() | Shape.Line(7, new(50, 44), new(50, 8)) | Shape.Curve(new(50, 14), new(64, 30), new(80, 30), new(68, 14)),
        Color.Hex(0xFFC2F0),
        Color.Hex(0xC85BD0),
        new SpriteLayer(Shape.Line(6, new(50, 40), new(50, 8)) | Shape.Curve(new(50, 14), new(64, 29), new(79, 29), new(68, 15)), Color.Hex(0x5CB84F)),
        new SpriteLayer(Shape.Circle(50, 62, 9), Color.Hex(0xFFE27A), Color.Hex(0xF5A52B)));

    /// <summary>
    /// The leaf is drawn twice, as on the flower. Each shine sits 6 to the left and 6 above the
    /// middle of its berry, so a moved berry needs its shine moved too.
    /// </summary>
    public static readonly Sprite Berries = Thing(
        "berries",
        Shape.Circle(33, 36, 19) | Shape.Circle(67, 36, 19) | Shape.Circle(50, 60, 18) | Shape.Curve(new(50, 74), new(62, 90), new(86, 86), new(74, 72)),
        Color.Hex(0xFF7A88),
        Color.Hex(0xC01F45),
        new SpriteLayer(Shape.Curve(new(50, 74), new(62, 89), new(85, 85), new(74, 73)), Color.Hex(0x8BD65E), Color.Hex(0x3FA648)),
        Shine(27, 42, 4),
        Shine(61, 42, 4),
        Shine(44, 66, 4));

    /// <summary>
    /// The edible one has the same dots as the toadstool, but in a clear colour, so they do not
    /// show.
    /// </summary>
    public static readonly Sprite Mushroom = AddMushroom("mushroom", Color.Hex(0xD9975A), Color.Hex(0x8C4F22), Color.Clear);

    public static readonly Sprite InedibleMushroom = AddMushroom("toadstool", Color.Hex(0xFF6B5E), Color.Hex(0xC01F2A), Theme.Foam);

    /// <summary>Lies over the sign of what cannot be done. Takes the colour of its image.</summary>
    public static readonly Sprite Forbidden = new(
        "forbidden",
        new Vector2(100),
        new SpriteLayer(Shape.Circle(50, 50, 49).Rim(8) | Shape.Line(8, new(18, 82), new(82, 18)), Color.White));

    /// <summary>Lying flat, as one sees it from the side.</summary>
    private static Shape OnGround(Shape shape) => Shape.From(point => shape.Distance(new Vector2(point.X, 50 + ((point.Y - 32) * 2))) / 1.5f);

    /// <summary>
    /// One slanting, pointed stroke, thickest in the middle. Claws uses it three times, 23 apart,
    /// with the outer two 4 lower.
    /// </summary>
    private static Shape Scratch(float x, float y) => Shape.Curve(new(62, 90), new(54, 68), new(46, 40), new(34, 12), new(54, 36), new(64, 64)).Moved(x, y);

    /// <summary>
    /// The wolf and its mate differ in nothing but the two colours of the coat. Nose and eyes come
    /// last because the nose lies on the light muzzle.
    /// </summary>
    private static Sprite AddWolf(string name, Color top, Color bottom) => Thing(
        name,
        WolfHead(),
        top,
        bottom,
        new SpriteLayer(Shape.Curve(new(50, 12), new(37, 24), new(34, 42), new(50, 54), new(66, 42), new(63, 24)), Theme.Foam, Color.Hex(0xD6DEE6)),
        new SpriteLayer(Shape.Polygon(new(20, 84), new(23, 66), new(34, 72)) | Shape.Polygon(new(80, 84), new(77, 66), new(66, 72)), Color.Hex(0x3F4A5C)),
        new SpriteLayer(Shape.Circle(50, 22, 6.5f) | Shape.Circle(36, 52, 4.6f) | Shape.Circle(64, 52, 4.6f), Theme.Ink));

    /// <param name="side">-1 for the left one.</param>
    private static Shape Antler(int side)
    {
        // Mirrors about the middle: 30 aside is x = 80 for side 1 and x = 20 for side -1. The
        // height stays.
        Vector2 At(float aside, float up) => new(50 + (side * aside), up);
        // The first line is the main beam. The others are tines and have to start on it or close
        // by, or they would float beside it.
        return Shape.Line(8, At(5, 12), At(10, 30), At(28, 44), At(36, 64), At(30, 86))
            | Shape.Line(7, At(11, 31), At(9, 54))
            | Shape.Line(7, At(29, 46), At(19, 70))
            | Shape.Line(7, At(20, 36), At(40, 36));
    }

    /// <summary>
    /// Serves both AddWolf and Small, so a change here also shows in Pack, whose eyes and noses are
    /// placed by hand. The lower corners of the ears lie inside the head, which leaves no seam.
    /// </summary>
    private static Shape WolfHead() =>
        Shape.Curve(new(50, 8), new(34, 18), new(26, 36), new(12, 46), new(20, 60), new(34, 72), new(50, 72), new(66, 72), new(80, 60), new(88, 46), new(74, 36), new(66, 18))
            | Shape.Polygon(new(17, 90), new(18, 56), new(42, 70)).Grown(2)
            | Shape.Polygon(new(83, 90), new(82, 56), new(58, 70)).Grown(2);

    /// <summary>
    /// Shrinks the head towards the origin and then moves it by x and y. Each point is taken back
    /// to the full-size head, and the distance found there is multiplied by the size again, so that
    /// it stays true to scale. With 0.5, 0, 4 the point (25, 15) becomes (50, 22), the nose; Pack
    /// draws its nose at that point, so new numbers there need new places for the face.
    /// </summary>
    private static Shape Small(float size, float x, float y)
    {
        var head = WolfHead();
        return Shape.From(point => head.Distance((point - new Vector2(x, y)) / size) * size);
    }

    private static Shape Petals()
    {
        // A disc in the middle closes the gap between the petals: each has its centre 18 from the
        // flower's and a radius of 12, so it starts only 6 away from it. Five steps of 72 degrees
        // make the full circle.
        Shape petals = Shape.Circle(50, 62, 8);
        for (int i = 0; i < 5; i++) { petals |= Shape.Circle(50, 80, 12).Turned(i * 72, new Vector2(50, 62)); }
        return petals;
    }

    /// <summary>
    /// The stem belongs to the outline and is covered by a paler one that is 1 narrower on each
    /// side, which leaves a thin rim. The dots come last, on the cap.
    /// </summary>
    private static Sprite AddMushroom(string name, Color top, Color bottom, Color dots) => Thing(
        name,
        Shape.Curve(new(10, 46), new(22, 74), new(50, 88), new(78, 74), new(90, 46), new(50, 40)) | Shape.Box(new Rect(37, 10, 26, 42), 10),
        top,
        bottom,
        new SpriteLayer(Shape.Box(new Rect(38, 11, 24, 33), 9), Color.Hex(0xFFF3D8), Color.Hex(0xE3C79A)),
        new SpriteLayer(Shape.Circle(34, 62, 6) | Shape.Circle(56, 72, 6.5f) | Shape.Circle(72, 56, 5), dots));
}
