/*
 * Describes, as fixed data, the swimmers that a player can be: the body's outline, mouth, eyes,
 * colours, fins and painted marks of each. Everything is built once, when the class is
 * initialised, with Bright filling in the eyes and In colouring the fins on the way. Nothing is
 * drawn here; Looks.Of turns a species into skeleton, meshes and material when it is first asked
 * for. It finds them by reference, so callers should pass these very instances around and not
 * equal copies. In each Body list the first number climbs from 0 to 100, and new rows must keep
 * that order.
 */
namespace Shoalkin.Content;

/// <summary>The looks that the player and its family can wear: warm colours, big eyes, a friendly mouth.</summary>
[OutlivesWorld]
public static class Heroes
{
    /// <summary>The player sees them from behind most of the time.</summary>
    private const float TailTwist = 0.36f;

    /// <summary>
    /// Shared by the hem of Garibaldi's fins and the three small patches on its flank, so that a
    /// change here recolours them together. It has to stand above Garibaldi: static fields are
    /// initialised from top to bottom, and a species declared before it would silently pick up the
    /// default value of Color instead. TailTwist is under no such rule, because a constant is put
    /// in place when the code is compiled. The same order counts for any further static readonly
    /// value that a species is to use.
    /// </summary>
    private static readonly Color teal = Color.Hex(0x35D6D0);

