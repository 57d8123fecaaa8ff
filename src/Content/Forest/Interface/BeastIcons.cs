/*
 * Draws the animals' heads as sprites, on a field of about 100 by 100 in which y goes up and x =
 * 50 is the line between left and right. Each field joins a face with ears or antlers into one
 * outline by "|" and gives it to Head. That adds the muzzle, nose and eyes which all of them
 * share, then the details of the one animal, and hands everything to Thing from Icons. As nose and
 * eyes have fixed places, a new outline has to fit around them.
 */
using Shoalkin.Engine.Interface;
using static Shoalkin.Content.Icons;

namespace Shoalkin.Content;

/// <summary>The heads of those who live in the forest, to be told apart by ears, antlers and colour.</summary>
[OutlivesWorld]
internal static class BeastIcons
{
    public static readonly Sprite Hare = Head("hare", Face(24, 30) | Ear(38, 62, 36, 94, 9) | Ear(62, 62, 64, 94, 9), Color.Hex(0xE9DAC2), Color.Hex(0xA88A66), Color.Hex(0xFBF3E6));

    public static readonly Sprite Fox = Head("fox", Shape.Curve(new(50, 8), new(34, 28), new(10, 42), new(24, 66), new(50, 74), new(76, 66), new(90, 42), new(66, 28)) | Pointed(22, 92, 46), Color.Hex(0xFFAA5C), Color.Hex(0xD8581E), Theme.Foam);

    /// <summary>
    /// The tusks are a detail and not part of the outline, so that they have their own colour and
    /// lie over the muzzle.
    /// </summary>
    public static readonly Sprite Boar = Head("boar", Face(32, 36) | Pointed(18, 84, 40), Color.Hex(0x9A7F6B), Color.Hex(0x4C3A30), Color.Hex(0xD9A293), new SpriteLayer(Shape.Line(6, new(33, 24), new(25, 40)) | Shape.Line(6, new(67, 24), new(75, 40)), Theme.Foam));

    /// <summary>
    /// The two short lines carry on from the tips of the ears as tufts.
    /// </summary>
    public static readonly Sprite Lynx = Head("lynx", Face(31, 31) | Pointed(18, 90, 42) | Shape.Line(4, new(18, 88), new(15, 98)) | Shape.Line(4, new(82, 88), new(85, 98)), Color.Hex(0xF0CF9A), Color.Hex(0xB07F45), Theme.Foam);

    public static readonly Sprite Bear = Head("bear", Face(36, 34) | Shape.Circle(21, 74, 14) | Shape.Circle(79, 74, 14), Color.Hex(0xB07A4E), Color.Hex(0x5C3820), Color.Hex(0xE3C09A));

    public static readonly Sprite Stag = Head("stag", Long() | Antlers(), Color.Hex(0xD9A878), Color.Hex(0x7D4E2C), Color.Hex(0xF5DEC2));

    public static readonly Sprite Deer = Head("deer", Long() | Ear(34, 58, 12, 76, 9) | Ear(66, 58, 88, 76, 9), Color.Hex(0xE6B988), Color.Hex(0xA06A3E), Color.Hex(0xF8E6CF));

    /// <summary>
    /// The stripes run over the shared dark eyes and hide them, so light ones are laid on top. That
    /// layer has to come after the stripes.
    /// </summary>
    public static readonly Sprite Badger = Head("badger", Face(32, 34) | Shape.Circle(24, 74, 9) | Shape.Circle(76, 74, 9), Color.Hex(0xF2F0EA), Color.Hex(0xB9B4AA), Theme.Foam, new SpriteLayer(Shape.Line(11, new(40, 30), new(34, 50), new(33, 68)) | Shape.Line(11, new(60, 30), new(66, 50), new(67, 68)), Color.Hex(0x2B2B30)), new SpriteLayer(Shape.Circle(36, 48, 3.4f) | Shape.Circle(64, 48, 3.4f), Theme.Foam));

    /// <summary>
    /// A box from x = 43 to 57 with a thin line cut out at 50 makes two teeth.
    /// </summary>
    public static readonly Sprite Beaver = Head("beaver", Face(34, 33) | Shape.Circle(21, 68, 8) | Shape.Circle(79, 68, 8), Color.Hex(0xB9804E), Color.Hex(0x6E4426), Color.Hex(0xDDB288), new SpriteLayer(Shape.Box(new Rect(43, 4, 14, 13), 2) - Shape.Line(2, new(50, 3), new(50, 18)), Theme.Foam));

    /// <summary>
    /// Width and height count from the middle: Face(24, 30) goes from x = 26 to 74 and from y = 12
    /// to 72. The points on the right mirror those on the left.
    /// </summary>
    private static Shape Face(float width, float height) =>
        Shape.Curve(new(50, 42 - height), new(50 - (width * 0.8f), 42 - (height * 0.5f)), new(50 - width, 46), new(50 - (width * 0.7f), 46 + (height * 0.75f)), new(50, 42 + height), new(50 + (width * 0.7f), 46 + (height * 0.75f)), new(50 + width, 46), new(50 + (width * 0.8f), 42 - (height * 0.5f)));

    /// <summary>Of those with hoofs.</summary>
    private static Shape Long() => Shape.Curve(new(50, 6), new(37, 12), new(33, 34), new(30, 52), new(38, 68), new(50, 72), new(62, 68), new(70, 52), new(67, 34), new(63, 12));

    /// <summary>
    /// A thick line whose thickness is twice the width given, so 9 makes it 18.
    /// </summary>
    private static Shape Ear(float x, float y, float tipX, float tipY, float width) => Shape.Line(width * 2, new(x, y), new(tipX, tipY));

    /// <summary>
    /// Two triangles, the second mirrored by 100 - x. For the fox the left one has its corners at
    /// (22, 92), (24, 52) and (46, 66); the lower ones lie within the face, so that no gap shows.
    /// </summary>
    private static Shape Pointed(float x, float top, float root) =>
        Shape.Polygon(new(x, top), new(x + 2, root + 6), new(x + 24, 66)).Grown(2) | Shape.Polygon(new(100 - x, top), new(98 - x, root + 6), new(76 - x, 66)).Grown(2);

    /// <summary>
    /// The second row mirrors the first by hand: the x of each pair adds up to 100. A change on one
    /// side has to be made on the other.
    /// </summary>
    private static Shape Antlers() =>
        Shape.Line(6, new(42, 66), new(28, 78), new(24, 96)) | Shape.Line(5, new(28, 78), new(10, 84)) | Shape.Line(5, new(35, 73), new(40, 92))
            | Shape.Line(6, new(58, 66), new(72, 78), new(76, 96)) | Shape.Line(5, new(72, 78), new(90, 84)) | Shape.Line(5, new(65, 73), new(60, 92));

    /// <summary>
    /// Layers lie in the order of the list, with the animal's own details last, so that they can
    /// cover muzzle, nose and eyes.
    /// </summary>
    private static Sprite Head(string name, Shape shape, Color top, Color bottom, Color muzzle, params SpriteLayer[] details) => Thing(
        name,
        shape,
        top,
        bottom,
        [
            new SpriteLayer(Shape.Curve(new(50, 10), new(38, 16), new(36, 28), new(50, 38), new(64, 28), new(62, 16)), muzzle),
            new SpriteLayer(Shape.Circle(50, 24, 6) | Shape.Circle(36, 48, 4.6f) | Shape.Circle(64, 48, 4.6f), Theme.Ink),
            .. details,
        ]);
}
