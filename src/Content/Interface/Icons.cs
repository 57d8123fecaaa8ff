/*
 * Builds every pictogram once, as a static sprite, out of signed distance shapes that are joined
 * with |, intersected with & and cut with -. The private helpers return bare shapes; Sign turns a
 * shape into one white layer, Thing stacks rim, body and details, and AddCoin is a Thing with a
 * stamp on it. Coordinates have their middle at 50, 50, and y grows upwards. The fields are filled
 * in the order in which they are written, and an exception in one of them would make the whole
 * class unusable.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// The game's pictograms, drawn in a square of 100 units. Signs on buttons are white and take the colour of their image;
/// things of the world have their own colours and a dark rim, so that they stand out from water.
/// </summary>
[OutlivesWorld]
public static class Icons
{
    /// <summary>
    /// Has to stay above the sprites: static fields are initialised from top to bottom, and Gear
    /// and StarShape read this one while Settings and Star are being filled. Further down it would
    /// still be 0, 0 for them, and teeth and corners would turn about the lower left of the square.
    /// </summary>
    private static readonly Vector2 middle = new(50);

    // Signs

    /// <summary>Turns to where one has to go.</summary>
    public static readonly Sprite Needle = Sign("needle", Shape.Polygon(new(50, 98), new(84, 54), new(61, 54), new(61, 4), new(39, 4), new(39, 54), new(16, 54)));

    /// <summary>
    /// Points up, because the bend at y 68 lies above both ends at y 42.
    /// </summary>
    public static readonly Sprite Arrow = Sign("arrow", Shape.Line(13, new(26, 42), new(50, 68), new(74, 42)));

    public static readonly Sprite Back = Sign("back", Shape.Line(13, new(60, 24), new(34, 50), new(60, 76)));

    /// <summary>
    /// Back mirrored at x 50: 60 becomes 40 and 34 becomes 66. Whoever changes one has to change
    /// the other, or the pair no longer matches.
    /// </summary>
    public static readonly Sprite Next = Sign("next", Shape.Line(13, new(40, 24), new(66, 50), new(40, 76)));

    public static readonly Sprite Close = Sign("close", Shape.Line(13, new(28, 28), new(72, 72)) | Shape.Line(13, new(28, 72), new(72, 28)));

    public static readonly Sprite Check = Sign("check", Shape.Line(14, new(22, 50), new(42, 29), new(79, 70)));

    /// <summary>
    /// Its level stroke is the very line of Minus, so that the two look alike side by side.
    /// </summary>
    public static readonly Sprite Plus = Sign("plus", Shape.Line(14, new(22, 50), new(78, 50)) | Shape.Line(14, new(50, 22), new(50, 78)));

    public static readonly Sprite Minus = Sign("minus", Shape.Line(14, new(22, 50), new(78, 50)));

    public static readonly Sprite Menu = Sign("menu", Shape.Line(11, new(24, 72), new(76, 72)) | Shape.Line(11, new(24, 50), new(76, 50)) | Shape.Line(11, new(24, 28), new(76, 28)));

    public static readonly Sprite Play = Sign("play", Shape.Polygon(new(36, 26), new(36, 74), new(74, 50)).Grown(6));

    public static readonly Sprite Pause = Sign("pause", Shape.Line(14, new(36, 28), new(36, 72)) | Shape.Line(14, new(64, 28), new(64, 72)));

    public static readonly Sprite Question = Sign(
        "question",
        Shape.Line(12, new(33, 66), new(36, 76), new(44, 82), new(55, 82), new(64, 76), new(67, 66), new(62, 56), new(50, 48), new(50, 38)) | Shape.Circle(50, 19, 8));

    public static readonly Sprite Exclamation = Sign("exclamation", Shape.Line(14, new(50, 80), new(50, 44)) | Shape.Circle(50, 21, 8.5f));

    public static readonly Sprite Settings = Sign("settings", Gear());

    /// <summary>
    /// The two waves are rings about the middle, of which the intersection with RightOf leaves only
    /// arcs, beyond x 60 and x 66. Uncut, the rings would run across the loudspeaker, which ends at
    /// x 48 before it is grown by 4.
    /// </summary>
    public static readonly Sprite Sound = Sign(
        "sound",
        Shape.Polygon(new(20, 40), new(20, 60), new(32, 60), new(48, 74), new(48, 26), new(32, 40)).Grown(4)
            | (Shape.Circle(50, 50, 21).Rim(7) & RightOf(60))
            | (Shape.Circle(50, 50, 36).Rim(7) & RightOf(66)));

    /// <summary>
    /// Each stem stands 7.5 to the right of the centre of its head, 38.5 beside 31 and 76.5 beside
    /// 69, and the thicker beam joins the stems near the top. A head that is moved has to take its
    /// stem and its end of the beam along.
    /// </summary>
    public static readonly Sprite Music = Sign(
        "music",
        Shape.Circle(31, 27, 11) | Shape.Circle(69, 33, 11) | Shape.Line(7, new(38.5f, 28), new(38.5f, 72), new(76.5f, 80), new(76.5f, 34)) | Shape.Line(12, new(40, 70), new(75, 77)));

    /// <summary>
    /// A sign has a single colour, so the two folds are cut out of the sheet and show what is
    /// behind it.
    /// </summary>
    public static readonly Sprite Map = Sign(
        "map",
        (Shape.Polygon(new(18, 30), new(18, 76), new(39, 68), new(61, 76), new(82, 68), new(82, 22), new(61, 30), new(39, 22)).Grown(4)
            - Shape.Line(4, new(39, 26), new(39, 66))) - Shape.Line(4, new(61, 32), new(61, 72)));

    /// <summary>
    /// The keyhole is taken from the body alone, since - binds more tightly than |. The shackle is
    /// a rounded frame cut off below y 56, while the body reaches up to 16 + 42 = 58: the cut is
    /// hidden 2 units inside it, and no gap opens when either is left as it is.
    /// </summary>
    public static readonly Sprite Lock = Sign(
        "lock",
        (Shape.Box(new Rect(24, 16, 52, 42), 10) - Shape.Circle(50, 38, 6)) - Shape.Line(5, new(50, 38), new(50, 27))
            | (Shape.Box(new Rect(32, 36, 36, 50), 18).Rim(9) & Above(56)));

    /// <summary>
    /// The order counts: first a hole of radius 17 is cut, then the pupil of radius 9 is put into
    /// it, which leaves a gap 8 wide around the pupil. Joined before the cut, the pupil would
    /// vanish with the hole.
    /// </summary>
    public static readonly Sprite Eye = Sign(
        "eye",
        (Shape.Curve(new(12, 50), new(30, 68), new(50, 74), new(70, 68), new(88, 50), new(70, 32), new(50, 26), new(30, 32)) - Shape.Circle(50, 50, 17)) | Shape.Circle(50, 50, 9));

    /// <summary>
    /// The box fills the hollows between the circles and gives the cloud a flat underside: it
    /// begins at y 27, where the left circle ends too, 44 - 17.
    /// </summary>
    public static readonly Sprite Cloud = Sign("cloud", Shape.Circle(33, 44, 17) | Shape.Circle(53, 56, 22) | Shape.Circle(72, 43, 15) | Shape.Box(new Rect(30, 27, 45, 20), 8));

    /// <summary>
    /// Both hands are one line with its bend near the middle. The long one points straight up, the
    /// short one goes 14 right and 8 down, about 120 degrees from the top: four o'clock.
    /// </summary>
    public static readonly Sprite Clock = Sign("clock", Shape.Circle(50, 50, 38).Rim(9) | Shape.Line(8, new(50, 70), new(50, 49), new(64, 41)));

    public static readonly Sprite Globe = Sign(
        "globe",
        Shape.Circle(50, 50, 38).Rim(7) | Shape.Line(6, new(14, 50), new(86, 50)) | Shape.Line(6, new(50, 14), new(50, 86))
            | Shape.Curve(new(50, 88), new(68, 70), new(73, 50), new(68, 30), new(50, 12), new(32, 30), new(27, 50), new(32, 70)).Rim(6));

    public static readonly Sprite Stick = Sign("stick", Shape.Circle(50, 50, 40).Rim(7) | Shape.Circle(50, 50, 19));

    public static readonly Sprite Monitor = Sign(
        "monitor",
        Shape.Box(new Rect(12, 30, 76, 52), 9).Rim(8) | Shape.Line(8, new(50, 32), new(50, 18)) | Shape.Line(8, new(32, 16), new(68, 16)));

    /// <summary>An edge with steps and one without.</summary>
    public static readonly Sprite Edge = Sign("edge", Shape.Line(9, new(16, 22), new(16, 42), new(36, 42), new(36, 62), new(56, 62), new(56, 82)) | Shape.Line(9, new(44, 18), new(84, 78)));

    /// <summary>
    /// The pole begins at x 83, 3 units after the case ends at 10 + 70 = 80, so the two remain
    /// apart. The charge fills only the left part of the case.
    /// </summary>
    public static readonly Sprite Battery = Sign("battery", Shape.Box(new Rect(10, 30, 70, 40), 9).Rim(8) | Shape.Box(new Rect(83, 42, 8, 16), 3) | Shape.Box(new Rect(24, 43, 24, 14), 3));

    // Things

    public static readonly Sprite Heart = Thing("heart", HeartShape(), Color.Hex(0xFF8E8E), Color.Hex(0xF23A52), Shine(34, 64, 7));

    public static readonly Sprite Star = Thing("star", StarShape(5, 40, 19).Grown(5), Color.Hex(0xFFE98A), Color.Hex(0xFFAE1F), Shine(42, 66, 5));

    public static readonly Sprite Coin = AddCoin("coin", ScallopShape());

    /// <summary>
    /// Details are drawn in the order given: the pupil has to follow the white of the eye, or it
    /// would be covered. It sits 1.5 further right than the white, so the fish looks ahead.
    /// </summary>
    public static readonly Sprite Fish = Thing(
        "fish",
        FishShape(),
        Color.Hex(0xFFB36B),
        Color.Hex(0xF2603E),
        new SpriteLayer(Shape.Line(4.5f, new(61, 63), new(57, 50), new(61, 37)), Color.Hex(0xFFE0C2, 0.8f)),
        new SpriteLayer(Shape.Circle(73, 55, 6), Color.White),
        new SpriteLayer(Shape.Circle(74.5f, 55, 3.2f), Theme.Ink));

    public static readonly Sprite Child = Thing(
        "child",
        SmallFish(0.76f, 12, 12),
        Color.Hex(0xFFD27A),
        Color.Hex(0xF58A3C),
        new SpriteLayer(Shape.Circle(66, 55, 8.5f), Color.White),
        new SpriteLayer(Shape.Circle(68, 55, 5), Theme.Ink));

    /// <summary>Two fish, one of them small.</summary>
    public static readonly Sprite Family = Thing(
        "family",
        SmallFish(0.82f, 17, 25) | SmallFish(0.5f, 4, 2),
        Color.Hex(0xFFB36B),
        Color.Hex(0xF2603E),
        new SpriteLayer(Shape.Circle(76, 70, 5.5f) | Shape.Circle(40, 30, 4.5f), Color.White),
        new SpriteLayer(Shape.Circle(77.5f, 70, 3) | Shape.Circle(41, 30, 2.5f), Theme.Ink));

    /// <summary>
    /// The bone is in here twice. The outline needs it so that the dark rim goes around it as well;
    /// the first detail then paints it pale, slightly thinner, with ends of radius 6.5 over 8,
    /// which leaves a narrow edge in the colour of the meat. Move both together.
    /// </summary>
    public static readonly Sprite Meat = Thing(
        "meat",
        Shape.Curve(new(30, 52), new(38, 72), new(60, 80), new(80, 68), new(84, 48), new(70, 32), new(48, 30)) | Shape.Line(12, new(40, 42), new(20, 24)) | Shape.Circle(14, 27, 8) | Shape.Circle(23, 17, 8),
        Color.Hex(0xFF9C84),
        Color.Hex(0xC93F43),
        new SpriteLayer(Shape.Line(11, new(36, 39), new(20, 24)) | Shape.Circle(14, 27, 6.5f) | Shape.Circle(23, 17, 6.5f), Theme.Foam, Theme.Mist),
        new SpriteLayer(Shape.Line(6, new(50, 66), new(62, 69), new(72, 62)), Color.Hex(0xFFD3C4, 0.85f)));

    public static readonly Sprite Leaf = Thing(
        "leaf",
        Shape.Curve(new(20, 20), new(22, 52), new(46, 78), new(82, 82), new(80, 50), new(54, 24)),
        Color.Hex(0xB8F27C),
        Color.Hex(0x3FA648),
        new SpriteLayer(Shape.Line(5, new(18, 18), new(44, 46), new(66, 67)) | Shape.Line(4, new(43, 45), new(42, 62)) | Shape.Line(4, new(45, 47), new(62, 46)), Color.Hex(0x1F7436, 0.8f)));

    /// <summary>Drifting greens.</summary>
    public static readonly Sprite Phytoplankton = Thing(
        "phytoplankton",
        Shape.Circle(38, 60, 19) | Shape.Circle(66, 48, 15) | Shape.Circle(42, 28, 12) | Shape.Circle(70, 76, 8),
        Color.Hex(0xC9F77F),
        Color.Hex(0x4FB64B),
        new SpriteLayer(Shape.Circle(38, 60, 8) | Shape.Circle(66, 48, 6) | Shape.Circle(42, 28, 5), Color.Hex(0x237A3B, 0.75f)),
        Shine(31, 68, 4));

    /// <summary>A tiny shrimp.</summary>
    public static readonly Sprite Zooplankton = Thing(
        "zooplankton",
        Shape.Line(17, new(70, 62), new(54, 70), new(37, 62), new(30, 46), new(34, 31)) | Shape.Line(6, new(70, 66), new(86, 80)) | Shape.Line(6, new(74, 62), new(91, 68))
            | Shape.Line(6, new(50, 62), new(56, 46)) | Shape.Line(6, new(42, 56), new(50, 40)) | Shape.Line(9, new(34, 30), new(46, 20)) | Shape.Line(9, new(33, 30), new(27, 17)),
        Color.Hex(0xFFC0D9),
        Color.Hex(0xE0568F),
        new SpriteLayer(Shape.Circle(69, 66, 3.6f), Theme.Ink));

    public static readonly Sprite Shell = Thing("shell", ScallopBody(), Color.Hex(0xFFD6E8), Color.Hex(0xE07BB0), new SpriteLayer(ScallopRibs(), Color.Hex(0xA94480, 0.6f)));

    /// <summary>
    /// The dark mouth comes before the teeth, which would otherwise be hidden behind it.
    /// </summary>
    public static readonly Sprite Teeth = Thing(
        "teeth",
        Shape.Curve(new(12, 58), new(24, 78), new(50, 86), new(76, 78), new(88, 58), new(80, 34), new(50, 20), new(20, 34)),
        Color.Hex(0xFF8A78),
        Color.Hex(0xC32B3D),
        new SpriteLayer(Shape.Curve(new(21, 56), new(32, 70), new(50, 75), new(68, 70), new(79, 56), new(70, 40), new(50, 31), new(30, 40)), Color.Hex(0x5A0F24)),
        new SpriteLayer(ToothRow(), Theme.Foam, Theme.Mist));

    /// <summary>
    /// Eyes, nose and the gaps between the teeth are painted onto the bone. Holes cut into the
    /// shape would let the water show through.
    /// </summary>
    public static readonly Sprite Skull = Thing(
        "skull",
        Shape.Circle(50, 57, 33) | Shape.Box(new Rect(33, 14, 34, 30), 8),
        Theme.Foam,
        Theme.Mist,
        new SpriteLayer(Shape.Circle(37, 54, 9) | Shape.Circle(63, 54, 9) | Shape.Polygon(new(50, 44), new(46, 36), new(54, 36)).Grown(1.5f) | Shape.Line(3.5f, new(44, 15), new(44, 25)) | Shape.Line(3.5f, new(56, 15), new(56, 25)), Theme.Ink));

    public static readonly Sprite Egg = Thing("egg", Shape.Curve(new(50, 88), new(74, 64), new(78, 38), new(50, 14), new(22, 38), new(26, 64)), Color.Hex(0xFFF3D8), Color.Hex(0xF3C98B), new SpriteLayer(Shape.Circle(38, 40, 6) | Shape.Circle(60, 56, 7) | Shape.Circle(58, 30, 4), Color.Hex(0xD98A4E, 0.7f)), Shine(38, 66, 5));

    /// <summary>
    /// The handles are whole rings, centred near the sides of the cup; their inner halves disappear
    /// in it because everything is joined into one shape with one rim.
    /// </summary>
    public static readonly Sprite Trophy = Thing(
        "trophy",
        Shape.Curve(new(26, 84), new(74, 84), new(70, 54), new(50, 40), new(30, 54)) | (Shape.Circle(26, 69, 16).Rim(7)) | (Shape.Circle(74, 69, 16).Rim(7)) | Shape.Line(10, new(50, 44), new(50, 24)) | Shape.Box(new Rect(30, 12, 40, 13), 6),
        Color.Hex(0xFFE58A),
        Color.Hex(0xF3A01E),
        Shine(40, 72, 5));

    /// <summary>
    /// The upright ribbon runs from y 14 to 68, exactly from the bottom of the box to the top of
    /// its lid, 50 + 18. The loops are in the shape as full circles, for the rim, and again as
    /// rings in the colour of the ribbon.
    /// </summary>
    public static readonly Sprite Gift = Thing(
        "gift",
        Shape.Box(new Rect(18, 14, 64, 42), 8) | Shape.Box(new Rect(13, 50, 74, 18), 7) | Shape.Circle(38, 76, 12) | Shape.Circle(62, 76, 12),
        Color.Hex(0x7FD8FF),
        Color.Hex(0x2C86D6),
        new SpriteLayer(Shape.Box(new Rect(44, 14, 12, 54)) | (Shape.Circle(38, 76, 12).Rim(6)) | (Shape.Circle(62, 76, 12).Rim(6)), Color.Hex(0xFFE27A), Color.Hex(0xFFB52E)));

    /// <summary>
    /// From the largest to the smallest: iris, pupil, light. The light is last because it lies
    /// across the edge of the pupil, 10.6 from the middle where the pupil has a radius of 10.
    /// </summary>
    public static readonly Sprite Eyeball = Thing(
        "eyeball",
        Shape.Curve(new(8, 50), new(27, 70), new(50, 77), new(73, 70), new(92, 50), new(73, 30), new(50, 23), new(27, 30)),
        Theme.Foam,
        Theme.Mist,
        new SpriteLayer(Shape.Circle(50, 50, 20), Color.Hex(0x57E0C8), Color.Hex(0x1479A8)),
        new SpriteLayer(Shape.Circle(50, 50, 10), Theme.Ink),
        Shine(43, 58, 5));

    /// <summary>Somebody waits in the dark.</summary>
    public static readonly Sprite Lurker = Thing(
        "lurker",
        Shape.Circle(50, 50, 40),
        Color.Hex(0x3E3A78),
        Color.Hex(0x171238),
        new SpriteLayer(Shape.Curve(new(20, 60), new(33, 57), new(45, 46), new(34, 41), new(23, 47)) | Shape.Curve(new(80, 60), new(67, 57), new(55, 46), new(66, 41), new(77, 47)), Color.Hex(0xFFF08A), Color.Hex(0xFFB52E)),
        new SpriteLayer(Shape.Line(5, new(34, 54), new(35, 44)) | Shape.Line(5, new(66, 54), new(65, 44)), Theme.Ink));

    public static readonly Sprite Shadow = Thing("shadow", FishShape(), Color.Hex(0x5B6FA8), Color.Hex(0x1C2450), new SpriteLayer(Shape.Circle(73, 55, 4), Color.Hex(0xBFE6FF)));

    public static readonly Sprite Fin = Thing(
        "fin",
        Shape.Curve(new(12, 20), new(30, 62), new(62, 86), new(86, 84), new(72, 56), new(76, 20), new(44, 14)),
        Color.Hex(0x7FE3FF),
        Color.Hex(0x2578D0),
        new SpriteLayer(Shape.Line(4.5f, new(29, 26), new(45, 57), new(69, 77)) | Shape.Line(4.5f, new(45, 25), new(55, 48), new(66, 62)) | Shape.Line(4.5f, new(60, 26), new(64, 42)), Color.Hex(0x144C93, 0.7f)));

    /// <summary>
    /// Mirrored at y 50, rays included: to a point at y 70 belongs one at y 30. Change them in
    /// pairs.
    /// </summary>
    public static readonly Sprite Tail = Thing(
        "tail",
        Shape.Curve(new(90, 58), new(70, 58), new(50, 70), new(30, 90), new(14, 88), new(20, 67), new(32, 50), new(20, 33), new(14, 12), new(30, 10), new(50, 30), new(70, 42), new(90, 42)),
        Color.Hex(0xFFD36B),
        Color.Hex(0xF27B2C),
        new SpriteLayer(Shape.Line(4, new(80, 50), new(52, 50)) | Shape.Line(4, new(64, 55), new(46, 66), new(27, 82)) | Shape.Line(4, new(64, 45), new(46, 34), new(27, 18)), Color.Hex(0xA8420F, 0.7f)));

    public static readonly Sprite Anchor = Thing(
        "anchor",
        Shape.Circle(50, 79, 11).Rim(8) | Shape.Line(12, new(50, 68), new(50, 18)) | Shape.Line(10, new(33, 58), new(67, 58)) | Shape.Line(12, new(17, 42), new(26, 24), new(50, 14), new(74, 24), new(83, 42)),
        Color.Hex(0x9BD8FF),
        Color.Hex(0x2F6FB8));

    /// <summary>
    /// The light sits low, where the drop is wide; higher up it would come too close to the edge.
    /// </summary>
    public static readonly Sprite Blood = Thing(
        "blood",
        Shape.Curve(new(50, 90), new(66, 62), new(78, 38), new(69, 19), new(50, 12), new(31, 19), new(22, 38), new(34, 62)),
        Color.Hex(0xFF6B6B),
        Color.Hex(0xA80F2E),
        Shine(38, 36, 6));

    /// <summary>It grows its arms again.</summary>
    public static readonly Sprite Starfish = Thing(
        "starfish",
        StarShape(5, 38, 15).Grown(8),
        Color.Hex(0xFF9CC2),
        Color.Hex(0xE0457B),
        new SpriteLayer(Shape.Circle(50, 50, 5) | Shape.Circle(50, 68, 3.5f) | Shape.Circle(67, 55, 3.5f) | Shape.Circle(60, 35, 3.5f) | Shape.Circle(40, 35, 3.5f) | Shape.Circle(33, 55, 3.5f), Color.Hex(0xFFE3EE)));

    /// <summary>Its finger points up and to the left.</summary>
    public static readonly Sprite Hand = Thing(
        "hand",
        (Shape.Line(17, new(40, 86), new(40, 46)) | Shape.Box(new Rect(32, 14, 46, 40), 15) | Shape.Line(15, new(55, 58), new(55, 44)) | Shape.Line(14, new(69, 54), new(69, 42))
            | Shape.Line(14, new(20, 44), new(36, 26))).Turned(14, middle),
        Theme.Foam,
        Theme.Mist);

    /// <param name="name">Of the sprite.</param>
    /// <param name="stamp">What is on it, within 30 from the middle.</param>
    internal static Sprite AddCoin(string name, Shape stamp) => Thing(
        name,
        Shape.Circle(50, 50, 40),
        Color.Hex(0xFFE27A),
        Color.Hex(0xF59A1B),
        new SpriteLayer(Shape.Circle(50, 50, 31).Rim(4), Color.Hex(0xC96F0E, 0.75f)),
        new SpriteLayer(stamp, Color.Hex(0xC96F0E, 0.9f)),
        Shine(32, 70, 5));

    /// <summary>
    /// One white layer is all there is, so whatever should be seen inside a sign has to be cut out
    /// of its shape.
    /// </summary>
    internal static Sprite Sign(string name, Shape shape) => new(name, new Vector2(100), new SpriteLayer(shape, Color.White));

    /// <summary>
    /// Later layers cover earlier ones: first the shape grown by 5 as the dark rim, then the shape
    /// itself, then the details. Only the shape gets a rim, so a part that sticks out belongs in it
    /// and not just in the details. Leave at least 5 units free at the edges of the square, or the
    /// rim has no room.
    /// </summary>
    internal static Sprite Thing(string name, Shape shape, Color top, Color bottom, params SpriteLayer[] details) => new(
        name,
        new Vector2(100),
        [new SpriteLayer(shape.Grown(5), Theme.Ink.WithAlpha(0.85f)), new SpriteLayer(shape, top, bottom), .. details]);

    /// <summary>
    /// Goes last among the details, or another layer could cover it.
    /// </summary>
    internal static SpriteLayer Shine(float x, float y, float size) => new(Shape.Circle(x, y, size), Color.White.WithAlpha(0.75f));

    /// <summary>
    /// Negative on the inner side, as distances are here: RightOf(60) gives -10 at x 70 and 10 at x
    /// 50. It has no other edge and serves only to cut something else.
    /// </summary>
    private static Shape RightOf(float x) => Shape.From(point => x - point.X);

    private static Shape Above(float y) => Shape.From(point => y - point.Y);

    private static Shape Gear()
    {
        Shape gear = Shape.Circle(50, 50, 27);
        // Stands on top, from y 70 to 87, while the disc reaches y 77: the overlap of 7 keeps the
        // tooth attached. It is centred on x 50, so all eight copies, 45 degrees apart, point
        // straight outwards.
        var tooth = Shape.Box(new Rect(42.5f, 70, 15, 17), 4);
        for (int i = 0; i < 8; i++)
        {
            gear |= tooth.Turned(i * 45, middle);
        }
        return gear - Shape.Circle(50, 50, 12);
    }

    private static Shape HeartShape() => Shape.Curve(
        new(50, 70), new(60, 82), new(76, 82), new(87, 67), new(82, 48), new(67, 30), new(50, 15), new(33, 30), new(18, 48), new(13, 67), new(24, 82), new(40, 82));

    /// <summary>
    /// Outer and inner corners take turns, beginning with a tip at the top. With 5 points the step
    /// is 36 degrees: for radii 40 and 19, corner 0 is at 50, 90 and corner 1 at about 61.2, 65.4.
    /// </summary>
    private static Shape StarShape(int points, float outer, float inner)
    {
        var corners = new Vector2[points * 2];
        for (int i = 0; i < corners.Length; i++)
        {
            // Sine goes to x and cosine to y, so the angle counts clockwise from the top and not
            // from the right.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / points);
            corners[i] = middle + (new Vector2(sin, cos) * (i % 2 == 0 ? outer : inner));
        }
        return Shape.Polygon(corners);
    }

    private static Shape FishShape() =>
        Shape.Curve(new(90, 51), new(78, 66), new(58, 73), new(38, 64), new(26, 50), new(38, 36), new(58, 28), new(78, 36))
            | Shape.Curve(new(30, 50), new(10, 74), new(14, 50), new(10, 26))
            | Shape.Curve(new(42, 62), new(50, 83), new(66, 68));

    /// <summary>
    /// A point p of the large fish lands at p * size + (x, y). Eyes are not part of the shape and
    /// have to be placed to match: that of Fish at 73, 55 comes to about 77, 70 for 0.82, 17, 25,
    /// and to about 40, 30 for 0.5, 4, 2, which is where Family draws them.
    /// </summary>
    private static Shape SmallFish(float size, float x, float y)
    {
        var fish = FishShape();
        // The point is taken back into the large fish, and the distance found there is scaled
        // again. Without the last factor distances would be too long for a small fish, and its rim
        // would come out thinner than 5.
        return Shape.From(point => fish.Distance((point - new Vector2(x, y)) / size) * size);
    }

    private static Shape ScallopBody() => Shape.Curve(new(50, 18), new(78, 42), new(84, 64), new(70, 80), new(50, 85), new(30, 80), new(16, 64), new(22, 42)) | Shape.Box(new Rect(34, 12, 32, 14), 6);

    private static Shape ScallopRibs() =>
        Shape.Line(4, new(50, 24), new(50, 76)) | Shape.Line(4, new(46, 24), new(31, 71)) | Shape.Line(4, new(54, 24), new(69, 71));

    /// <summary>
    /// A simpler shell than the one above, of lines only, for the coin. Its ends stay within about
    /// 20 of the middle, well inside the ring of the coin.
    /// </summary>
    private static Shape ScallopShape() =>
        Shape.Line(5, new(50, 34), new(50, 67)) | Shape.Line(5, new(47, 34), new(36, 63)) | Shape.Line(5, new(53, 34), new(64, 63)) | Shape.Line(7, new(42, 33), new(58, 33));

    /// <summary>
    /// Three teeth from above and two from below, whose tips at x 43 and 57 stand in the gaps
    /// between those at 36, 50 and 64. Tips at y 54 and 49, each grown by 1.5, leave about 2 units
    /// between the rows.
    /// </summary>
    private static Shape ToothRow()
    {
        Shape teeth = Shape.Polygon(new(29, 66), new(41, 71), new(36, 54)).Grown(1.5f);
        teeth |= Shape.Polygon(new(43, 73), new(57, 73), new(50, 55)).Grown(1.5f);
        teeth |= Shape.Polygon(new(59, 71), new(71, 66), new(64, 54)).Grown(1.5f);
        teeth |= Shape.Polygon(new(36, 37), new(48, 33), new(43, 49)).Grown(1.5f);
        teeth |= Shape.Polygon(new(52, 33), new(64, 37), new(57, 49)).Grown(1.5f);
        return teeth;
    }
}