    /// <summary>What the player begins as.</summary>
    public static readonly Species Garibaldi = new("Garibaldi", Gait.Fish)
    {
        IsQuick = true,
        Length = 1.85f,
        SkinDetail = 1,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.5f, 4, -3.5f, 3.5f),
            new(4, 10, -7.5f, 7.8f),
            new(11, 17.5f, -11, 11.2f),
            new(22, 21.5f, -14.5f, 14),
            new(38, 21, -16.5f, 15),
            new(56, 17, -14.5f, 12.6f),
            new(74, 11, -9.5f, 7.8f),
            new(90, 6.5f, -6, 3.8f),
            new(97, 5.5f, -5, 1.8f),
            new(100, 3, -2.5f, 0),
        ],
        Mouth = new(9, 0.36f, 0.47f),
        Eyes = Bright(12.5f, 0.36f, 6.2f, 0x2FD8D2, 0x0A5F86),
        Back = Color.Hex(0xE5401C),
        Side = Color.Hex(0xFF8426),
        Belly = Color.Hex(0xFFC98E),
        Scales = 1,
        Fins = In(0xE83C10, 0xFFA22E, [Marks.Hem(teal, 0.93f)],
            new(FinPlace.Back, 21, 86, 10, 18, 17, 15, 14, 12, 5) { FirstLean = 30, LastLean = 68, Spines = (9, 0.12f), Sheer = 0.14f },
            new(FinPlace.Tail, 95, 95, 29, 31, 27, 23, 21, 23, 27, 31, 29) { Twist = TailTwist, FirstLean = 46, LastLean = -46 },
            new(FinPlace.Belly, 62, 88, 11, 13, 10, 4) { FirstLean = 35, LastLean = 68 },
            new(FinPlace.Fans, 29, 30, 20, 22, 18, 13, 8) { Around = (0.55f, 0.66f), FirstLean = 12, LastLean = -65 },
            new(FinPlace.Wings, 38, 43, 14, 12, 7) { Around = (0.88f, 0.94f), Droop = 72, FirstLean = 40, LastLean = 75 }),
        Marks =
        [
            Marks.Bars(Color.Hex(0xFFA030), 9, 0.3f, 5, 35, 50, 65, 80),
            Marks.Above(Color.Hex(0xE2441C), 0.8f, 0.16f),
            Marks.Bars(Color.Hex(0xB21E0C), 5.6f, 0.42f, 5, 35, 50, 65, 80),
            Marks.GillCover(26.5f),
            Marks.Patch(Color.Hex(0xFFD4A4), 6, 0.12f, 16, 0.42f, 0.3f),
            Marks.Patch(teal, 20.5f, 0.42f, 1.5f, 0.07f),
            Marks.Patch(teal, 23.5f, 0.5f, 1.1f, 0.05f),
            Marks.Patch(teal, 23.5f, 0.36f, 1, 0.045f),
        ],
    };

    /// <summary>Slender and quick, with a streamer on its back.</summary>
    public static readonly Species Anthias = new("Anthias", Gait.Fish)
    {
        IsQuick = true,
        Length = 1.85f,
        SkinDetail = 1,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.5f, 3.2f, -3, 3),
            new(4, 7.5f, -6.5f, 6.2f),
            new(11, 13, -10, 9),
            new(23, 16.5f, -13, 10.5f),
            new(40, 16, -14, 10),
            new(58, 13, -11.5f, 7.6f),
            new(76, 8.6f, -7.5f, 4.4f),
            new(90, 5.4f, -5, 2.2f),
            new(97, 4.8f, -4.4f, 1.2f),
            new(100, 2.6f, -2.2f, 0),
        ],
        Mouth = new(8.5f, 0.38f, 0.48f),
        Eyes = Bright(12, 0.36f, 5.4f, 0xB890FF, 0x4B2A9C),
        Back = Color.Hex(0xF0307A),
        Side = Color.Hex(0xFF7A6B),
        Belly = Color.Hex(0xFFD08A),
        Fins = In(0xF2447E, 0xFFC766, [Marks.Hem(Color.Hex(0xB56BFF), 0.9f)],
            new(FinPlace.Back, 25, 86, 12, 34, 14, 13, 12, 14, 9) { FirstLean = 25, LastLean = 66, Spines = (9, 0.16f) },
            new(FinPlace.Tail, 95, 95, 44, 30, 19, 15, 19, 30, 44) { Twist = TailTwist, FirstLean = 30, LastLean = -30 },
            new(FinPlace.Belly, 60, 86, 10, 17, 12, 4) { FirstLean = 35, LastLean = 66 },
            new(FinPlace.Fans, 28, 29, 18, 20, 16, 11, 7) { Around = (0.55f, 0.65f), FirstLean = 12, LastLean = -60 },
            new(FinPlace.Wings, 33, 38, 22, 15, 8) { Around = (0.88f, 0.94f), Droop = 72, FirstLean = 45, LastLean = 72 }),
        Marks =
        [
            Marks.Lines(Color.Hex(0xB04CF0), 2.2f, 4, 34, 0.5f),
            Marks.Rear(Color.Hex(0xFFB347), 74, 16),
            Marks.Spots(Color.Hex(0xFFE39A), 5, 0.2f, 0.45f, 0.95f),
            Marks.GillCover(25, 11),
        ],
    };

    /// <summary>Painted like silk, with a broad head.</summary>
    public static readonly Species Mandarin = new("Mandarin", Gait.Fish)
    {
        IsQuick = true,
        Length = 1.75f,
        SkinDetail = 1,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.5f, 3.5f, -3.2f, 4.2f),
            new(4, 8.5f, -6.6f, 9),
            new(11, 14, -9.5f, 13),
            new(22, 16.5f, -12, 14.5f),
            new(38, 16, -12.5f, 12.5f),
            new(56, 13.6f, -11, 9.5f),
            new(74, 9.8f, -8.6f, 6),
            new(90, 6.6f, -6, 3),
            new(97, 5.6f, -5, 1.6f),
            new(100, 3, -2.6f, 0),
        ],
        Mouth = new(7.5f, 0.36f, 0.46f),
        Eyes = Bright(11.5f, 0.27f, 6, 0xFFC23A, 0xC2470F) with { Bulge = 0.42f },
        Back = Color.Hex(0xF26A1B),
        Side = Color.Hex(0xFF8E2E),
        Belly = Color.Hex(0xFFC766),
        Fins = In(0xF7761F, 0x1E7BD8, [Marks.Hem(Color.Hex(0x1E9FD8), 0.4f, 0.55f), Marks.Hem(Color.Hex(0xFF9A2E), 0.62f, 0.8f), Marks.Hem(Color.Hex(0x2344B8), 0.88f)],
            new(FinPlace.Back, 24, 42, 16, 24, 18, 8) { FirstLean = 15, LastLean = 55, Spines = (4, 0.14f) },
            new(FinPlace.Back, 48, 88, 12, 17, 17, 12) { FirstLean = 35, LastLean = 70 },
            new(FinPlace.Tail, 95, 95, 21, 27, 29, 29, 29, 27, 21) { Twist = TailTwist, FirstLean = 42, LastLean = -42 },
            new(FinPlace.Belly, 54, 88, 10, 14, 14, 9) { FirstLean = 35, LastLean = 70 },
            new(FinPlace.Fans, 27, 28, 20, 25, 24, 20, 12) { Around = (0.52f, 0.68f), FirstLean = 25, LastLean = -60, Spread = 48 }),
        Marks =
        [
            Marks.Net(Color.Hex(0x1C8FD6), 9, 1.9f, 0.14f, core: Color.Hex(0x1E3FAE)),
            Marks.Patch(Color.Hex(0x2BB7C8), 8, 0.2f, 9, 0.2f, 0.3f),
            Marks.GillCover(24.5f, 11),
        ],
    };

    /// <summary>All spines and veils.</summary>
    public static readonly Species Lionfish = new("Lionfish", Gait.Fish)
    {
        IsQuick = true,
        Length = 1.85f,
        SkinDetail = 1,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.5f, 3.6f, -3.4f, 3.6f),
            new(4, 8, -7, 7.4f),
            new(11, 14.5f, -10.5f, 10.5f),
            new(22, 18.5f, -13.5f, 12),
            new(38, 18, -14.5f, 11),
            new(56, 14.5f, -12.5f, 8.4f),
            new(74, 10, -8.6f, 5),
            new(90, 6.4f, -5.6f, 2.6f),
            new(97, 5.4f, -4.8f, 1.4f),
            new(100, 3, -2.5f, 0),
        ],
        Mouth = new(9.5f, 0.37f, 0.42f),
        Eyes = Bright(12.5f, 0.33f, 5.8f, 0xFFB52E, 0xB0350F),
        Back = Color.Hex(0xC93A22),
        Side = Color.Hex(0xE9683C),
        Belly = Color.Hex(0xFFDDB4),
        Fins = In(0xD9482A, 0xFFE2B8, [Marks.Hem(Color.Hex(0xB3271B), 0.2f, 0.34f), Marks.Hem(Color.Hex(0xB3271B), 0.5f, 0.64f), Marks.Hem(Color.Hex(0xB3271B), 0.8f, 0.92f)],
            new(FinPlace.Back, 18, 62, 22, 33, 36, 34, 28, 18) { FirstLean = 5, LastLean = 52, Spines = (9, 0.62f), Thickness = 0.9f },
            new(FinPlace.Back, 66, 88, 12, 19, 17, 9) { FirstLean = 40, LastLean = 68 },
            new(FinPlace.Tail, 95, 95, 22, 28, 30, 30, 30, 28, 22) { Twist = TailTwist, FirstLean = 36, LastLean = -36 },
            new(FinPlace.Belly, 64, 88, 12, 18, 16, 8) { FirstLean = 35, LastLean = 66 },
            new(FinPlace.Fans, 26, 28, 38, 42, 40, 34, 24) { Around = (0.46f, 0.7f), FirstLean = 42, LastLean = -70, Spread = 56, Spines = (9, 0.38f) }),
        Marks =
        [
            Marks.Bars(Color.Hex(0xFFEBCB), 3, 0, 3, 5, 18, 27, 36, 44, 53, 62, 71, 80, 89),
            Marks.Bars(Color.Hex(0x8E1E16), 1.4f, 0, 3, 22.5f, 40, 57.5f, 75.5f),
            Marks.GillCover(24.5f, 12),
        ],
    };

    /// <summary>A young shark with a golden heart.</summary>
    public static readonly Species Leopardshark = new("Leopardshark", Gait.Shark)
    {
        IsQuick = true,
        Length = 2.1f,
        SkinDetail = 1,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.6f, 2.2f, -1.8f, 2.8f),
            new(4, 5.6f, -4.4f, 6.4f),
            new(11, 10, -7.4f, 9.8f),
            new(22, 13, -9.6f, 11),
            new(38, 13.6f, -10.6f, 10.6f),
            new(55, 11.2f, -8.8f, 8.2f),
            new(72, 7.4f, -5.8f, 5.2f),
            new(88, 4.4f, -3.6f, 3),
            new(96, 3.6f, -3, 1.8f),
            new(100, 2, -1.8f, 0),
        ],
        Mouth = new(11.5f, 0.26f, 0.4f),
        Eyes = Bright(12.5f, 0.37f, 4.6f, 0x8FE36B, 0x1E7A4A),
        Back = Color.Hex(0xE0891F),
        Side = Color.Hex(0xF9B23E),
        Belly = Color.Hex(0xFFF0CF),
        Scales = 0,
        Fins = In(0xE8942A, 0xFFC75E, [Marks.Hem(Color.Hex(0xA8480F), 0.8f)],
            new(FinPlace.Back, 36, 52, 12, 17, 13, 5) { FirstLean = 48, LastLean = 62, Thickness = 1.2f, Sheer = 0.15f },
            new(FinPlace.Back, 74, 82, 5, 7, 4) { FirstLean = 52, LastLean = 66, Thickness = 0.7f, Sheer = 0.15f },
            new(FinPlace.Tail, 93, 93, 38, 27, 13, 11, 17, 20) { Twist = TailTwist, FirstLean = 38, LastLean = -42, Thickness = 1, Sheer = 0.15f },
            new(FinPlace.Wings, 28, 40, 25, 19, 8) { Around = (0.66f, 0.7f), Droop = 30, FirstLean = 48, LastLean = 66, Thickness = 1.1f, Sheer = 0.15f },
            new(FinPlace.Wings, 60, 67, 10, 8, 4) { Around = (0.82f, 0.86f), Droop = 50, FirstLean = 52, LastLean = 70, Sheer = 0.15f }),
        Marks =
        [
            Marks.Bars(Color.Hex(0xC2661A), 7, 0.62f, 3, 24, 38, 52, 66, 80),
            Marks.Spots(Color.Hex(0x7A2E0C), 5.6f, 0.4f, 0.46f),
            Marks.Spots(Color.Hex(0x8E3E12), 3.4f, 0.26f, 0.34f, 0.72f),
            Marks.Front(Color.Hex(0xF5A836), 10, 4),
            Marks.Below(Color.Hex(0xFFF0CF), 0.3f, 0.08f),
            Marks.Gills(Color.Hex(0xB06416), 25),
        ],
    };

    /// <summary>A sword in front and a sunset on its back.</summary>
    public static readonly Species Sailfish = new("Sailfish", Gait.Fish)
    {
        IsQuick = true,
        Length = 2.3f,
        SkinDetail = 1,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.4f, 0.4f, -0.4f, 0.4f),
            new(9, 1.1f, -0.9f, 1.1f),
            new(14, 2.6f, -1.8f, 2.6f),
            new(18, 5, -4, 4.6f),
            new(26, 8.6f, -6.8f, 7),
            new(38, 10.4f, -8.6f, 7.8f),
            new(54, 9.4f, -8, 6.6f),
            new(72, 6.6f, -5.6f, 4.4f),
            new(88, 3.4f, -3, 2.2f),
            new(96, 2.4f, -2.1f, 1.4f),
            new(100, 1.4f, -1.3f, 0),
        ],
        Mouth = new(23, 0.18f, 0.4f) { Front = 13.5f },
        Eyes = Bright(24.5f, 0.36f, 3.9f, 0x4FD2FF, 0x124E9C),
        Back = Color.Hex(0xC2264E),
        Side = Color.Hex(0xF9693C),
        Belly = Color.Hex(0xFFD9A0),
        Scales = 0.25f,
        Gloss = 0.45f,
        Fins = In(0xB52357, 0xFF7C3C, [Marks.Spots(Color.Hex(0x5A1248), 5, 0.24f), Marks.Hem(Color.Hex(0xFFC14A), 0.94f)],
            new(FinPlace.Back, 27, 78, 16, 27, 30, 29, 27, 23, 15, 6) { FirstLean = 12, LastLean = 55, Spines = (10, 0.1f) },
            new(FinPlace.Tail, 95, 95, 32, 21, 12, 9, 12, 21, 32) { Twist = TailTwist, FirstLean = 52, LastLean = -52, Sheer = 0.3f },
            new(FinPlace.Belly, 68, 82, 12, 8, 3) { FirstLean = 45, LastLean = 68 },
            new(FinPlace.Wings, 32, 37, 20, 12, 6) { Around = (0.62f, 0.66f), Droop = 40, FirstLean = 55, LastLean = 72 },
            new(FinPlace.Wings, 38, 40, 18, 8) { Around = (0.92f, 0.94f), Droop = 80, FirstLean = 50, LastLean = 60 }),
        Marks =
        [
            Marks.Bars(Color.Hex(0xFFB45C), 1.6f, 0.34f, 2, 36, 43, 50, 57, 64, 71, 78),
            Marks.Front(Color.Hex(0x8E1A44), 13, 5),
        ],
    };

    /// <summary>Out of a legend: embers glow beneath its scales.</summary>
    public static readonly Species Dragonfish = new("Dragonfish", Gait.Fish)
    {
        IsQuick = true,
        Length = 2.2f,
        SkinDetail = 1,
        Body =
        [
            new(0, 0, 0, 0),
            new(0.5f, 2.8f, -2.4f, 3.2f),
            new(4, 6.4f, -5, 6.2f),
            new(10, 11.5f, -7.6f, 9.4f),
            new(20, 14.6f, -10, 10.4f),
            new(36, 14.6f, -11.4f, 10),
            new(54, 11.8f, -9.8f, 7.8f),
            new(72, 8, -6.8f, 5),
            new(88, 5, -4.4f, 2.8f),
            new(96, 4.2f, -3.8f, 1.5f),
            new(100, 2.4f, -2, 0),
        ],
        Mouth = new(10.5f, 0.37f, 0.46f) { Teeth = 4, ToothLength = 1.3f, Overbite = 0.8f },
        Eyes = Bright(12.5f, 0.35f, 5, 0xFFE04A, 0xF0600A) with { Glow = 0.7f, Slit = 0.35f, Scowl = 8 },
        Back = Color.Hex(0x6E1020),
        Side = Color.Hex(0xB8241E),
        Belly = Color.Hex(0xF2924A),
        Scales = 1,
        Gloss = 0.5f,
        Fins = In(0x96161E, 0xFF9A2A, [Marks.Hem(Marks.Glowing(0xFFD24A, 0.8f), 0.9f)],
            new(FinPlace.Back, 16, 90, 9, 20, 15, 19, 14, 16, 11, 6) { FirstLean = 28, LastLean = 66, Spines = (11, 0.36f) },
            new(FinPlace.Tail, 95, 95, 42, 34, 26, 30, 26, 34, 42) { Twist = TailTwist, FirstLean = 42, LastLean = -42, Spines = (8, 0.2f) },
            new(FinPlace.Belly, 58, 88, 9, 14, 11, 5) { FirstLean = 38, LastLean = 68, Spines = (5, 0.3f) },
            new(FinPlace.Fans, 28, 30, 30, 31, 26, 18, 11) { Around = (0.52f, 0.66f), FirstLean = 30, LastLean = -58, Spread = 48, Spines = (6, 0.26f) },
            new(FinPlace.Wings, 44, 49, 18, 13, 7) { Around = (0.88f, 0.93f), Droop = 66, FirstLean = 45, LastLean = 72, Spines = (3, 0.3f) }),
        Spikes = [new(15, 20, 0.14f, 2, 9, Color.Hex(0xFFD9A0)) { Lean = 62 }],
        Marks =
        [
            Marks.Net(Marks.Glowing(0xFF9A1E, 0.9f), 8, 0.5f, 0.36f, 0.8f),
            Marks.Front(Color.Hex(0xA31C1C), 17, 4),
            Marks.Patch(Color.Hex(0xF6B267), 5, 0.14f, 14, 0.36f, 0.3f),
        ],
    };

    /// <summary>
    /// Builds the eyes that all the species here start from: the caller gives place, size and the
    /// two iris colours, while Ahead, Pupil, Lid and Scowl are the same for everybody. A species
    /// that needs something else changes the result using "with", which is applied afterwards and
    /// therefore wins. Dragonfish, for example, gets Scowl = -6 from here and replaces it by 8,
    /// adding Glow and Slit, but keeps Pupil = 0.5 and Lid = 60. Mandarin only adds Bulge = 0.42.
    /// So a new Scowl here reaches every species but Dragonfish, and a new Pupil reaches them all.
    /// </summary>
    private static Eyes Bright(float at, float around, float size, uint iris, uint edge) => new(at, around, size)
    {
        Iris = Color.Hex(iris),
        IrisEdge = Color.Hex(edge),
        Ahead = 30,
        Pupil = 0.5f,
        Lid = 60,
        Scowl = -6,
    };

    /// <summary>
    /// Gives a whole set of fins the same two colours and marks, by copying each fin with these
    /// three values replaced. Whatever a fin sets itself for Root, Edge or Marks is therefore lost,
    /// while the rest stays: Garibaldi's five fins all come out with root 0xE83C10, edge 0xFFA22E
    /// and the teal hem, yet only its tail has Twist = 0.36. The result is a new array of the same
    /// length and order, empty if no fins are given. Each copy is handed the same marks array, not
    /// one of its own, so treat that array as read-only.
    /// </summary>
    private static Fin[] In(uint root, uint edge, Mark[] marks, params Fin[] fins) =>
        Array.ConvertAll(fins, fin => fin with { Root = Color.Hex(root), Edge = Color.Hex(edge), Marks = marks });
}
