/*
 * Builds one Species record for each creature as a static field, filled once when the class is
 * first used. The private methods below are brushes: as a Mark, each takes a point on the skin and
 * the colour lying there, and returns the colour that replaces it. Marks are laid on in the order
 * of their array, so a brush that ignores the colour under it must stand before those meant to be
 * seen on top. The field initialisers lean on methods and constants only, so the order of the
 * fields does not matter. Each Body lists its sections from front to back, by rising place.
 */
namespace Shoalkin.Content;

/// <summary>
/// The creatures that the player meets, from harmless to deadly. Forty metres away their outlines must tell which is
/// which: discs and shells are peaceful, wings and long jaws a warning, and what is long, dark and pale below kills.
/// </summary>
[OutlivesWorld]
public static class WildKinds
{
    /// <summary>A striped disc with a pennant.</summary>
    public static readonly Species Bannerfish = new("Bannerfish", Gait.Fish)
    {
        Length = 1.35f,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.5f, 1.8f, -1.6f, 1.6f),
            new(6, 6, -5, 5),
            new(14, 17, -14, 11),
            new(26, 30, -25, 16),
            new(42, 36, -32, 17.5f),
            new(60, 32, -30, 14),
            new(76, 20, -19, 8.4f),
            new(90, 9, -8.6f, 3.2f),
            new(97, 7.4f, -7, 1.3f),
            new(100, 4, -3.6f, 0),
        ],
        Mouth = new(4.5f, 0.42f, 0.4f),
        Eyes = new(15, 0.38f, 5.2f) { Iris = Color.Hex(0xFFC24A), IrisEdge = Color.Hex(0xC06A14), Pupil = 0.56f, Lid = 66, Scowl = -8 },
        Back = Color.Hex(0xF0DEA0),
        Side = Color.Hex(0xF2EEDC),
        Belly = Color.Hex(0xD4DCDC),
        Scales = 0.9f,
        Gloss = 0.06f,
        Fins =
        [
            new(FinPlace.Back, 38, 89, 8, 14, 17, 18, 17, 12) { FirstLean = 34, LastLean = 64, Root = Color.Hex(0xFFB820), Edge = Color.Hex(0xFFA80C) },
            // Its pennant.
            new(FinPlace.Back, 28, 33, 96, 92, 85, 74) { FirstLean = 25, LastLean = 28, Curl = 62, Sheer = 0.36f, Root = Color.Hex(0xFFFBEF), Edge = Color.Hex(0xFFF3D0) },
            new(FinPlace.Belly, 58, 89, 18, 25, 21, 12) { FirstLean = 30, LastLean = 66, Sheer = 0.35f, Root = Color.Hex(0x17151D), Edge = Color.Hex(0x17151D), Marks = [Yellow(0.66f)] },
            new(FinPlace.Tail, 95, 95, 22, 23, 21, 20, 21, 23, 22) { FirstLean = 36, LastLean = -36, Root = Color.Hex(0xFFC21A), Edge = Color.Hex(0xFFB410) },
            new(FinPlace.Fans, 32, 33, 15, 20, 20, 16, 9) { Around = (0.56f, 0.64f), FirstLean = 16, LastLean = -66, Root = Color.Hex(0xF08A10), Edge = Color.Hex(0xFFB81E) },
            new(FinPlace.Wings, 32, 37, 24, 17, 9) { Around = (0.94f, 0.97f), Droop = 80, FirstLean = 48, LastLean = 68, Root = Color.Hex(0x17151D), Edge = Color.Hex(0x17151D), Sheer = 0.2f },
        ],
        Marks =
        [
            Marks.Rear(Color.Hex(0xFFD21F), 74, 1, -10),
            Band(24, 13, 8),
            Band(58, 15, -30),
            Marks.Patch(Color.Hex(0x17151D), 9, 0.86f, 6, 0.3f, 0.2f),
        ],
    };

    /// <summary>Rows along in its house and wants no trouble.</summary>
    public static readonly Species Turtle = new("Turtle", Gait.Turtle)
    {
        Length = 2.1f,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.5f, 3.4f, -3.4f, 3.4f),
            new(3.5f, 7.2f, -5.4f, 6.4f),
            new(9, 11, -6.6f, 8.6f),
            new(15, 10.6f, -6.4f, 8.4f),
            new(20, 6.4f, -5.6f, 6.4f),
            new(25, 5, -5.2f, 7.4f),
            new(31, 4.6f, -5.4f, 12),
            new(50, 5, -6, 12),
            new(80, 4, -5, 8),
            new(94, 0.6f, -2.6f, 2),
            new(100, -1, -1.4f, 0),
        ],
        Shell = new(20, 99, 25.5f, 23, -7.6f),
        Mouth = new(7.5f, 0.3f, 0.42f) { Smile = 0.6f, Inside = Color.Hex(0xB56A62) },
        Eyes = new(9, 0.36f, 4) { Iris = Color.Hex(0xC88A3C), IrisEdge = Color.Hex(0x8A5422), Pupil = 0.6f, Lid = 56, Scowl = -8, Ahead = 24 },
        Back = Color.Hex(0x5C8F56),
        Side = Color.Hex(0x86B56C),
        Belly = Color.Hex(0xF0E8B8),
        Scales = 0,
        SkinDetail = 1,
        Gloss = 0.16f,
        // Shoulders, out of which the arms grow.
        Swellings = [new(28, 0.5f, 8, 0.24f, 3)],
        Fins =
        [
            new(FinPlace.Wings, 28, 30, 11, 11, 13, 17, 17, 13, 9) { Reach = 56, Around = (0.5f, 0.54f), Droop = 44, FirstLean = 0, LastLean = 66, Thickness = 4.6f, Sheer = 0, Root = Color.Hex(0x79AA62), Edge = Color.Hex(0x4F8450), Below = Color.Hex(0xCFCB9C), Marks = [Scales] },
            new(FinPlace.Wings, 83, 85, 7, 9, 11, 10) { Reach = 22, Around = (0.5f, 0.54f), Droop = 34, FirstLean = 40, LastLean = 76, Thickness = 3, Sheer = 0, Root = Color.Hex(0x79AA62), Edge = Color.Hex(0x4F8450), Below = Color.Hex(0xCFCB9C), Marks = [Scales] },
        ],
        Marks = [Plates(3.6f), Marks.Below(Color.Hex(0xF0E8B8), 0.26f, 0.08f), Marks.Wrinkles(Color.Hex(0x4A7A48), 18, 30, 1.7f)],
        ShellMarks = [Scutes, Plastron],
    };

    /// <summary>A dark sail that flies over the sand, with a thorn on its whip.</summary>
    public static readonly Species Stingray = new("Stingray", Gait.Ray)
    {
        Length = 2.7f,
        Thinness = 0.9f,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.6f, 1.4f, -1.2f, 3),
            new(3.5f, 3.6f, -2.4f, 5.8f),
            new(8.5f, 6.2f, -3.4f, 7.2f),
            new(13, 7.4f, -3.8f, 8.6f),
            new(17, 7.4f, -3.8f, 14),
            new(23, 7, -3.4f, 23.5f),
            new(30, 6.2f, -3, 30.5f),
            new(36, 5.2f, -2.6f, 33.5f),
            new(40, 4.4f, -2.2f, 24),
            new(46, 3.4f, -1.9f, 10),
            new(53, 2.2f, -1.5f, 3),
            new(62, 1.3f, -1.1f, 1.3f),
            new(82, 0.7f, -0.6f, 0.7f),
            new(100, 0, 0, 0),
        ],
        // A back that rises to the middle, and brows.
        Swellings = [new(27, 0, 18, 0.22f, 3), new(8, 0.2f, 5, 0.12f, 1)],
        Mouth = new(6.5f, 0.3f, 0.42f) { Smile = 0.5f, Inside = Color.Hex(0x8A4A5A) },
        Eyes = new(8.6f, 0.3f, 2.3f) { Bulge = 0.35f, Iris = Color.Hex(0xFFD23A), IrisEdge = Color.Hex(0xB5560E), Pupil = 0.56f, Lid = 44, Scowl = 10, Ahead = 28 },
        Back = Color.Hex(0x3E2A5E),
        Side = Color.Hex(0x5B3A7E),
        Belly = Color.Hex(0xE9DDE8),
        Scales = 0,
        Gloss = 0.05f,
        Fins = [],
        Spikes = [new(63, 66, 0, 1, 8, Color.Hex(0xFFF0CF)) { Lean = 72 }],
        Marks =
        [
            BackOfRay,
            Marks.Patch(Color.Hex(0x1E1430), 12.6f, 0.72f, 1, 0.07f, 0.4f),
        ],
    };

    /// <summary>Guards its piece of reef, and has a beak for corals.</summary>
    public static readonly Species Triggerfish = new("Triggerfish", Gait.Fish)
    {
        Length = 1.9f,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.5f, 2.2f, -2, 2),
            new(5, 6, -6, 4),
            new(14, 13, -12.5f, 6.6f),
            new(27, 21, -20, 8.6f),
            new(42, 25, -25, 9.2f),
            new(58, 22, -22, 8),
            new(72, 14.5f, -14, 5.6f),
            new(86, 7, -6.8f, 3.4f),
            new(96, 6, -5.8f, 2),
            new(100, 4, -3.8f, 0),
        ],
        Mouth = new(5, 0.46f, 0.42f) { Teeth = 3, ToothLength = 1 },
        Eyes = new(25, 0.21f, 3.7f) { Iris = Color.Hex(0xFFB52E), IrisEdge = Color.Hex(0x8A3A08), Pupil = 0.5f, Lid = 34, Scowl = 16 },
        Back = Color.Hex(0x14324E),
        Side = Color.Hex(0x1F7F8C),
        Belly = Color.Hex(0xF08A2C),
        Scales = 0.9f,
        Gloss = 0.06f,
        Fins = In(0x1C4C6E, 0xFFC23A,
            new(FinPlace.Back, 29, 43, 13, 10, 4) { FirstLean = 52, LastLean = 74, Spines = (3, 0.2f), Thickness = 1, Sheer = 0 },
            new(FinPlace.Back, 56, 86, 8, 21, 16, 10, 5) { FirstLean = 32, LastLean = 62 },
            new(FinPlace.Belly, 58, 86, 8, 20, 16, 10, 5) { FirstLean = 32, LastLean = 62 },
            new(FinPlace.Tail, 95, 95, 25, 19, 17, 17, 19, 25) { FirstLean = 34, LastLean = -34 },
            new(FinPlace.Fans, 33, 34, 11, 13, 11, 7) { Around = (0.5f, 0.58f), FirstLean = 16, LastLean = -58 }),
        Marks =
        [
            Marks.Net(Color.Hex(0x0E2438), 7, 0.5f),
            Marks.Below(Color.Hex(0xE0701E), 0.34f, 0.05f, 0.03f),
            Marks.Below(Color.Hex(0xFFBE5A), 0.16f, 0.16f),
            Marks.Front(Color.Hex(0xFFC23A), 6, 1.5f),
            Marks.Front(Color.Hex(0xD8761E), 2.4f, 1.4f),
            Marks.Bars(Color.Hex(0xFFC23A), 1.6f, 0.3f, -12, 13, 17),
            Marks.Rear(Color.Hex(0xFFC23A), 88, 1.5f),
        ],
    };

    /// <summary>A mouth from the depths that carries its own lamp. Slow, but nobody wants to be near it.</summary>
    public static readonly Species Anglerfish = new("Anglerfish", Gait.Fish)
    {
        Length = 2,
        IsBall = true,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.5f, 7, -9, 10, 26),
            new(4, 12, -15, 15, 26),
            new(12, 18, -21, 18.4f, 22),
            new(24, 23.4f, -25, 19, 12),
            new(36, 24, -24, 17.4f),
            new(50, 19, -18.6f, 12.6f),
            new(66, 11.4f, -11.4f, 7.4f),
            new(84, 6.4f, -6.4f, 4),
            new(96, 5.4f, -5.4f, 2),
            new(100, 3.4f, -3.4f, 0),
        ],
        // Brows, a hollow before them, cheeks and a chin.
        Swellings = [new(15, 0.17f, 8, 0.12f, 4), new(8, 0.1f, 7.5f, 0.3f, -2.4f), new(22, 0.52f, 9, 0.14f, 2.6f), new(9, 0.8f, 8.5f, 0.3f, 2.4f)],
        Mouth = new(17, 0.52f, 0.36f) { Teeth = 8, ToothLength = 5.4f, Overbite = 0.3f, Gape = 16, Inside = Color.Hex(0x5E1E3C) },
        Eyes = new(14, 0.26f, 4) { Iris = Color.Hex(0x9CFFE0), IrisEdge = Color.Hex(0x1E8C84), Pupil = 0.36f, Lid = 30, LowerLid = 46, Scowl = 22, Ahead = 34 },
        Back = Color.Hex(0x33264E),
        Side = Color.Hex(0x5C4078),
        Belly = Color.Hex(0xB48CAC),
        Scales = 0,
        Gloss = 0.05f,
        Fins = In(0x3B2A52, 0x7FE8E0,
            new(FinPlace.Back, 17, 18.6f, 34, 34) { FirstLean = -22, LastLean = -22, Curl = -66, Thickness = 1.6f, Sheer = 0, Bulb = 1.7f, Marks = [Marks.Hem(Marks.Glowing(0xF0FFFC), 0.9f)] },
            new(FinPlace.Back, 62, 86, 9, 14, 12, 7) { FirstLean = 36, LastLean = 62, Spines = (5, 0.25f) },
            new(FinPlace.Belly, 68, 86, 8, 11, 7) { FirstLean = 36, LastLean = 62, Spines = (4, 0.25f) },
            new(FinPlace.Tail, 95, 95, 22, 25, 24, 24, 25, 22) { FirstLean = 38, LastLean = -38, Spines = (6, 0.2f) },
            new(FinPlace.Fans, 42, 44, 13, 15, 13, 9) { Around = (0.56f, 0.66f), FirstLean = 16, LastLean = -56, Spines = (5, 0.2f) }),
        Spikes = [new(24, 58, 0, 6, 9, Color.Hex(0x9A7CC8)) { Lean = 50 }, new(22, 48, 0.2f, 4, 5, Color.Hex(0x9A7CC8)) { Lean = 55 }],
        Marks =
        [
            Marks.Blotches(Color.Hex(0x281B40), 11, 0.4f, 0.3f, softness: 0.5f),
            Marks.Spots(Color.Hex(0x33224F), 3.4f, 0.24f, 0.3f),
            Marks.Spots(Color.Hex(0x8A68A0), 2.4f, 0.2f, 0.3f),
            Marks.Spots(Color.Hex(0x8A6290), 2.8f, 0.22f, 0, 0.4f),
            // What its lamp shines on.
            Marks.Patch(Marks.Glowing(0x5E78BC, 0.2f), 6, 0.95f, 11, 0.4f, 0.9f),
            Marks.Spots(Marks.Glowing(0x58F0E0, 0.8f), 7, 0.16f, 0.5f),
        ],
    };

    /// <summary>A silver dart, mostly jaws.</summary>
    public static readonly Species Barracuda = new("Barracuda", Gait.Fish)
    {
        Length = 2.5f,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.4f, 0.9f, -1.4f, 1.2f),
            new(6, 2.6f, -3.2f, 2.6f),
            new(14, 4.8f, -4.6f, 4.2f),
            new(24, 6.8f, -5.8f, 5.4f),
            new(40, 7.4f, -6.8f, 6),
            new(58, 6.8f, -6.4f, 5.6f),
            new(76, 5, -4.7f, 4.2f),
            new(90, 3.5f, -3.3f, 2.4f),
            new(97, 3, -2.8f, 1.4f),
            new(100, 1.7f, -1.5f, 0),
        ],
        Mouth = new(13, 0.52f, 0.38f) { Teeth = 9, ToothLength = 1.7f, Overbite = 0.5f, Gape = 9 },
        Eyes = new(16, 0.36f, 2.3f) { Iris = Color.Hex(0xFFE14A), IrisEdge = Color.Hex(0xD07A10), Pupil = 0.4f, Lid = 30, Scowl = 18, Ahead = 22 },
        Back = Color.Hex(0x2F4A63),
        Side = Color.Hex(0xA9C2D0),
        Belly = Color.Hex(0xF1F6F4),
        Gloss = 0.3f,
        Fins = In(0x3C5468, 0x1B2735,
            new(FinPlace.Back, 42, 50, 10, 8, 3) { FirstLean = 42, LastLean = 66 },
            new(FinPlace.Back, 72, 81, 11, 8, 3) { FirstLean = 48, LastLean = 66 },
            new(FinPlace.Belly, 73, 82, 11, 8, 3) { FirstLean = 48, LastLean = 66 },
            new(FinPlace.Tail, 95, 95, 22, 17, 9, 8, 9, 17, 22) { FirstLean = 42, LastLean = -42, Sheer = 0.25f },
            new(FinPlace.Wings, 29, 32, 10, 7, 4) { Around = (0.62f, 0.66f), Droop = 45, FirstLean = 55, LastLean = 75 },
            new(FinPlace.Wings, 40, 43, 8, 5) { Around = (0.9f, 0.93f), Droop = 70, FirstLean = 52, LastLean = 70 }),
        Marks =
        [
            Marks.Bars(Color.Hex(0x24394F), 2.6f, 0.42f, 5, 26, 33, 40, 47, 54, 61, 68, 75, 82, 89),
            Marks.Blotches(Color.Hex(0x24394F), 5, 0.16f, 0.1f, 0.4f),
        ],
    };

    /// <summary>A long green throat with teeth.</summary>
    public static readonly Species Moray = new("Moray", Gait.Eel)
    {
        Length = 3.8f,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.2f, 1.1f, -0.9f, 1),
            new(1.5f, 2.1f, -1.7f, 1.9f),
            new(3.8f, 3.2f, -2.7f, 2.8f),
            new(6.8f, 5.6f, -4, 3.7f),
            new(10.6f, 6.5f, -4.9f, 4.1f),
            new(22, 5.6f, -4.7f, 3.8f),
            new(42, 4.7f, -4.4f, 3.5f),
            new(66, 3.8f, -3.6f, 2.7f),
            new(87, 2.3f, -2.1f, 1.4f),
            new(97, 1.1f, -1, 0.5f),
            new(100, 0, 0, 0),
        ],
        Mouth = new(6.1f, 0.44f, 0.4f) { Teeth = 8, ToothLength = 0.85f, Overbite = 0.3f, Gape = 20, Inside = Color.Hex(0xC8505A) },
        Eyes = new(4.1f, 0.33f, 0.95f) { Bulge = 0.4f, Iris = Color.Hex(0xF4F1D8), IrisEdge = Color.Hex(0xB8A25C), Pupil = 0.36f, Lid = 32, Scowl = 18, Ahead = 25 },
        Back = Color.Hex(0x6E8A1E),
        Side = Color.Hex(0xA3B52E),
        Belly = Color.Hex(0xD9CF6A),
        Scales = 0,
        Gloss = 0.1f,
        Fins =
        [
            new(FinPlace.Back, 9, 99, 1, 3, 4.2f, 4.4f, 4.2f, 4, 3.6f, 2.6f) { FirstLean = 40, LastLean = 72, Root = Color.Hex(0x6E8A1E), Edge = Color.Hex(0xD8D24A), Sheer = 0.3f },
            new(FinPlace.Belly, 44, 99, 1, 2.4f, 2.9f, 2.7f, 2) { FirstLean = 45, LastLean = 72, Root = Color.Hex(0x8DA324), Edge = Color.Hex(0xD8D24A), Sheer = 0.3f },
        ],
        Marks =
        [
            Marks.Spots(Color.Hex(0x2A2A12), 3.4f, 0.46f, 0.12f),
            Marks.Spots(Color.Hex(0x2A2A12), 1.6f, 0.3f, 0.12f),
            Marks.Patch(Color.Hex(0x1D1C0E), 10.3f, 0.42f, 0.9f, 0.12f, 0.3f),
        ],
    };

    /// <summary>Eight arms around a beak, and a head that thinks.</summary>
    public static readonly Species Octopus = new("Octopus", Gait.Octopus)
    {
        Length = 2.4f,
        Body =
        [
            new(45, 4, 4, 0, -42),
            new(45.5f, 8.5f, -0.5f, 4.5f, -42),
            new(47, 13, -3, 8, -42),
            new(50, 18, -2.5f, 10.5f, -42),
            new(56, 24.5f, 2, 12, -45),
            new(62, 28, 9, 10.4f, -44),
            new(68, 37, 11.5f, 13.6f, -40),
            new(76, 47, 14, 17.5f, -36),
            new(84, 53, 18, 18.5f, -32),
            new(92, 54, 26, 14.5f, -28),
            new(97.5f, 50, 35, 8, -25),
            new(100, 43.5f, 43.5f, 0, -25),
        ],
        // Brows over the eyes.
        Swellings = [new(55, 0.16f, 5, 0.14f, 2.2f)],
        Flush = new(1.15f, 1.7f, 1.8f),
        Arms = new(48, 86, 5.4f) { Below = Color.Hex(0xF68E78), Suckers = Color.Hex(0xFFE4D0) },
        Mouth = new(47, 0.5f, 0.5f) { Inside = Color.Hex(0x4A1A22) },
        Eyes = new(56, 0.27f, 3.8f) { Bulge = 0.55f, Ahead = 30, Iris = Color.Hex(0xFFD24A), IrisEdge = Color.Hex(0xC8781A), Pupil = 0.4f, Slit = -1.2f, Lid = 46, Scowl = 8 },
        Back = Color.Hex(0xA83832),
        Side = Color.Hex(0xCE5C46),
        Belly = Color.Hex(0xF2B08E),
        Scales = 0,
        Gloss = 0.12f,
        Marks =
        [
            Marks.Blotches(Color.Hex(0x6E1C2A), 10, 0.5f, 0.2f, softness: 0.2f),
            Marks.Net(Color.Hex(0x76202A), 6, 0.5f, 0.25f),
            Marks.Spots(Color.Hex(0xF6BC98), 3.2f, 0.2f, 0.3f),
            Marks.Front(Color.Hex(0x2A0E16), 46.4f, 0.8f),
        ],
    };

    /// <summary>A shark's body with a ray's broad wings, and before it a blade with teeth along both edges.</summary>
    public static readonly Species Sawfish = new("Sawfish", Gait.Sawfish)
    {
        Length = 5.2f,
        Thinness = 0.5f,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.3f, 0.4f, -0.4f, 1.5f),
            new(1.6f, 0.55f, -0.55f, 2.1f),
            new(12, 0.8f, -0.8f, 2.4f),
            new(22, 1.1f, -1, 2.9f),
            new(26.5f, 1.8f, -1.5f, 4.4f),
            new(31, 3.2f, -2.4f, 7.4f),
            new(37, 5, -3.4f, 9.4f),
            new(45, 6.8f, -4.6f, 10.2f),
            new(55, 7.2f, -5, 9.4f),
            new(66, 6, -4.2f, 6.8f),
            new(78, 4.2f, -3.1f, 4.4f),
            new(90, 2.8f, -2.2f, 2.7f),
            new(97, 2.2f, -1.8f, 1.6f),
            new(100, 1.3f, -1.1f, 0),
        ],
        // Brows over the eyes.
        Swellings = [new(33, 0.22f, 4.5f, 0.12f, 1)],
        Mouth = new(37, 0.02f, 0.14f) { Front = 32.5f, Smile = 0.5f, Inside = Color.Hex(0x6E3A3E) },
        Eyes = new(32.6f, 0.29f, 1.25f) { Bulge = 0.45f, Iris = Color.Hex(0xFFD65A), IrisEdge = Color.Hex(0xA86A1A), Pupil = 0.5f, Lid = 34, Scowl = 16, Ahead = 28 },
        Back = Color.Hex(0x3C4A3A),
        Side = Color.Hex(0xB49A58),
        Belly = Color.Hex(0xF8F0DA),
        Scales = 0,
        Gloss = 0.08f,
        Fins = In(0x8A7A48, 0x3E4634,
            new(FinPlace.Back, 54, 67, 17, 13, 8.5f, 5, 2.4f) { FirstLean = 42, LastLean = 68, Thickness = 1.2f, Sheer = 0 },
            new(FinPlace.Back, 78, 89, 14.6f, 11, 7, 4, 2) { FirstLean = 42, LastLean = 68, Thickness = 1, Sheer = 0 },
            new(FinPlace.Tail, 94, 94, 23, 18, 13, 10, 9, 9, 10, 11, 12) { FirstLean = 52, LastLean = -44, Curl = 26, Thickness = 1, Sheer = 0 },
            new(FinPlace.Wings, 34, 57, 23, 18, 13, 8, 3) { Around = (0.5f, 0.5f), Droop = 14, FirstLean = 46, LastLean = 58, Curl = 12, Thickness = 1.2f, Sheer = 0, Below = Color.Hex(0xEFE6CE) },
            new(FinPlace.Wings, 64, 73, 11, 8, 5, 2) { Around = (0.5f, 0.5f), Droop = 24, FirstLean = 44, LastLean = 56, Thickness = 0.8f, Sheer = 0, Below = Color.Hex(0xEFE6CE) }),
        Spikes = [new(1.4f, 23, 0.5f, 13, 3.4f, Color.Hex(0xFFF6E0)) { Lean = 6 }],
        Marks =
        [
            Marks.Blotches(Color.Hex(0x2A3A30), 8, 0.45f, 0.5f, softness: 0.5f),
            Marks.Bars(Color.Hex(0x2E3A2C), 4.5f, 0.5f, 4, 42, 50, 58, 66, 74, 82, 90),
            Marks.Spots(Color.Hex(0xE8D08A), 2.6f, 0.24f, 0.5f),
            Marks.Below(Color.Hex(0xF8F0DA), 0.4f, 0.04f, 0.01f),
            Marks.Front(Color.Hex(0x4A4632), 25, 3),
        ],
    };

    /// <summary>The one that all others make way for.</summary>
    public static readonly Species Shark = new("Shark", Gait.Shark)
    {
        Length = 5.4f,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.6f, 1.2f, -1, 1.5f),
            new(4, 3.6f, -2.6f, 4),
            new(11, 7.2f, -6.2f, 7.8f),
            new(21, 10.8f, -9.2f, 10.2f),
            new(34, 11.6f, -9.6f, 10.6f),
            new(52, 9.8f, -8, 8),
            new(70, 6, -5, 4.8f),
            new(87, 3.2f, -2.7f, 2.9f),
            new(96, 2.5f, -2.2f, 1.8f),
            new(100, 1.4f, -1.2f, 0),
        ],
        Mouth = new(16.5f, 0.02f, 0.24f) { Front = 4.2f, Teeth = 15, IsSaw = true, ToothLength = 1.3f, Overbite = 0.95f, Gape = 5.5f, Inside = Color.Hex(0x561F2A) },
        Eyes = new(12, 0.38f, 1.6f) { Iris = Color.Hex(0x6C8C9C), IrisEdge = Color.Hex(0x2A4454), Pupil = 0.66f, Lid = 30, Scowl = 20, Ahead = 24 },
        Back = Color.Hex(0x2C4A66),
        Side = Color.Hex(0x6890AC),
        Belly = Color.Hex(0xF2F4EE),
        Scales = 0,
        Gloss = 0.06f,
        Fins = In(0x5A7486, 0x3A5062,
            new(FinPlace.Back, 32, 51, 20, 14, 9, 5, 3) { FirstLean = 40, LastLean = 66, Thickness = 1.5f, Sheer = 0, Marks = [DarkTip] },
            new(FinPlace.Back, 76, 81, 5, 4, 2) { FirstLean = 50, LastLean = 68, Thickness = 0.5f, Sheer = 0 },
            new(FinPlace.Belly, 77, 82, 5, 4, 2) { FirstLean = 50, LastLean = 68, Thickness = 0.5f, Sheer = 0 },
            new(FinPlace.Tail, 94, 94, 25, 19.5f, 13.5f, 9.5f, 8, 8, 10, 13, 17) { FirstLean = 56, LastLean = -56, Curl = 30, Thickness = 1.5f, Sheer = 0, Marks = [DarkTip] },
            new(FinPlace.Wings, 26, 39, 28, 21, 14, 8, 4) { Around = (0.73f, 0.66f), Droop = 22, FirstLean = 38, LastLean = 62, Curl = 16, Thickness = 1.5f, Sheer = 0, Below = Color.Hex(0xE4EAE6), Marks = [DarkTip] },
            new(FinPlace.Wings, 62, 68, 9, 6, 3) { Around = (0.86f, 0.84f), Droop = 50, FirstLean = 48, LastLean = 70, Sheer = 0, Below = Color.Hex(0xE4EAE6) }),
        Marks =
        [
            Marks.Blotches(Color.Hex(0x2A3E50), 7, 0.4f, 0.5f, softness: 0.5f),
            Marks.Bars(Color.Hex(0x1E3248), 3.4f, 0.5f, 3, 35, 41, 48, 54, 61, 67, 74, 81, 88),
            // Dark ends in a line on the flank, and a little of it lies below.
            Marks.Below(Color.Hex(0xF2F4EE), 0.42f, 0.03f, 0.012f),
            Marks.Spots(Color.Hex(0x7C94A2), 2.2f, 0.22f, 0.36f, 0.46f),
            Marks.Gills(Color.Hex(0x1E2E3C), 24),
            Marks.Scar(Color.Hex(0xD8C8C4), 0.4f, (7, 0.8f), (11, 0.55f)),
        ],
    };

    /// <summary>On a fin: dark towards the end of its foremost rays.</summary>
    private static Color DarkTip(in SkinPoint point, Color under) => Marks.Over(under, Color.Hex(0x1C2C3A), 0.8f * Smooth.Step(0.55f, 1, point.Height));

    /// <summary>
    /// Gives the Bannerfish's belly fin its yellow hem. The fin's root and edge are both the same
    /// near-black, so this mark alone brings the second colour; the number passed, 0.66 there, goes
    /// unchanged to Marks.Hem as the place where the hem begins.
    /// </summary>
    private static Mark Yellow(float from) => Marks.Hem(Color.Hex(0xFFCF14), from);

    /// <summary>Paler towards the edge of the wings, and strewn with rings; its belly is white with a purple brim.</summary>
    private static Color BackOfRay(in SkinPoint point, Color under)
    {
        // Distance from the midline as a share of the wing. The widest section of the Stingray's
        // Body is 33.5, so 32 lets the value reach 1 just inside the wing tip; a point 16 out
        // gives 0.5. The absolute value makes both wings shade alike. If the body is made wider or
        // narrower, this number has to follow.
        float aside = MathF.Abs(point.Place.X) / 32;
        // One noise value shifts three boundaries below: the shading of the back by 0.9 of it, the
        // purple brim of the belly by 0.6, and the line between back and belly by 0.1. The half is
        // taken off so that it can push a boundary either way instead of only outwards.
        float cloud = Noise.Rough(point.Place * 0.22f) - 0.5f;
        // Dark along the midline and paler towards the tips. With a cloud of 0.2, a point 16 out
        // counts as 0.5 + 0.18 = 0.68 of the way. The colour under is not used here or further
        // down, so this brush covers Back, Side and Belly wholly and has to come first in the
        // Stingray's Marks; the patch after it would otherwise be lost.
        var skin = Color.Lerp(Color.Hex(0x34224E), Color.Hex(0x7A4C9E), Smooth.Step(0, 1, aside + (0.9f * cloud)));
        // Small spots on the head, rings behind it.
        float behind = Smooth.Step(8, 26, point.At);
        // Height is dropped, so the pattern is cast straight down on the back and does not stretch
        // where the body curves. The divisor is the size of a cell: 3 on the head, where behind is
        // 0, and 5.4 from place 26 on, where it is 1. The distance that comes back is therefore
        // counted in cells, not in hundredths of the body.
        var (nearest, number) = Noise.Nearest((point.Place with { Y = 0 }) / (3 + (2.4f * behind)));
        // The cell's own number varies the size of its spot: 0 gives a radius of 0.2 and 1 gives
        // 0.34. As these are shares of a cell, the same radius of 0.3 covers 0.9 on the head but
        // 1.62 behind it.
        float radius = 0.2f + (0.14f * number);
        // The edges are given in falling order, so the step is 1 inside the spot and 0 outside.
        // For a radius of 0.3 it is full up to 0.24 from the middle and gone at 0.36.
        float spot = Smooth.Step(radius + 0.06f, radius - 0.06f, nearest);
        // The hole that turns a spot into a ring, 0.55 of its radius wide: for a radius of 0.3 it
        // is whole up to 0.115 and gone at 0.215. Multiplied by behind, it is nothing on the head,
        // so spots there stay filled, and opens gradually between places 8 and 26.
        float heart = behind * Smooth.Step((radius * 0.55f) + 0.05f, (radius * 0.55f) - 0.05f, nearest);
        // Spot less heart leaves the ring. The difference cannot drop below zero, since from a
        // radius of 0.2 upwards both edges of the heart lie nearer the middle than those of the
        // spot; keep that true when changing either width. The last factor keeps the snout bare up
        // to place 2 and brings the spots in fully by 5.
        skin = Marks.Over(skin, Color.Hex(0xBFE4F4), 0.9f * (spot - heart) * Smooth.Step(2, 5, point.At));
        // The belly stays near white until 0.4 of the way out, which is 12.8 from the midline
        // without cloud, and turns purple towards 1. It gets no rings, as those were laid on the
        // back's colour only.
        var below = Color.Lerp(Color.Hex(0xF0E6EE), Color.Hex(0x9A74B4), Smooth.Step(0.4f, 1, aside + (0.6f * cloud)));
        // Height grows from belly to back, so low points take the belly's colour and high ones the
        // back's, blending between 0.42 and 0.48. A cloud of 0.2 moves that border by only 0.02,
        // enough to make it uneven without carrying one side's colour far into the other.
        return Color.Lerp(below, skin, Smooth.Step(0.42f, 0.48f, point.Height + (0.1f * cloud)));
    }

    /// <summary>A broad black band across a disc.</summary>
    private static Mark Band(float at, float width, float slant) => (in SkinPoint point, Color under) =>
        MathF.Abs(point.At - at + ((point.Height - 0.5f) * slant)) is var away && away < (width / 2) + 0.5f
            ? Color.Lerp(Color.Lerp(Color.Hex(0x17151D), Color.Hex(0x3A3446), Smooth.Step(0.3f, 0.9f, point.Height)), under, Math.Clamp(away - (width / 2) + 0.5f, 0, 1))
            : under;

    /// <summary>The plates of a turtle's shell: one row along the back, one on each side, and small ones around the brim.</summary>
    private static Color Scutes(in SkinPoint point, Color under)
    {
        // Share of the way from the top of the shell to its rim at which the large plates end and
        // the small brim plates begin.
        const float Brim = 0.87f;
        // Height 1, the top, gives a distance of 0, and height 0.5, the rim, gives 1. So toBrim is
        // positive on the large plates, 0 at a height of 0.565 and -4.16 at the rim. The factor 32
        // brings it to a scale on which it can be compared with the seam distances below, which
        // are measured in hundredths of the body.
        float distance = 2 * (1 - point.Height), toBrim = (Brim - distance) * 32, toSeam, number;
        // The sign of toBrim chooses the layout. Both branches must set toSeam, the distance to
        // the nearest joint, and number, which tells one plate from another; the colouring after
        // them is shared.
        if (toBrim < 0)
        {
            // Counts plates around the shell: the whole part says which plate the point is on, and
            // the remainder how far across it.
            float part = point.Ray * Carapace.Plates;
            number = MathF.Floor(part);
            // The inner bracket is 0 at either end of a plate and 0.5 in its middle, so a point a
            // tenth of the way in is 1.1 from the joint and the middle is 5.5. The other candidate
            // is the joint with the large plates, which lies -toBrim away. The outer rim is not
            // counted as a joint.
            toSeam = MathF.Min((0.5f - MathF.Abs(part - number - 0.5f)) * 11, -toBrim);
        }
        else
        {
            // Lays the shell out flat: X is now the place along the body and Y the distance
            // sideways. The plates' middles below are given in the same two coordinates.
            var place = new Vector2(point.At, point.Place.X);
            // Start values so far off that their squared distance overflows to infinity, so that
            // the first real middle always wins. After two turns of the loop both hold real
            // middles, and the division below never meets a start value.
            var (first, second) = (new Vector2(float.MaxValue), new Vector2(float.MaxValue));
            // Finds the two nearest of eleven plate middles by trying them all. The point belongs
            // to the plate of the nearest, and the runner-up tells which neighbour the joint is
            // shared with.
            for (int i = 0; i < 11; i++)
            {
                // Even numbers lie on the midline and odd ones 14 to the side, each 6.3 further
                // back: six along the back from 28 to 91, and five beside them set into the gaps.
                // Number 3, for instance, is at 46.9 along and 14 out. This offset gives the
                // plates their slanting joints.
                var middle = new Vector2(28 + (i * 6.3f), i % 2 * 14);
                // A new nearest pushes the old one down to second place rather than dropping it.
                // The comparison is strict, so of two equally near middles the earlier stays first
                // and the other becomes second, which puts the point exactly on a joint.
                if (Vector2.DistanceSquared(place, middle) < Vector2.DistanceSquared(place, first)) { (first, second) = (middle, first); }
                else if (Vector2.DistanceSquared(place, middle) < Vector2.DistanceSquared(place, second)) { second = middle; }
            }
            // The middle's place along the body, not its distance sideways. No two middles share
            // it, so it serves as the plate's number.
            number = first.X;
            // Distance to the line halfway between the two middles. For a point at 30 on the
            // midline they are 28 and 40.6: (112.36 - 4) / 25.2 = 4.3, and the halfway line is
            // indeed at 34.3. All middles differ, so the divisor is not zero. The brim counts as a
            // joint as well, hence the smaller of the two.
            toSeam = MathF.Min((Vector2.DistanceSquared(place, second) - Vector2.DistanceSquared(place, first)) / (2 * Vector2.Distance(first, second)), toBrim);
        }
        // The first noise depends only on the plate, so a whole plate is lighter or darker than
        // its neighbours; 9 and 3 keep brim and large plates from sharing a shade when their
        // numbers agree. The second changes from point to point and gives grain. With noise from 0
        // to 1, the light would run from 0.725 to 1.275.
        float light = 1 + ((Noise.At(new Vector3(number, toBrim < 0 ? 9 : 3, 3)) - 0.5f) * 0.3f) + ((Noise.At(point.Place * 0.7f) - 0.5f) * 0.25f);
        // Dark near the joint and lighter towards the heart, fully so 6 away from it. Brim plates
        // do not get that far, as even at the rim they are at most 4.16 from a joint.
        var plate = Color.Lerp(Color.Hex(0x6E3A1A), Color.Hex(0xD08A3A), Smooth.Step(0, 6, toSeam)) * light;
        // The joint itself is pale, and gives way to the plate between 0.15 and 0.95. Alpha is put
        // back to 1 because the multiplication by light may have changed it too. The colour under
        // goes unused, so this brush covers the entire shell and Plastron must follow it in
        // ShellMarks.
        return Color.Lerp(Color.Hex(0xF0CE86), plate with { A = 1 }, Smooth.Step(0.15f, 0.95f, toSeam));
    }

    /// <summary>What a turtle's belly is covered with: pale plates with an amber heart, in the shade below the brim.</summary>
    private static Color Plastron(in SkinPoint point, Color under)
    {
        // Everything above the rim keeps what Scutes painted; a height of exactly 0.5 already
        // belongs to the belly.
        if (point.Height > 0.5f) { return under; }
        // Whole numbers are the joints across the belly, 12 apart. The small share of the sideways
        // distance slants them: 10 out from the midline adds 0.2, so the joint lies 2.4 nearer the
        // head there.
        float across = (point.At / 12) + (0.02f * point.Place.X);
        // The midline is a joint too, and the sideways distance is the distance to it. At place 30
        // and 4 out, across is 2.58, which is 0.42 or 5.04 from the joint at 3, so the midline
        // with 4 is the nearer one.
        float toSeam = MathF.Min(point.Place.X, 12 * MathF.Abs(across - MathF.Round(across)));
        // Two shadows multiplied. The first is the shell's own: 0.55 just below the rim, growing
        // to full light at a height of 0.36. The second darkens the joints to 0.6 and is over 1
        // away from them. Where both are strongest, 0.33 of the light is left.
        float light = (0.55f + (0.45f * Smooth.Step(0.49f, 0.36f, point.Height))) * (0.6f + (0.4f * Smooth.Step(0.2f, 1, toSeam)));
        // Pale up to 1.5 from a joint, then amber towards the heart; the factor 0.8 leaves a fifth
        // of the pale colour even there.
        var plate = Color.Lerp(Color.Hex(0xF4E6B4), Color.Hex(0xCE8C40), 0.8f * Smooth.Step(1.5f, 4.5f, toSeam));
        // Shading should darken only the colour, so alpha is set to 1 again after the
        // multiplication.
        return (plate * light) with { A = 1 };
    }

    /// <summary>The scales of a turtle's head: dark, with a pale seam between them.</summary>
    private static Mark Plates(float size) => (in SkinPoint point, Color under) =>
        Plate(point.Place + new Vector3(Noise.At(point.Place * 0.3f) * 2), size, under);

    /// <summary>Those of its flippers: the largest along the edge in front, small ones on the shoulder and behind.</summary>
    private static Color Scales(in SkinPoint point, Color under)
    {
        // On a fin the point's X and Y are read as the distance out from the shoulder and the
        // distance behind the front edge, not as places on the trunk.
        var (along, behind) = (point.Place.X, point.Place.Y);
        // Scales become smaller where the coordinates run faster. Outwards they run at double
        // speed at the shoulder and approach single speed further out: 0 maps to -9, and 9 to
        // about 5.7. Backwards the speed grows with distance, so 10 behind the edge maps to 14.5.
        // Z is held at 0, which keeps the pattern flat on the fin.
        return Plate(new Vector3(along - (9 * MathF.Exp(-along / 9)), behind + (behind * behind * 0.045f), 0), 4.6f, under);
    }

    /// <summary>
    /// Paints one scale with its seam, for the head through Plates and for the flippers through
    /// Scales. The callers bend the place beforehand, and that alone makes the scales irregular or
    /// uneven in size; size is the width of a cell in the units of place, and must not be zero.
    /// </summary>
    private static Color Plate(Vector3 place, float size, Color under)
    {
        // Divided by size to look up cells of width one, then multiplied back, so that the
        // distance is in the units of place again. Seams thus stay equally wide on the head, with
        // a size of 3.6, and on the flippers, with 4.6.
        float toSeam = Noise.Border(place / size) * size;
        float grain = 0.85f + (0.3f * Noise.At(place * 1.4f));
        // Green deepens from 0.4 inside the seam to 0.45 of the size, which is 1.62 on the head
        // and 2.07 on the flippers. At most 0.7 of it is laid on, so the colours of the skin or
        // fin beneath still show through. A size below about 0.9 would turn the two edges around.
        var scale = Color.Lerp(under, Color.Hex(0x2F5E42), 0.7f * Smooth.Step(0.4f, size * 0.45f, toSeam)) * grain;
        // The pale seam is mixed in last, so the grain does not touch it, and alpha is restored
        // after the multiplication by grain.
        return Color.Lerp(Color.Hex(0xCBD294), scale with { A = 1 }, Smooth.Step(0.12f, 0.6f, toSeam));
    }

    /// <summary>
    /// Gives a set of fins one root and one edge colour, in that order. It works on copies in a new
    /// array, keeps their order, and leaves every other property, such as Below or Marks, as
    /// written. A Root or Edge set on a fin passed in is overwritten, so a creature whose fins
    /// differ in colour lists them directly, as the Bannerfish does.
    /// </summary>
    private static Fin[] In(uint root, uint edge, params Fin[] fins) =>
        Array.ConvertAll(fins, fin => fin with { Root = Color.Hex(root), Edge = Color.Hex(edge) });
}
