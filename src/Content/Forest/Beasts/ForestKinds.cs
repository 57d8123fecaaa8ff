/*
 * Describes each animal as data: cuts along the trunk, limbs, swellings, tufts, colours and marks,
 * from which its body is shaped and its fur painted. Static fields are filled from top to bottom,
 * so Wolf must stand before Mate, Coats and Stray, which refer to it, and Boar before Tusker,
 * which copies it. What wolves or deer share comes from the private methods and properties further
 * down, which build it anew at each call. Many marks are functions from there too: each takes a
 * point and the colour so far, and gives back the colour with its own laid over. Prepare runs
 * through All and Coats in the background.
 */
using System.Linq;
using System.Threading.Tasks;

namespace Shoalkin.Content;

/// <summary>Everybody who lives in the forest.</summary>
[OutlivesWorld]
public static class ForestKinds
{
    /// <summary>The player's own, seen from behind and above most of the time: a mane, a saddle and a brush.</summary>
    public static readonly BeastKind Wolf = MakeWolf("Wolf", new(0x2F2B2B, 0x83766A, 0xD8C6A8, 0x8C7C6A, 0xA08A6E, Cheeks: 0xB8A688));

    /// <summary>The player's mate and their grown children, in a warmer and paler coat, with an open face and a white tip to the tail.</summary>
    public static readonly BeastKind Mate = MakeWolf("Mate", new(0x5A4030, 0xA88864, 0xE4D6BE, 0xB0906A, 0xB0906C, Cheeks: 0xD2C2A6, Eyes: 0xA8722E) { Mask = 0.25f, Tip = 0xF0E8DA }) with { Kin = Wolf };

    /// <summary>The player's wolf in every coat that it can wear, its own first.</summary>
    public static readonly BeastKind[] Coats =
    [
        Wolf,
        MakeWolf("SandWolf", new(0x7E6242, 0xC4A87E, 0xF0E6D0, 0xBC9E74, 0xC4A880, Eyes: 0x9C8440)) with { Kin = Wolf },
        MakeWolf("EmberWolf", new(0x583A2C, 0x94694E, 0xE4CAAE, 0x7E5A44, 0xA68468, Eyes: 0xC89A34)) with { Kin = Wolf },
        MakeWolf("MistWolf", new(0x4A5664, 0x8C98A4, 0xE2E8EC, 0x97A2AE, 0xA8B2BC, Eyes: 0x8C9C8C)) with { Kin = Wolf },
        // In full sun, too, one sees its fur.
        MakeWolf("SnowWolf", new(0x9A9EA1, 0xB6B5B1, 0xCBC8C1, 0xB0AFAB, 0xBEBBB5, Cheeks: 0xC4C0B8, Eyes: 0x88A4B4)) with { Kin = Wolf, Shagginess = 0.7f },
        // As dark as it can be with fur that one sees in the shade.
        MakeWolf("NightWolf", new(0x2A2E3C, 0x484C5C, 0x747684, 0x4A4D5A, 0x62646E, Eyes: 0xDCB83E)) with { Kin = Wolf, Shagginess = 0.7f },
        MakeWolf("MoonWolf", new(0x28344E, 0xA6B0C0, 0xF0F2F4, 0x3A465E, 0xBEC6D2, Eyes: 0x7C98B0)) with { Kin = Wolf },
        MakeWolf("GoldWolf", new(0x3C261A, 0xC6984E, 0xF4E6C6, 0x54361F, 0xDABE8C, Eyes: 0x94602C)) with { Kin = Wolf },
    ];

    /// <summary>A wolf of no pack, dark and with burning eyes.</summary>
    public static readonly BeastKind Stray = MakeWolf("Stray", new(0x18110F, 0x4A2820, 0x80584A, 0x3A221D, 0x241513, Cheeks: 0x765044)) with
    {
        Kin = Wolf,
        Eyes = Wolf.Eyes with { Iris = Color.Hex(0xF0602A), IrisEdge = Color.Hex(0x8A2410), Pupil = 0.3f, Scowl = 26, Lid = 19, LowerLid = 20 },
        Mouth = Wolf.Mouth with { CornerHeight = 0.24f, Smile = 0, ToothLength = 0.7f, Overbite = 1 },
    };

    /// <summary>A child of theirs: a round brow over a short muzzle, large eyes, a full belly, and paws that it has yet to grow into.</summary>
    public static readonly BeastKind Cub = new("Cub", 0.74f, Spine(30, 37.5f, 46, 58, 69))
    {
        Voice = (430, 0.5f),
        Length = 1.3f,
        Middle = 56,
        Newborn = new(Head: 1.14f, Ears: 0.86f, Legs: 0.92f),
        Manner = new() { Neck = (-12, 2, 10), Tail = (6, 20, 20), Weight = 0.1f },
        SkinDetail = 1,
        Face = 22,
        Shagginess = 0.4f,
        HairLength = 0.6f,
        Body =
        [
            new(0, 45.6f, 45.6f, 0),
            new(0.44f, 50, 43.2f, 3.4f),
            new(1.54f, 52, 41.6f, 5.1f),
            new(3.7f, 53.2f, 40.6f, 6.2f),
            new(7, 54, 39.8f, 7),
            new(9.4f, 57, 39.2f, 8.8f),
            new(11.6f, 63, 38.6f, 12),
            new(14.6f, 69.6f, 38, 15),
            new(19, 73.8f, 37, 16.8f),
            new(24, 74.6f, 35.6f, 17),
            new(28.8f, 72.8f, 33.2f, 16.4f),
            new(33, 67.6f, 29, 15.4f),
            new(37, 62.4f, 24.4f, 14.8f),
            new(41.6f, 59.4f, 20, 15.2f),
            new(47, 58, 16.4f, 16.4f),
            new(54, 57.4f, 14.6f, 17.8f),
            new(61, 56.8f, 14.4f, 18),
            new(68, 55.6f, 18.6f, 17),
            new(74, 53.2f, 25, 15.4f),
            new(78.6f, 49.8f, 32, 12),
            new(81.4f, 46.4f, 36.6f, 7),
            new(82.6f, 43, 40, 0),
        ],
        Nose = new(0.9f, 48.6f, 3.1f, 2.2f),
        Mouth = new(7.8f, 0.3f, 0.52f) { Flews = 0.035f, Smile = 0.8f, Inside = Color.Hex(0xB8646A) },
        Eyes = new(12.6f, 0.24f, 5.5f) { Iris = Color.Hex(0x8FC4E4), IrisEdge = Color.Hex(0x4A80AC), Pupil = 0.48f, Ahead = 64, Inwards = 0.09f, Scowl = -3, Lid = 33, LowerLid = 32, Corners = 60, Rim = 0.12f, Bulge = 0 },
        Swellings =
        [
            new(15, 0.8f, 10, 0.24f, -2),
            // A soft brow with a furrow between, and edges to the muzzle.
            new(14.2f, 0.17f, 4.6f, 0.09f, 1.7f),
            new(14, 0, 6, 0.09f, -1.1f),
            new(5.5f, 0.17f, 6, 0.11f, 0.5f),
            new(18, 0.5f, 7, 0.24f, 1.2f),
            new(3, 0.46f, 4, 0.14f, 0.7f),
            new(4, 0.6f, 4.6f, 0.056f, -0.8f),
        ],
        Limbs =
        [
            Legs.Short("Fore", 42.6f, 36, 8.8f, 6, 1.8f, Color.Hex(0x8C7A66), Marks.Hem(Color.Hex(0xC4B294), 0.72f, softness: 0.2f)),
            Legs.Short("Hind", 70, 37, 9.2f, 6.4f, 1.75f, Color.Hex(0x8C7A66), Marks.Hem(Color.Hex(0xC4B294), 0.72f, softness: 0.2f)),
            // A tuft rather than a brush yet.
            new("Tail", "Hips",
                new(76, 47, 0, 4.2f, 4.2f, "Tail"),
                new(81, 44.4f, 0, 5, 5),
                new(85.4f, 38.6f, 0, 6, 5.8f, "TailMiddle"),
                new(88.2f, 31, 0, 5.6f, 5.4f, "TailEnd"),
                new(89.6f, 24.4f, 0, 3.6f, 3.4f),
                new(90.2f, 19.6f, 0, 0.2f, 0.2f)) { Merge = 3, Shaggy = 0.17f, Color = Color.Hex(0x6E6052), Marks = [Marks.Hem(Color.Hex(0x2E2926), 0.8f)] },
            // Upright like its parents', but broad and soft.
            new("Ear", "Head",
                new(24.6f, 63.6f, 9.8f, 4.6f, 7.8f, "Ear"),
                new(24.2f, 71.4f, 12.4f, 5, 7.7f),
                new(24.4f, 77.2f, 14.6f, 4.3f, 5.8f),
                new(24.7f, 81, 15.8f, 2.8f, 3.2f),
                new(24.9f, 83, 16.4f, 0.3f, 0.4f)) { Merge = 0.8f, Hollow = 0.7f, Detail = (8, 8), Color = Color.Hex(0x4C4038), Marks = [Topside(Color.Hex(0xD4BEA0)), Shell(Color.Hex(0x8E6A58))] },
        ],
        Tufts =
        [
            // Down has no locks yet but on the cheeks, the chest and the nape. Without those its head would be a ball.
            new(16, 21, (0.44f, 0.76f), 2, 5, 8) { Lift = 11, Breadth = 1.6f, Droop = 0.16f },
            new(21, 26.6f, (0.4f, 0.7f), 2, 5, 9.2f) { Lift = 14, Breadth = 1.6f, Droop = 0.24f },
            new(30, 47, (0, 0.4f), 3, 3, 9) { Lift = 12, Breadth = 1.8f },
            new(33, 47, (0.56f, 1), 3, 4, 8.6f) { Lift = 18, Breadth = 1.4f },
        ],
        Back = Color.Hex(0x3C332D),
        Side = Color.Hex(0x7E6D5C),
        Belly = Color.Hex(0xDECBAA),
        Scales = 0,
        Gloss = 0.04f,
        Marks =
        [
            // The coat runs down over shoulders and haunches.
            Marks.Patch(Color.Hex(0x7E6D5C), 46, 0.24f, 7, 0.36f, 0.5f),
            Marks.Patch(Color.Hex(0x7E6D5C), 74, 0.2f, 14, 0.46f, 0.5f),
            // Its parents' face: a brow that runs down to the nose, a pale muzzle and cheeks, a light spot above each eye.
            Marks.Front(Color.Hex(0xB4A28A), 13, 5),
            Marks.Patch(Color.Hex(0x84735F), 20, 0.98f, 9, 0.17f, 0.8f),
            Marks.Patch(Color.Hex(0x7C6B59), 6, 1, 8, 0.14f, 0.5f),
            Marks.Patch(Color.Hex(0xE4D8C2), 6, 0.2f, 13, 0.44f, 0.5f),
            Marks.Patch(Color.Hex(0xDCCEB6), 21, 0.36f, 8, 0.24f, 0.6f),
            // Eyes in a dark rim, with a pale spot above each.
            Marks.Patch(Color.Hex(0x74634F), 12.6f, 0.72f, 2.6f, 0.1f, 0.7f),
            Marks.Patch(Color.Hex(0xECDCC2), 15.6f, 0.88f, 2, 0.05f, 0.9f),
            Philtrum,
        ],
    };

    /// <summary>All ears and hind legs, with its back like a bow.</summary>
    public static readonly BeastKind Hare = new("Hare", 0.5f, Spine(19, 29, 42, 58, 72))
    {
        Voice = (620, 0.1f),
        Length = 0.8f,
        Middle = 58,
        HairLength = 0.5f,
        Manner = new() { Neck = (0, 2, 14), Tail = (0, 0, 10), Weight = 0, Hops = true },
        Body =
        [
            new(0, 54.8f, 54.8f, 0),
            new(0.8f, 60, 53, 3.4f),
            new(3.5f, 63, 50.4f, 5.8f),
            new(8, 67.4f, 48.6f, 7.8f),
            new(13, 71, 47.8f, 8.8f),
            new(19, 71.6f, 46.4f, 8.8f, 8),
            new(24, 68.4f, 43, 8.2f, 18),
            new(30, 65, 37, 8.6f, 18),
            new(38, 62.4f, 32, 9.4f, 8),
            new(48, 62.6f, 30, 10, -4),
            new(60, 66, 28, 11.6f, -6),
            new(72, 67, 27, 12.6f),
            new(83, 62.6f, 27, 12.2f, 10),
            new(92, 54, 29, 9.8f, 14),
            new(97.5f, 47, 33, 5.4f),
            new(100, 41, 38, 0),
        ],
        Nose = new(0.7f, 58.4f, 1.9f, 1.3f) { Color = Color.Hex(0xA8685C) },
        Mouth = new(3.8f, 0.24f, 0.5f) { Smile = 0.5f, Inside = Color.Hex(0xB06A66) },
        Eyes = new(10, 0.36f, 2.9f) { Iris = Color.Hex(0x8A5A24), IrisEdge = Color.Hex(0x2A180C), Pupil = 0.62f, Ahead = 18, Lid = 66, Bulge = 0.35f },
        Limbs =
        [
            Legs.Fore(36, 40, 5, 0.9f, 1, Color.Hex(0xB78F62)).Sunk(0.62f) with { Merge = 5 },
            Legs.Hind(74, 44, 7, 1.3f, 1.35f, Color.Hex(0xB78F62)) with { Merge = 5 },
            new("Tail", "Hips", new(96, 44, 0, 2.4f, 2.4f, "Tail"), new(101, 47, 0, 4, 3.8f), new(105, 50, 0, 0.2f, 0.2f)) { Merge = 1, Detail = (6, 7), Color = Color.Hex(0xF6F0E4) },
            new("Ear", "Head", new(17, 68.6f, 3.4f, 1.6f, 2.6f, "Ear"), new(19.4f, 77.6f, 4.8f, 1.9f, 3.7f), new(22.4f, 89, 6.4f, 1.6f, 3.5f), new(25, 99, 7.4f, 0.3f, 0.9f))
            {
                Merge = 0.8f,
                Hollow = 0.7f,
                Detail = (8, 8),
                Color = Color.Hex(0x9C7448),
                Marks = [Topside(Color.Hex(0xE2B89C)), Marks.Hem(Color.Hex(0x221A18), 0.86f)],
            },
        ],
        Back = Color.Hex(0x7E5B38),
        Side = Color.Hex(0xB18655),
        Belly = Color.Hex(0xF2E8D6),
        Scales = 0,
        Gloss = 0.04f,
        Marks =
        [
            // The coat runs down over shoulders and thighs.
            Marks.Patch(Color.Hex(0xB18655), 36, 0.34f, 8, 0.34f, 0.4f),
            Marks.Patch(Color.Hex(0xB18655), 77, 0.3f, 15, 0.4f, 0.4f),
            Marks.Patch(Color.Hex(0xEAD9BC), 10, 0.56f, 3.6f, 0.26f, 0.4f),
            Philtrum,
        ],
    };

    /// <summary>Red, black-stockinged, and half of it is tail.</summary>
    public static readonly BeastKind Fox = new("Fox", 0.7f, Spine(20, 29, 44, 62, 80))
    {
        Voice = (380, 0.45f),
        Length = 1.2f,
        Middle = 65,
        Manner = new() { Neck = (6, 14, 20), Tail = (0, 4, 14), Weight = 0.1f },
        Body =
        [
            new(0, 45.9f, 45.9f, 0),
            new(0.3f, 48.4f, 44.7f, 1.4f),
            new(0.9f, 49.6f, 44, 2.1f),
            new(2.4f, 50.2f, 43.5f, 2.5f),
            new(6, 50.8f, 43.1f, 3),
            new(10, 52.5f, 42.6f, 4.4f),
            new(12.5f, 56.3f, 41.9f, 7),
            new(15, 59.7f, 41, 9.1f),
            new(19, 61.6f, 39.3f, 11.5f, 4),
            new(22.5f, 60.3f, 37.9f, 9.9f, 8),
            new(27, 59.2f, 35.3f, 8, 10),
            new(33, 58.8f, 32.6f, 7.6f, 6),
            new(40, 58.4f, 30.4f, 8),
            new(48, 57.6f, 29.6f, 8.2f),
            new(58, 56.4f, 30, 7.8f),
            new(69, 56, 32.6f, 7),
            new(79, 56.6f, 35.6f, 6.8f),
            new(88, 56, 36, 7.4f),
            new(95, 53, 38, 6),
            new(98.5f, 50, 41, 3.6f),
            new(100, 46, 44, 0),
        ],
        Face = 15,
        Nose = new(0.6f, 48.6f, 1.6f, 1.25f),
        Mouth = new(10, 0.22f, 0.56f) { Smile = 0.5f, Teeth = 4, ToothLength = 0.8f, Inside = Color.Hex(0x8C3A40) },
        Eyes = new(12.4f, 0.3f, 3.3f) { Iris = Color.Hex(0xE0A03C), IrisEdge = Color.Hex(0x6A3410), Pupil = 0.42f, Ahead = 58, Scowl = 12, Lid = 27, LowerLid = 22, Corners = 44, Rim = 0.12f, Bulge = 0.05f },
        Swellings =
        [
            new(13.6f, 0.19f, 3.2f, 0.09f, 0.9f),
            new(13.6f, 0, 4, 0.09f, -0.6f),
            new(16, 0.48f, 4, 0.16f, 1),
            new(2.8f, 0.46f, 3.4f, 0.13f, 0.4f),
            new(4.6f, 0.6f, 5.4f, 0.056f, -0.35f),
        ],
        Limbs =
        [
            Legs.Fore(41, 46, 4.8f, 0.84f, 0.85f, Color.Hex(0x2C2322)),
            Legs.Hind(87, 47, 4.6f, 0.86f, 0.85f, Color.Hex(0x2C2322)),
            new("Tail", "Hips",
                new(94, 50, 0, 2.8f, 2.8f, "Tail"),
                new(101, 46.6f, 0, 3.6f, 3.5f),
                new(110, 41, 0, 6.6f, 6.2f, "TailMiddle"),
                new(119, 35, 0, 7.8f, 7.4f, "TailEnd"),
                new(128, 31, 0, 5.8f, 5.4f),
                new(134, 29, 0, 0.2f, 0.2f)) { Merge = 2, Shaggy = 0.12f, Color = Color.Hex(0xC2622E), Marks = [Topside(Color.Hex(0x98451C)), Marks.Hem(Color.Hex(0xFAF4E8), 0.8f)] },
            new("Ear", "Head", new(18.6f, 57.6f, 5.5f, 1.8f, 3.9f, "Ear"), new(18.8f, 62.4f, 7, 2.2f, 4.5f), new(19.2f, 67.9f, 8.6f, 1.6f, 3), new(19.6f, 72.3f, 9.6f, 0.1f, 0.3f))
            {
                Merge = 0.8f,
                Hollow = 0.7f,
                Detail = (6, 8),
                Color = Color.Hex(0x2A201F),
                Marks = [Topside(Color.Hex(0xF4E4CE)), Shell(Color.Hex(0x9A6A50))],
            },
        ],
        Tufts = [new(14.6f, 20.6f, (0.44f, 0.74f), 3, 4, 6.4f) { Lift = 20, Breadth = 1.5f, Droop = 0.1f }, new(24, 36, (0.7f, 1), 3, 3, 5) { Lift = 14 }],
        Back = Color.Hex(0x98451C),
        Side = Color.Hex(0xCE6C32),
        Shagginess = 0.42f,
        Belly = Color.Hex(0xF8F0E2),
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            Marks.Patch(Color.Hex(0xFAF4E8), 8, 0.06f, 15, 0.46f, 0.14f),
            // Eyes in a dark rim, from which a shade runs down beside the nose.
            Marks.Patch(Color.Hex(0x5E2C16), 12.2f, 0.76f, 2.6f, 0.1f, 0.6f),
            Marks.Patch(Color.Hex(0x5E2C16), 6.6f, 0.64f, 3.4f, 0.1f, 0.9f),
            Philtrum,
        ],
    };

    /// <summary>A wedge of muscle behind a snout, with a comb of bristles.</summary>
    public static readonly BeastKind Boar = new("Boar", 1.1f, Spine(22, 30, 44, 62, 78))
    {
        Voice = (115, 0.9f),
        Length = 1.8f,
        Middle = 62,
        Manner = new() { Neck = (0, 4, 2), Tail = (0, 20, 70), Weight = 0.6f, Gores = true },
        Body =
        [
            new(0, 36.4f, 36.4f, 0),
            new(0.2f, 39.6f, 33.2f, 3),
            new(1, 40, 32.8f, 3.3f),
            new(3, 39.6f, 32.8f, 3),
            new(9, 42.8f, 31, 4.2f),
            new(15, 48.6f, 29, 6.4f),
            new(20, 54, 27.4f, 8.6f, 8),
            new(26, 58.8f, 25.6f, 10.4f, 10),
            new(33, 61.6f, 24.4f, 12, 6),
            new(41, 62, 23.6f, 12.8f),
            new(50, 60, 23.4f, 13, 4),
            new(62, 56, 24, 12.2f, 4),
            new(74, 53, 25.6f, 11, 3),
            new(86, 50, 28, 10.2f, 4),
            new(94, 46.6f, 31, 8, 8),
            new(98.5f, 42, 35, 4.4f),
            new(100, 39, 38, 0),
        ],
        Mouth = new(10, 0.28f, 0.22f) { Inside = Color.Hex(0x8C4A48) },
        Face = 18,
        Eyes = new(15.4f, 0.29f, 2.4f) { Iris = Color.Hex(0xB0662C), IrisEdge = Color.Hex(0x3A1C0E), Pupil = 0.46f, Ahead = 38, Scowl = 16, Lid = 28, LowerLid = 26, Corners = 52, Rim = 0.12f, Bulge = 0.05f },
        Swellings =
        [
            // A heavy brow, jowls, and lips that the tusks push up.
            new(17, 0.18f, 4, 0.1f, 1.3f),
            new(18.4f, 0.5f, 6, 0.2f, 1.3f),
            new(7.4f, 0.52f, 3.4f, 0.12f, 0.8f),
        ],
        Limbs =
        [
            Legs.Fore(36, 37, 7.6f, 1.6f, -1.3f, Color.Hex(0x241C1A)) with { Merge = 5.5f },
            Legs.Hind(84, 38, 7.2f, 1.5f, -1.3f, Color.Hex(0x241C1A)) with { Merge = 5.5f },
            new("Tail", "Hips", new(96.6f, 45, 0, 1, 1, "Tail"), new(101, 41, 0, 0.8f, 0.8f), new(103, 33, 0, 1.3f, 1.2f), new(104, 27, 0, 0.1f, 0.1f)) { Detail = (8, 5), Color = Color.Hex(0x241C1A) },
            new("Ear", "Head", new(20, 51, 5.4f, 1.9f, 3.2f, "Ear"), new(21.2f, 55.2f, 8, 2, 3.7f), new(22.2f, 58.8f, 10.4f, 1.5f, 2.8f), new(23, 61.4f, 12, 0.2f, 0.5f)) { Merge = 0.8f, Hollow = 0.7f, Detail = (6, 8), Color = Color.Hex(0x2E2420), Marks = [Topside(Color.Hex(0x6E5448))] },
            new("Tusk", "Jaw", new(7.8f, 33, 2.4f, 1.2f, 1.1f), new(6.6f, 34.4f, 4.6f, 1.15f, 1.05f), new(6.4f, 37, 5.9f, 0.85f, 0.75f), new(7.8f, 39.6f, 6, 0.1f, 0.1f)) { IsBare = true, Detail = (6, 6), Color = Color.Hex(0xF2E8CE) },
        ],
        Tufts =
        [
            new(20, 60, (0, 0.07f), 14, 1, 8) { Lift = 44 },
            new(22, 54, (0.08f, 0.3f), 8, 2, 7) { Lift = 20 },
            new(14, 24, (0.6f, 0.9f), 3, 3, 5) { Lift = 22 },
        ],
        Back = Color.Hex(0x32261F),
        Side = Color.Hex(0x7E6248),
        Belly = Color.Hex(0x3A2E28),
        Shagginess = 0.55f,
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            // Pale flanks between a dark mane and dark legs.
            Marks.Patch(Color.Hex(0x987A5A), 64, 0.5f, 26, 0.24f, 0.7f),
            Marks.Front(Color.Hex(0x7A6454), 10, 4),
            Marks.Patch(Color.Hex(0x8C7460), 19, 0.36f, 6, 0.24f, 0.7f),
            Marks.Patch(Color.Hex(0x2C221E), 15, 0.72f, 3, 0.12f, 0.7f),
            Marks.Front(Color.Hex(0x74524A), 1, 0.4f),
            Nostrils(36.6f, 1.3f, 0.8f),
        ],
    };

    /// <summary>An old boar that has outgrown all others, grizzled and scarred by many winters.</summary>
    public static readonly BeastKind Tusker = Boar with
    {
        Id = "Tusker",
        Height = 1.6f,
        Length = 2.62f,
        Voice = (80, 1),
        Back = Color.Hex(0x3E3A3C),
        Side = Color.Hex(0x8A7E72),
        Belly = Color.Hex(0x463C38),
        Shagginess = 0.7f,
    };

    /// <summary>High on its legs, without much of a tail, tufts on its ears.</summary>
    public static readonly BeastKind Lynx = new("Lynx", 0.9f, Spine(19, 30, 45, 62, 78))
    {
        Voice = (240, 0.85f),
        Length = 1.35f,
        Middle = 63,
        HairLength = 0.4f,
        Manner = new() { Neck = (4, 16, 24), Tail = (0, 8, 20), Weight = 0.25f },
        Body =
        [
            new(0, 63.4f, 63.4f, 0),
            new(0.4f, 67.4f, 62.2f, 2.2f),
            new(1.2f, 69, 61.2f, 3.2f),
            new(2.8f, 70, 60.6f, 4),
            new(5.5f, 71.6f, 60.2f, 5),
            new(8, 74.8f, 60.4f, 6.4f),
            new(12, 77.6f, 59.6f, 7.8f),
            new(17, 78, 57.8f, 8.8f, 6),
            new(22, 76, 54, 8.2f, 18),
            new(28, 73, 48, 7.8f, 24),
            new(35, 70, 42, 8.2f, 18),
            new(43, 67.6f, 38.6f, 9, 6),
            new(52, 66, 37.6f, 9.2f),
            new(63, 66, 39, 8.8f),
            new(74, 67.6f, 42, 8.2f, -3),
            new(85, 68.6f, 44, 8.8f),
            new(93, 66, 46, 7.6f),
            new(98, 62, 50, 4.8f),
            new(100, 58, 54, 0),
        ],
        Swellings = [new(2.8f, 0.48f, 2.6f, 0.2f, 0.7f), new(13, 0.55f, 4, 0.2f, 0.9f)],
        Nose = new(0.8f, 67.9f, 1.6f, 1.1f) { Color = Color.Hex(0x9A5A50) },
        Mouth = new(6.4f, 0.22f, 0.48f) { Smile = 0.5f, Teeth = 3, ToothLength = 1.3f, Inside = Color.Hex(0x9A4A4C) },
        Eyes = new(7.6f, 0.35f, 2.2f) { Iris = Color.Hex(0xC9C24A), IrisEdge = Color.Hex(0x6A6A1E), Pupil = 0.42f, Slit = 0.35f, Ahead = 58, Scowl = 18, Lid = 40, LowerLid = 44, Rim = 0.1f },
        Limbs =
        [
            Legs.Fore(41, 55, 5.6f, 0.95f, 1.2f, Color.Hex(0xC7A47C), Marks.Spots(Color.Hex(0x4E3826), 5.5f, 0.24f)) with { Claws = 0 },
            Legs.Hind(84, 60, 5.6f, 1, 1.15f, Color.Hex(0xC7A47C), Marks.Spots(Color.Hex(0x4E3826), 5.5f, 0.24f)) with { Claws = 0 },
            new("Tail", "Hips", new(96, 61, 0, 2.2f, 2.2f, "Tail"), new(101, 58, 0, 2.5f, 2.4f), new(106, 53, 0, 2.7f, 2.6f), new(108.4f, 50, 0, 0.2f, 0.2f)) { Merge = 1.6f, Detail = (8, 7), Marks = [Marks.Hem(Color.Hex(0x1E1716), 0.6f)] },
            new("Ear", "Head",
                new(15.4f, 75.4f, 4.4f, 1.4f, 3, "Ear"),
                new(15.6f, 79.4f, 5.6f, 1.5f, 2.9f),
                new(16, 83, 6.6f, 0.9f, 1.5f),
                new(16.6f, 86, 7.2f, 0.5f, 0.6f),
                new(17.6f, 92, 7.8f, 0.1f, 0.1f)) { Merge = 0.8f, Hollow = 0.7f, Detail = (8, 8), Color = Color.Hex(0x5A4636), Marks = [Topside(Color.Hex(0xE0D0B8)), Shell(Color.Hex(0x9A7460)), Marks.Hem(Color.Hex(0x171212), 0.62f)] },
        ],
        Tufts = [new(13, 19.5f, (0.5f, 0.86f), 3, 5, 6) { Lift = 30 }],
        Back = Color.Hex(0xA07850),
        Side = Color.Hex(0xCDA97E),
        Belly = Color.Hex(0xE8D9C2),
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            Marks.Spots(Color.Hex(0x4E3826), 5.5f, 0.3f, low: 0.3f),
            Marks.Spots(Color.Hex(0x7A5C40), 3.6f, 0.36f, high: 0.3f),
            Marks.Front(Color.Hex(0xC8A078), 14, 3),
            Marks.Patch(Color.Hex(0xFAF4E8), 5, 0.16f, 9, 0.4f, 0.3f),
            // A line from the eye, another along the ruff, and dark rims below the brow.
            Marks.Patch(Color.Hex(0x4E3826), 12.6f, 0.56f, 4, 0.045f, 0.5f),
            Marks.Patch(Color.Hex(0x4E3826), 15, 0.4f, 3.4f, 0.05f, 0.5f),
            Marks.Patch(Color.Hex(0xFAF4E8), 7.8f, 0.84f, 1.5f, 0.09f, 0.6f),
            Philtrum,
        ],
    };

    /// <summary>Low, broad and never tired of a fight, with a pale band from the shoulders to the tail.</summary>
    public static readonly BeastKind Wolverine = new("Wolverine", 0.8f, Spine(19, 28, 43, 60, 78))
    {
        Voice = (175, 1),
        Length = 1.6f,
        Middle = 60,
        Manner = new() { Neck = (4, 10, 8), Tail = (4, 12, 30), Weight = 0.6f, Sits = false },
        SkinDetail = 1,
        Body =
        [
            new(0, 36, 36, 0),
            new(0.4f, 38.8f, 33.4f, 2.2f),
            new(1.2f, 40, 32.4f, 3.2f),
            new(3, 40.8f, 31.6f, 3.9f),
            new(6, 41.6f, 30.8f, 4.7f),
            new(8.2f, 43.2f, 30, 6.2f),
            new(10.4f, 46.2f, 29, 8.4f),
            new(13, 48.8f, 27.6f, 10.2f),
            new(17, 50, 25.6f, 11.2f),
            new(21.4f, 49.2f, 23, 10.6f, 5),
            new(27, 48.8f, 19.8f, 11, 7),
            new(35, 50.4f, 17.4f, 12.6f, 3),
            new(44, 51, 16.4f, 13.4f),
            new(55, 52, 16.6f, 13.4f, -3),
            // The back is highest above the loins.
            new(67, 53.2f, 18, 13.4f),
            new(78, 52.2f, 20, 13.6f, 3),
            new(87, 48, 22, 12.4f, 6),
            new(94.4f, 41, 25.4f, 9),
            new(98.6f, 35, 29, 4.8f),
            new(100, 32, 31, 0),
        ],
        Face = 16,
        Nose = new(0.7f, 38.2f, 2.2f, 1.6f),
        Mouth = new(8.6f, 0.26f, 0.42f) { Flews = 0.03f, Smile = 0.6f, Teeth = 5, ToothLength = 1.1f, Overbite = 0.5f, Inside = Color.Hex(0x8C3A40) },
        Eyes = new(10.4f, 0.29f, 2.1f) { Iris = Color.Hex(0xD08C3A), IrisEdge = Color.Hex(0x3A200E), Pupil = 0.46f, Ahead = 52, Scowl = 26, Lid = 20, LowerLid = 22, Corners = 50, Rim = 0.12f, Bulge = 0.05f },
        Swellings =
        [
            new(11.8f, 0.19f, 3.2f, 0.1f, 1.2f),
            new(12.6f, 0, 4.2f, 0.09f, -0.7f),
            new(16.5f, 0.48f, 5, 0.24f, 1.4f),
            new(3.6f, 0.46f, 4, 0.14f, 0.5f),
            new(4.6f, 0.6f, 5, 0.056f, -0.45f),
            // Shoulders and haunches of one that digs and climbs.
            new(38, 0.46f, 11, 0.36f, 1.4f),
            new(80, 0.48f, 11, 0.34f, 1.3f),
        ],
        Limbs =
        [
            Legs.Fore(37, 34, 9, 2.4f, 1.55f, Color.Hex(0x211814)).Sunk(0.78f) with { Claws = 1.1f, Merge = 5, Fringe = (0.24f, 0.56f, 8, 4) },
            Legs.Hind(81, 34, 9, 2.2f, 1.55f, Color.Hex(0x211814)) with { Claws = 0.8f, Merge = 5, Fringe = (0.28f, 0.52f, 7, 4) },
            new("Tail", "Hips",
                new(94, 37, 0, 3, 3, "Tail"),
                new(100, 33.6f, 0, 4.8f, 4.4f),
                new(105.4f, 27.4f, 0, 6.6f, 5.8f, "TailMiddle"),
                new(109.6f, 20, 0, 7, 5.8f, "TailEnd"),
                new(112.6f, 13.6f, 0, 5, 4),
                new(114.4f, 8.6f, 0, 0.2f, 0.2f)) { Merge = 2.4f, Shaggy = 0.3f, Detail = (12, 8), Color = Color.Hex(0x241A16) },
            new("Ear", "Head",
                new(17, 45, 8.4f, 2, 3, "Ear"),
                new(17.2f, 47.6f, 9.8f, 2, 3.1f),
                new(17.4f, 49.6f, 10.8f, 1.4f, 2.4f),
                new(17.6f, 50.6f, 11.2f, 0.2f, 0.8f)) { Merge = 1, Hollow = 0.6f, Detail = (6, 8), Color = Color.Hex(0x2C201A), Marks = [Topside(Color.Hex(0x4A382C)), Marks.Hem(Color.Hex(0x9C8262), 0.8f)] },
        ],
        Tufts =
        [
            new(13.4f, 19.6f, (0.42f, 0.78f), 3, 5, 7) { Lift = 20, Breadth = 1.4f, Droop = 0.12f },
            new(22, 42, (0, 0.3f), 4, 3, 8) { Lift = 10, Breadth = 1.1f },
            // Its coat hangs down like a skirt.
            new(44, 92, (0.52f, 0.84f), 8, 3, 10) { Lift = 10, Breadth = 1, Droop = 0.35f },
            new(42, 97, (0, 0.5f), 8, 4, 8) { Lift = 8, Breadth = 1.1f, Droop = 0.1f },
        ],
        Back = Color.Hex(0x241A16),
        Side = Color.Hex(0x35261E),
        Belly = Color.Hex(0x201713),
        Shagginess = 0.5f,
        Scales = 0,
        Gloss = 0.07f,
        Marks =
        [
            Sash(Color.Hex(0x94724E)),
            Marks.Front(Color.Hex(0x2C201B), 9, 3),
            // A pale brow from ear to ear above a dark mask.
            Marks.Patch(Color.Hex(0x7E674E), 15, 0.86f, 3, 0.2f, 0.7f),
            Marks.Patch(Color.Hex(0x6E583F), 18.6f, 0.56f, 3, 0.2f, 0.8f),
            // Eyes in the shade would not be seen without a line of light above them.
            Marks.Patch(Color.Hex(0x8A7054), 12.4f, 0.8f, 1.4f, 0.05f, 0.9f),
            Marks.Patch(Color.Hex(0xA68458), 25, 0.08f, 3, 0.14f, 0.6f),
            Philtrum,
        ],
    };

    /// <summary>A hill of fur with a hump on it.</summary>
    public static readonly BeastKind Bear = new("Bear", 1.7f, Spine(20, 29, 44, 62, 78))
    {
        Voice = (78, 0.95f),
        Length = 2.5f,
        Middle = 62,
        Manner = new() { Neck = (6, 10, 8), Tail = (0, 0, 0), Weight = 1 },
        Body =
        [
            new(0, 50, 50, 0),
            new(0.4f, 53, 47, 2.6f),
            new(1.3f, 54.6f, 45.8f, 3.7f),
            new(3.4f, 55.4f, 45, 4.3f),
            new(7, 56, 44, 5),
            new(9.6f, 57.8f, 43, 6.6f),
            new(11.8f, 61.8f, 42, 9.2f),
            new(14.6f, 65.8f, 40.6f, 11.8f),
            new(19, 67.8f, 38, 13.4f, 3),
            new(24, 66.4f, 34.4f, 13, 8),
            new(31, 67.8f, 29.4f, 14, 8),
            new(39, 70.8f, 25.4f, 15.6f, 4),
            new(47, 69.4f, 23.2f, 16.6f),
            new(58, 66.2f, 22.4f, 17.2f, 2),
            new(70, 64.8f, 22.8f, 17),
            new(82, 64, 24.6f, 16.4f),
            new(91, 60, 28.8f, 13.6f, 6),
            new(97, 53, 36, 8.4f),
            new(100, 47, 43, 0),
        ],
        Face = 16,
        Nose = new(1, 52.8f, 2.7f, 1.9f),
        Mouth = new(9.6f, 0.28f, 0.44f) { Flews = 0.04f, Smile = 0.8f, Teeth = 4, ToothLength = 0.8f, Inside = Color.Hex(0x8C3A40) },
        Eyes = new(11.6f, 0.28f, 2.5f) { Iris = Color.Hex(0x9A5E28), IrisEdge = Color.Hex(0x3A200E), Pupil = 0.5f, Ahead = 54, Scowl = 10, Lid = 30, LowerLid = 28, Corners = 56, Rim = 0.12f, Bulge = 0.05f },
        Swellings =
        [
            // A heavy brow with a furrow in it, cheeks, and lips that hang over the jaw.
            new(13, 0.19f, 3.6f, 0.1f, 1.5f),
            new(13.6f, 0, 4.4f, 0.09f, -0.9f),
            new(18, 0.5f, 6, 0.26f, 1.6f),
            new(3.8f, 0.45f, 4.4f, 0.14f, 0.6f),
            new(4.8f, 0.6f, 5.4f, 0.056f, -0.5f),
        ],
        Limbs =
        [
            Legs.Fore(40, 45, 9, 1.75f, 1.7f, Color.Hex(0x3A2416)) with { Claws = 0.9f, Merge = 6.5f },
            Legs.Hind(81, 44, 9.2f, 1.65f, 1.75f, Color.Hex(0x3A2416)) with { Claws = 0.7f, Merge = 6.5f },
            new("Tail", "Hips", new(96, 52, 0, 1.8f, 1.8f, "Tail"), new(100, 49.4f, 0, 2, 2), new(102.4f, 46.6f, 0, 0.2f, 0.2f)) { Merge = 1, Detail = (5, 6) },
            new("Ear", "Head", new(18, 61.6f, 8.6f, 2.2f, 3.2f, "Ear"), new(18, 65.6f, 10.2f, 2.2f, 3.6f), new(18.2f, 68.4f, 11, 1.6f, 2.8f), new(18.3f, 69.6f, 11.2f, 0.2f, 0.8f)) { Merge = 0.8f, Hollow = 0.6f, Detail = (6, 8), Color = Color.Hex(0x452C1B), Marks = [Topside(Color.Hex(0x7A5A40))] },
        ],
        Tufts =
        [
            new(15, 24, (0.42f, 0.8f), 3, 5, 7) { Lift = 18, Breadth = 1.4f, Droop = 0.15f },
            new(26, 50, (0, 0.3f), 4, 3, 7) { Lift = 14, Breadth = 1.2f },
        ],
        Back = Color.Hex(0x432A1A),
        Side = Color.Hex(0x6E482C),
        Belly = Color.Hex(0x34221A),
        Shagginess = 0.45f,
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            // Gold on its hump, and a pale collar across the chest. It ends before the legs, which would cut it off.
            Marks.Patch(Color.Hex(0x9C6E40), 42, 0.94f, 12, 0.34f, 0.6f),
            Marks.Patch(Color.Hex(0xA88256), 28.5f, 0, 4, 0.16f, 0.9f),
            Marks.Patch(Color.Hex(0x74502F), 20, 0.5f, 8, 0.4f, 0.6f),
            Marks.Front(Color.Hex(0xB08C66), 8.6f, 2),
            Marks.Patch(Color.Hex(0x5A3C26), 7, 1, 6, 0.14f, 0.6f),
            // Eyes in the shade, below a lighter brow.
            Marks.Patch(Color.Hex(0x36221A), 11.4f, 0.7f, 2.6f, 0.11f, 0.6f),
            Marks.Patch(Color.Hex(0x9A7048), 14.4f, 0.9f, 2.6f, 0.06f, 0.9f),
            Philtrum,
        ],
    };

    /// <summary>A hill on thin legs: all its weight is in its shoulders, and its head hangs low before them.</summary>
    public static readonly BeastKind Bison = new("Bison", 1.6f, Spine(21, 28, 43, 62, 80))
    {
        Voice = (70, 0.9f),
        Length = 2.45f,
        Middle = 60,
        Manner = new() { Neck = (0, 4, 4), Tail = (0, 10, 34), Weight = 0.9f, Gores = true },
        Body =
        [
            new(0, 32, 32, 0),
            new(0.4f, 36, 28.4f, 3.2f),
            new(1.4f, 37.6f, 27, 4.4f),
            new(3.6f, 39.4f, 26.2f, 4.9f),
            new(7.4f, 42.8f, 26, 5.2f),
            new(11.4f, 47.6f, 26.2f, 6.8f),
            new(15.4f, 52.6f, 26.4f, 9.4f),
            new(19.4f, 55.4f, 26, 10.4f),
            new(24, 56.6f, 24, 10.2f, -4),
            new(30, 60.4f, 20.6f, 11.4f, -8),
            new(36.6f, 65, 18, 13.4f, -4),
            new(43, 66.4f, 17.4f, 14.2f),
            new(51, 64.4f, 18.8f, 13.8f, 4),
            new(60, 59.8f, 21.6f, 12.6f, 6),
            new(70, 56.4f, 25, 11.6f, 3),
            new(80, 55.6f, 28, 11.2f),
            new(89, 53.6f, 31, 10.6f),
            new(95.4f, 49.4f, 35, 8.4f),
            new(99, 45, 38.4f, 4.8f),
            new(100, 42, 41, 0),
        ],
        Face = 18,
        Nose = new(0.9f, 32.6f, 3.8f, 2.9f) { Color = Color.Hex(0x2A2422) },
        Mouth = new(7, 0.24f, 0.3f) { Inside = Color.Hex(0x8C5A58) },
        Eyes = new(12.6f, 0.36f, 2) { Iris = Color.Hex(0x7C4620), IrisEdge = Color.Hex(0x1C0F08), Pupil = 0.5f, Ahead = 30, Scowl = 20, Lid = 24, LowerLid = 26, Corners = 54, Rim = 0.12f, Bulge = 0.08f },
        Swellings =
        [
            new(13.4f, 0.27f, 3.4f, 0.1f, 1),
            new(16, 0, 5, 0.2f, 1.2f),
            new(42, 0.46f, 12, 0.34f, 1.6f),
            new(56, 0.55f, 7, 0.3f, -0.8f),
            new(84, 0.44f, 10, 0.3f, 1.2f),
        ],
        Limbs =
        [
            Legs.Fore(41, 44, 7.4f, 1.3f, -1.35f, Color.Hex(0x2C1E17)) with { Merge = 6, Fringe = (0.16f, 0.5f, 10, 6) },
            Legs.Hind(86, 46, 7, 1.12f, -1.35f, Color.Hex(0x35251C)) with { Merge = 5 },
            new("Tail", "Hips",
                new(97, 49, 0, 1.2f, 1.2f, "Tail"),
                new(101.4f, 44, 0, 1, 1),
                new(103, 35, 0, 0.9f, 0.9f),
                new(103.8f, 26, 0, 1.6f, 1.5f),
                new(104.4f, 20, 0, 2, 1.8f),
                new(104.8f, 14, 0, 0.2f, 0.2f)) { Merge = 1, Detail = (9, 6), Color = Color.Hex(0x261A15) },
            new("Ear", "Head", new(20.4f, 48, 8.4f, 1.2f, 2, "Ear"), new(21.4f, 47.8f, 12, 1.6f, 2.5f), new(22.4f, 46.8f, 15, 1.1f, 1.8f), new(23, 46, 16.6f, 0.1f, 0.3f)) { Merge = 0.8f, Hollow = 0.6f, Detail = (6, 8), Color = Color.Hex(0x33231A), Marks = [Topside(Color.Hex(0x6E5440))] },
            // What hangs from its throat is as dark and thick as it is long.
            new("Beard", "Head", new(12, 29, 0, 5, 3.4f), new(14, 23.6f, 0, 4, 2.6f), new(17, 18.4f, 0, 2.2f, 1.5f), new(20, 13.6f, 0, 0.2f, 0.2f)) { Merge = 3, Shaggy = 0.3f, Detail = (8, 8), Color = Color.Hex(0x241813) },
            new("Horn", "Head", new(18.4f, 51, 6.4f, 2.5f, 2.5f), new(18.4f, 52, 11, 2.3f, 2.3f), new(17.8f, 54.8f, 14.8f, 1.9f, 1.9f), new(17, 59.4f, 16.2f, 1.3f, 1.3f), new(16.8f, 63.6f, 15, 0.1f, 0.1f))
            {
                IsBare = true,
                Detail = (10, 8),
                Color = Color.Hex(0x4E443C),
                Marks = [Marks.Hem(Color.Hex(0x1E1A18), 0.66f, softness: 0.25f)],
            },
        ],
        Tufts =
        [
            // A mop between the horns, a beard, a mane that hangs to the knees, and a cape over the hump.
            new(13, 21, (0, 0.24f), 3, 3, 7) { Lift = 26, Breadth = 1.5f, Droop = 0.2f },
            new(17, 30, (0.3f, 0.62f), 4, 4, 9) { Lift = 16, Breadth = 1.2f, Droop = 0.3f },
            new(6, 20, (0.84f, 1), 6, 2, 12) { Lift = 58, Breadth = 1.1f, Droop = 0.2f },
            new(20, 46, (0.62f, 1), 6, 5, 10) { Lift = 15, Breadth = 1, Droop = 0.4f },
            new(25, 57, (0, 0.56f), 8, 6, 8) { Lift = 8, Breadth = 0.9f, Droop = 0.3f },
        ],
        Back = Color.Hex(0x3E2A1F),
        Side = Color.Hex(0x523928),
        Belly = Color.Hex(0x30211A),
        Shagginess = 0.5f,
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            // A sunburnt cape over the shoulders, a head as dark as the beard.
            Marks.Patch(Color.Hex(0x7A5434), 43, 0.86f, 17, 0.42f, 0.5f),
            Marks.Patch(Color.Hex(0x33231A), 36, 0.1f, 16, 0.36f, 0.5f),
            Marks.Front(Color.Hex(0x2E2019), 23, 5, 10),
            Marks.Patch(Color.Hex(0x77614E), 1, 0.4f, 2, 0.7f, 0.6f),
            Marks.Patch(Color.Hex(0x54402F), 12.6f, 0.66f, 3, 0.14f, 0.8f),
        ],
    };

    /// <summary>Carries a crown, and a dark mane below it.</summary>
    public static readonly BeastKind Stag = new("Stag", 1.6f, Spine(18, 34, 46, 64, 80))
    {
        Voice = (150, 0.6f),
        Length = 2.2f,
        Middle = 66,
        HairLength = 0.2f,
        Manner = new() { Neck = (0, 8, 22), Tail = (0, 0, 40), Weight = 0.35f, Gores = true },
        Body = DeerBody(1.14f),
        Swellings = DeerMuscles,
        Nose = DeerNose,
        Mouth = new(5.4f, 0.24f, 0.4f) { Smile = 0.5f, Inside = Color.Hex(0xA05A58) },
        Eyes = DeerEyes,
        Limbs =
        [
            Legs.Fore(43, 60, 5.4f, 0.82f, -1.25f, Color.Hex(0x7E5638)),
            Legs.Hind(87, 63, 5.4f, 0.86f, -1.25f, Color.Hex(0x7E5638)),
            DeerTail,
            DeerEar,
            Antler(new(14.6f, 83.2f, 2.4f, 1.7f, 1.7f), new(17.4f, 90.2f, 6.4f, 1.6f, 1.6f), new(21, 99.2f, 11.4f, 1.4f, 1.4f), new(21.6f, 110.2f, 14.4f, 1.1f, 1.1f), new(18.6f, 120.2f, 13.4f, 0.3f, 0.3f)),
            Antler(new(15.6f, 86.2f, 4, 1.2f, 1.2f), new(11, 89.2f, 5.4f, 1.1f, 1.1f), new(7.6f, 95.2f, 6, 0.3f, 0.3f)),
            Antler(new(20, 96.8f, 10.4f, 1.2f, 1.2f), new(15.4f, 100.2f, 13, 0.9f, 0.9f), new(13, 107.2f, 14.4f, 0.3f, 0.3f)),
            Antler(new(21.6f, 107.2f, 13.8f, 1.1f, 1.1f), new(25, 112.2f, 16.8f, 0.8f, 0.8f), new(26.4f, 119.2f, 18, 0.3f, 0.3f)),
        ],
        Tufts = [new(24, 40, (0.5f, 0.95f), 6, 5, 7) { Lift = 9 }],
        Back = Color.Hex(0x8E5E3A),
        Side = Color.Hex(0xBE8854),
        Belly = Color.Hex(0xE2C8A0),
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            Marks.Patch(Color.Hex(0x8C5836), 30, 0.3f, 11, 0.7f, 0.3f),
            Marks.Patch(Color.Hex(0xF6E6C4), 99, 0.5f, 6, 0.8f, 0.2f),
            Marks.Patch(Color.Hex(0xF4E6CC), 3, 0.5f, 2, 0.6f, 0.7f),
            Philtrum,
        ],
    };

    /// <summary>Slender, spotted and all attention.</summary>
    public static readonly BeastKind Deer = new("Deer", 1.2f, Spine(18, 34, 46, 64, 80))
    {
        Voice = (330, 0.2f),
        Length = 1.65f,
        Middle = 66,
        HairLength = 0.3f,
        Shagginess = 0.42f,
        Manner = new() { Neck = (0, 6, 20), Tail = (0, 0, 60), Weight = 0.1f, Gores = true },
        Body = DeerBody(1),
        Swellings = DeerMuscles,
        Nose = DeerNose,
        Mouth = new(5.4f, 0.24f, 0.4f) { Smile = 0.5f, Inside = Color.Hex(0xA05A58) },
        Eyes = DeerEyes,
        Limbs =
        [
            Legs.Fore(43, 60, 5, 0.72f, -1.15f, Color.Hex(0xB08052)),
            Legs.Hind(87, 63, 5, 0.76f, -1.15f, Color.Hex(0xB08052)),
            DeerTail,
            DeerEar,
        ],
        Back = Color.Hex(0x84552F),
        Side = Color.Hex(0xBA8655),
        Belly = Color.Hex(0xF4E6CC),
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            Marks.Spots(Color.Hex(0xF0E0C4), 4.6f, 0.19f, low: 0.55f),
            Marks.Front(Color.Hex(0xB07E50), 36, 10),
            Marks.Patch(Color.Hex(0xFBF0DA), 99, 0.5f, 5, 0.8f, 0.2f),
            Marks.Patch(Color.Hex(0xF4E6CC), 4, 0.1f, 8, 0.36f, 0.3f),
            Marks.Patch(Color.Hex(0xF4E6CC), 3, 0.5f, 2, 0.6f, 0.7f),
            Philtrum,
        ],
    };

    /// <summary>Pale, bearded and stubborn, with horns that reach over its neck.</summary>
    public static readonly BeastKind Goat = new("Goat", 0.85f, Spine(18, 31, 44, 63, 79))
    {
        Voice = (270, 0.5f),
        Length = 1.32f,
        Middle = 63,
        HairLength = 0.7f,
        Manner = new() { Neck = (0, 8, 20), Tail = (0, 0, 10), Weight = 0.25f, Gores = true },
        Body =
        [
            new(0, 68.5f, 68.5f, 0),
            new(0.4f, 71.2f, 65.8f, 1.8f),
            new(1.6f, 72.6f, 64.6f, 2.5f),
            new(5, 75, 63.8f, 3),
            new(9, 78.6f, 64, 4),
            new(13, 81.8f, 64.8f, 4.9f),
            new(16.8f, 82, 64.4f, 5, 14),
            new(20.8f, 79, 60.6f, 4.9f, 32),
            new(25, 74.6f, 53, 5.6f, 38),
            new(30, 70, 45, 7, 34),
            new(36, 66, 37.4f, 8.8f, 20),
            new(43, 64.6f, 32, 10.2f, 6),
            new(52, 63.6f, 29.4f, 11.4f),
            new(63, 63.4f, 29, 11.8f),
            new(74, 64.2f, 31.6f, 10.8f),
            new(85, 63.6f, 35, 9.6f),
            new(92.6f, 60.4f, 39, 7.8f),
            new(97.6f, 55.6f, 44, 4.4f),
            new(100, 51.4f, 49, 0),
        ],
        Mouth = new(6.2f, 0.4f, 0.3f) { Inside = Color.Hex(0xA05A58) },
        Eyes = new(10.4f, 0.32f, 1.6f) { Iris = Color.Hex(0xE0B050), IrisEdge = Color.Hex(0x6A4418), Pupil = 0.44f, Ahead = 26, Scowl = 8, Lid = 50, Bulge = 0.3f },
        Limbs =
        [
            Legs.Fore(42, 50, 6, 0.86f, -1.2f, Color.Hex(0x4A3A30)),
            Legs.Hind(86, 52, 6.2f, 0.9f, -1.2f, Color.Hex(0x4A3A30)),
            new("Tail", "Hips", new(96, 56, 0, 1.6f, 2, "Tail"), new(100, 60, 0, 1.9f, 2.5f), new(102.6f, 64.6f, 0, 1.3f, 1.8f), new(103.4f, 67.4f, 0, 0.1f, 0.2f)) { Merge = 1, Detail = (6, 6), Color = Color.Hex(0x5A463A) },
            new("Ear", "Head", new(15.8f, 77.4f, 4, 1.1f, 1.8f, "Ear"), new(16.8f, 77.8f, 7.8f, 1.5f, 2.6f), new(18.2f, 76.6f, 11.6f, 1, 2), new(19.2f, 75, 14, 0.1f, 0.2f))
            {
                Merge = 0.6f,
                Hollow = 0.7f,
                Detail = (6, 8),
                Color = Color.Hex(0x6E5848),
                Marks = [Topside(Color.Hex(0xDCC4A8)), Shell(Color.Hex(0x8E6650))],
            },
            new("Horn", "Head", new(13.6f, 80, 2.1f, 2.1f, 1.6f), new(15.6f, 86.6f, 3, 2, 1.5f), new(20, 92, 4.4f, 1.8f, 1.3f), new(25.8f, 94.4f, 6.2f, 1.5f, 1.1f), new(31.6f, 92.6f, 8, 1, 0.8f), new(35.4f, 88, 9.2f, 0.1f, 0.1f))
            {
                IsBare = true,
                Detail = (12, 8),
                Color = Color.Hex(0x7A6A58),
                Marks = [Marks.Hem(Color.Hex(0x3A322C), 0.8f, softness: 0.2f)],
            },
            new("Beard", "Jaw", new(5.6f, 66.4f, 0, 2.4f, 1.7f), new(6.2f, 62, 0, 2.7f, 1.9f), new(7.6f, 57, 0, 2.1f, 1.4f), new(9.4f, 52.6f, 0, 0.3f, 0.2f)) { Merge = 2, Detail = (7, 7), Color = Color.Hex(0xB8A084) },
        ],
        Tufts = [new(24, 38, (0.6f, 1), 4, 4, 6) { Lift = 14 }, new(46, 88, (0.56f, 0.86f), 6, 3, 7) { Lift = 8 }],
        Back = Color.Hex(0xA8947A),
        Side = Color.Hex(0xCDBFA4),
        Belly = Color.Hex(0xE6DCC8),
        Shagginess = 0.4f,
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            // A dark line along the back and one along each flank, and a blaze between dark cheeks.
            Marks.Lines(Color.Hex(0x5A463A), 4, 40, 92, 0.24f),
            Marks.Patch(Color.Hex(0x5A463A), 60, 1, 42, 0.1f, 0.5f),
            Marks.Patch(Color.Hex(0x5A463A), 10, 0.6f, 8, 0.2f, 0.4f),
            Marks.Patch(Color.Hex(0x2A2020), 0, 0.75f, 1, 0.45f),
        ],
    };

    /// <summary>A hump with a paddle behind it, and orange teeth in a blunt face.</summary>
    public static readonly BeastKind Beaver = new("Beaver", 0.5f, Spine(18, 28, 42, 60, 78))
    {
        Voice = (290, 0.5f),
        Length = 1.1f,
        Middle = 56,
        SkinDetail = 1,
        Face = 15,
        Manner = new() { Neck = (-8, 0, 0), Tail = (14, 14, 10), Weight = 0.6f, Sits = false },
        Body =
        [
            new(0, 33, 33, 0),
            new(0.3f, 37.8f, 28, 4.6f, -20),
            new(1.4f, 40.2f, 26.2f, 6.4f, -20),
            new(4, 42.2f, 24.4f, 7.6f, -16),
            new(7, 44.2f, 22.4f, 8.8f, -8),
            new(9.6f, 47, 20.4f, 11),
            new(13, 49.6f, 18, 13.4f),
            new(17.6f, 50.2f, 15.6f, 14.6f),
            // Hardly a neck, and a back that rises to the hips.
            new(23, 48.6f, 13, 14.6f, 6),
            new(29, 49.4f, 10.4f, 14.4f, 8),
            new(36, 52.4f, 8.4f, 15.6f, 6),
            new(44, 57, 7, 17.8f),
            new(53, 61.4f, 6, 19.6f),
            new(64, 63.4f, 5.2f, 20.8f),
            new(75, 59.6f, 5.2f, 20.2f, 4),
            new(85, 50, 6.4f, 17.2f, 8),
            new(93, 37, 9, 12.4f),
            new(98, 26, 12, 7),
            new(100, 19, 16, 0),
        ],
        Nose = new(0, 38, 3.3f, 2.2f),
        Swellings =
        [
            // Full cheeks, shoulders, and haunches to sit on.
            new(14, 0.52f, 6, 0.26f, 1.8f),
            // Brows, the cushions that whiskers stand on, and lips that hang over a small jaw.
            new(11.4f, 0.17f, 3.6f, 0.1f, 0.9f),
            new(3.4f, 0.42f, 4.6f, 0.17f, 1.3f),
            new(3.6f, 0.6f, 4.2f, 0.056f, -0.7f),
            new(3, 0.84f, 5, 0.2f, -1),
            new(36, 0.5f, 10, 0.3f, 0.9f),
            new(74, 0.55f, 15, 0.34f, 1.4f),
        ],
        Mouth = new(5.4f, 0.35f, 0.44f) { Flews = 0.02f, Smile = 0.8f, Inside = Color.Hex(0x8C4A48) },
        Eyes = new(10.4f, 0.265f, 2.9f) { Iris = Color.Hex(0x7A4A24), IrisEdge = Color.Hex(0x24140C), Pupil = 0.6f, Ahead = 46, Scowl = -4, Lid = 38, LowerLid = 34, Corners = 60, Rim = 0.14f, Bulge = 0.06f },
        Limbs =
        [
            Legs.Short("Fore", 33, 18, 10.6f, 4.4f, 1.7f, Color.Hex(0x3E2A1E)),
            Legs.Short("Hind", 76, 18, 14, 6, 2.7f, Color.Hex(0x3E2A1E)) with { Toes = 2.4f },
            new("Tail", "Hips",
                // Thick and high, so that no grass parts it from the body.
                new(93, 19, 0, 6, 7.4f, "Tail"),
                new(101, 14.4f, 0, 4.6f, 8),
                new(110, 8.6f, 0, 2.4f, 11.6f, "TailMiddle"),
                new(122, 6, 0, 1.3f, 13.8f, "TailEnd"),
                new(133, 7.4f, 0, 1, 11),
                new(140, 9, 0, 0.2f, 1)) { Merge = 1.6f, IsBare = true, Color = Color.Hex(0x76665E), Marks = [Marks.Net(Color.Hex(0x2C2220), 3, 0.4f)] },
            new("Ear", "Head", new(17.6f, 42.4f, 11, 2.6f, 3.2f, "Ear"), new(17.8f, 45.6f, 12.8f, 2.8f, 3.6f), new(18, 48, 14, 2.2f, 3.1f), new(18.1f, 49.2f, 14.5f, 0.3f, 1.2f)) { Merge = 1.2f, Hollow = 0.5f, Detail = (6, 8), Color = Color.Hex(0x3E281A), Marks = [Topside(Color.Hex(0x7E5A40))] },
            // Out from under the lip, and round.
            new("Tooth", "Head", new(2.4f, 33.8f, 1.1f, 0.9f, 1.05f), new(1.1f, 31.4f, 1.1f, 0.9f, 1.08f), new(0.9f, 28.6f, 1.05f, 0.7f, 1), new(1.2f, 27.4f, 1, 0.1f, 0.5f)) { IsBare = true, Detail = (4, 6), Color = Color.Hex(0xF0A456) },
        ],
        Tufts =
        [
            new(12, 21, (0.4f, 0.8f), 3, 5, 6) { Lift = 14, Breadth = 1.5f, Droop = 0.15f },
            new(22, 90, (0, 0.92f), 12, 8, 9) { Lift = 9, Breadth = 1.3f, Droop = 0.1f },
            new(26, 88, (0, 0.16f), 9, 2, 9) { Lift = 13, Breadth = 1.1f },
        ],
        Back = Color.Hex(0x54341F),
        Side = Color.Hex(0x7A5236),
        Belly = Color.Hex(0x8E6A4A),
        Shagginess = 0.5f,
        Scales = 0,
        Gloss = 0.03f,
        Marks =
        [
            Marks.Patch(Color.Hex(0xA67C54), 6, 0.3f, 11, 0.4f, 0.6f),
            Marks.Patch(Color.Hex(0x422817), 60, 1, 40, 0.24f, 0.6f),
            Whiskers,
            Philtrum,
        ],
    };

    /// <summary>Low, broad and grey, with two black bands over a white face.</summary>
    public static readonly BeastKind Badger = new("Badger", 0.5f, Spine(19, 29, 43, 60, 78))
    {
        Voice = (190, 0.85f),
        Length = 1.05f,
        Middle = 58,
        Manner = new() { Neck = (2, 4, 4), Tail = (0, 4, 14), Weight = 0.55f, Sits = false },
        Body =
        [
            new(0, 25.2f, 25.2f, 0),
            new(0.4f, 28.6f, 24.8f, 1.7f),
            new(1.2f, 29.8f, 24, 2.3f),
            new(3, 30.4f, 23.4f, 2.9f),
            new(8, 33, 22.4f, 4.4f),
            new(13, 37, 21, 6.6f),
            new(18, 39.6f, 19.4f, 8.2f, 4),
            new(25, 42, 16, 9.8f, 6),
            new(34, 44.4f, 13, 12, 4),
            new(46, 46.6f, 11.4f, 14),
            new(60, 47.6f, 11, 15),
            new(74, 46.4f, 11.6f, 14.4f, 2),
            new(86, 42.4f, 13.4f, 12.4f, 6),
            new(94, 36.4f, 17, 9, 8),
            new(98.6f, 30.6f, 21, 5),
            new(100, 27, 25, 0),
        ],
        Nose = new(1.1f, 28.9f, 1.6f, 1.2f),
        Mouth = new(7.4f, 0.22f, 0.46f) { Smile = 0.5f, Teeth = 4, ToothLength = 0.7f, Inside = Color.Hex(0x8C4A48) },
        Eyes = new(10.2f, 0.34f, 1.8f) { Iris = Color.Hex(0x6A4020), IrisEdge = Color.Hex(0x24140C), Pupil = 0.56f, Ahead = 40, Lid = 44, LowerLid = 50, Rim = 0.3f },
        Limbs =
        [
            Legs.Fore(33, 25, 7.4f, 1.9f, 1, Color.Hex(0x1E1A1A)) with { Claws = 1.5f },
            Legs.Hind(80, 25, 7.4f, 1.6f, 1, Color.Hex(0x1E1A1A)),
            new("Tail", "Hips", new(96, 30, 0, 2.4f, 2.6f, "Tail"), new(103, 27, 0, 3.2f, 3.4f), new(110, 23, 0, 2.2f, 2.4f), new(113, 21, 0, 0.2f, 0.2f)) { Merge = 1.6f, Detail = (7, 7), Color = Color.Hex(0xB8B2A6) },
            new("Ear", "Head", new(16.4f, 36, 4.6f, 1, 1.8f, "Ear"), new(16.6f, 39, 5.8f, 1.1f, 2), new(16.8f, 41, 6.4f, 0.1f, 0.5f)) { Merge = 0.6f, Hollow = 0.6f, Detail = (4, 6), Color = Color.Hex(0x2A2424), Marks = [Marks.Hem(Color.Hex(0xF4F0E6), 0.7f)] },
        ],
        Tufts = [new(24, 46, (0.2f, 0.5f), 5, 4, 6) { Lift = 12 }, new(46, 90, (0.3f, 0.56f), 7, 4, 7) { Lift = 12 }],
        Back = Color.Hex(0x77736E),
        Side = Color.Hex(0x9C978E),
        Belly = Color.Hex(0x2A2525),
        Shagginess = 0.45f,
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            Marks.Front(Color.Hex(0xC8C1B4), 19, 3),
            Marks.Patch(Color.Hex(0x1C1818), 13.4f, 0.66f, 11.6f, 0.15f, 0.2f),
            Philtrum,
        ],
    };

    /// <summary>The wolf's own, all that it fights, and its friends.</summary>
    public static IReadOnlyList<BeastKind> All => field ??= [Wolf, Mate, Cub, .. ForestSquads.Kinds, Beaver, Badger];

    /// <summary>Makes all furs, movements and portraits in the background, so that none comes late when it is first seen.</summary>
    public static Task Prepare() => BackgroundThreads.Run(static () =>
    {
        // All is read before the loop begins. If nobody has read it yet, that builds the list and
        // keeps it for the second read below. It holds Wolf, Mate and Cub, the kinds of
        // ForestSquads, then Beaver and Badger, but it does not name Coats: a coat that is in none
        // of these gets a portrait below, but neither movements nor a texture in this loop. The
        // lambda is static, so it can capture nothing, and each kind is handled without regard to
        // the others. Keep it so, since the kinds must not depend on the order in which they are
        // done.
        ParallelWork.ForEachInBackground(All, static kind =>
        {
            // Both calls below take their parts from this one result, so the movements and the
            // texture that get prepared belong to the same kind. A new kind needs no line of its
            // own here: once it is in All, this loop reaches it.
            var looks = BeastLooks.Of(kind);
            // Movements come first and the texture after them, one after the other for the same
            // kind. Nothing in the lambda catches an exception, so a failure here would leave this
            // kind's texture unprepared as well.
            looks.Controller.Prepare();
            // The exclamation mark only quiets the compiler and checks nothing. A kind whose
            // material has no texture would throw a NullReferenceException at this place, in the
            // background and not where the animal is drawn. So whatever is put into All must have
            // looks with a texture.
            looks.Material.Texture!.Prepare();
        });
        // Union gives each kind once, in the order in which it is first met: the whole of All,
        // then those coats that were not in it. Wolf stands in both lists, as the first of All and
        // the first of Coats, and so comes up once; with plain concatenation it would come up
        // twice. The other seven coats, from SandWolf to GoldWolf, are brought in by this line.
        // Union does its work while it is enumerated, so the list is put together as
        // Portrait.Prepare goes through it.
        Portrait.Prepare(All.Union(Coats));
    });

    /// <summary>
    /// All wolves get their build here and differ in the coat's colours, until the caller changes
    /// more by "with", as Stray does with eyes and mouth. Marks on a limb are painted in the order
    /// of their array, each over the one before: on the tail the tip comes last, or the dark upper
    /// side would cover it. Mask sets how far brow and nose go from the muzzle's colour to the
    /// back's: at 1 the brow goes 0.7 of the way, at Mate's 0.25 just 0.175. A change to a section,
    /// limb or tuft here changes every wolf.
    /// </summary>
    private static BeastKind MakeWolf(string id, WolfCoat coat) => new(id, 1, Spine(21, 32, 46, 64, 80))
    {
        Voice = (125, 0.9f),
        Length = 1.6f,
        Middle = 67,
        Manner = new() { Neck = (-6, 8, 16), Tail = (0, 2, 9) },
        SkinDetail = 1,
        Face = 18,
        Shagginess = 0.42f,
        Body =
        [
            new(0, 52.4f, 52.4f, 0),
            new(0.3f, 55.8f, 50.2f, 2.2f, -22),
            new(1.2f, 57.3f, 49.2f, 3.5f, -22),
            new(3, 57.8f, 48.6f, 4.1f, -18),
            new(6, 58.2f, 48.1f, 4.5f, -10),
            new(8.8f, 58.9f, 47.6f, 5.2f),
            new(10.6f, 61.2f, 47.2f, 6.7f),
            new(12.6f, 65, 46.8f, 8.4f),
            new(15, 67.8f, 46.4f, 9.8f),
            new(18, 69.4f, 45.8f, 10.6f),
            // Behind the cheeks a neck, which widens into a deep chest.
            new(20.6f, 68.8f, 44.4f, 10.6f, 4),
            new(23, 67.2f, 41.8f, 10, 8),
            new(26.4f, 66, 37.4f, 9.4f, 12),
            new(30.6f, 65, 33.2f, 9.8f, 14),
            new(35.4f, 64, 29, 11, 12),
            new(40.4f, 62.6f, 25.8f, 12.2f, 8),
            // From the withers the back runs level to a croup that is a little lower.
            new(47, 61.2f, 24.2f, 12.6f),
            new(57, 59.4f, 25, 11.8f),
            new(68, 58.4f, 28, 11),
            new(78, 57.8f, 32, 11.8f),
            new(87, 56, 33.4f, 12.4f),
            new(94, 52.6f, 35.6f, 10.6f),
            new(98, 49.4f, 39, 5.6f),
            new(100, 45.6f, 42.6f, 0),
        ],
        Nose = new(-0.1f, 55.4f, 2.4f, 1.75f),
        Mouth = new(11, 0.24f, 0.4f) { Flews = 0.03f, Smile = 1.2f, Teeth = 5, ToothLength = 0.5f, Inside = Color.Hex(0x8C3A40) },
        Eyes = new(12, 0.275f, 3.6f) { Iris = Color.Hex(coat.Eyes), IrisEdge = Color.Hex(coat.Eyes) * 0.34f, Pupil = 0.42f, Ahead = 60, Scowl = 12, Lid = 26, LowerLid = 20, Corners = 42, Rim = 0.12f, Bulge = 0.05f },
        Swellings =
        [
            // The brows with a furrow between them, and the eyes in a hollow below.
            new(12.9f, 0.19f, 3.4f, 0.09f, 1.5f),
            new(14, 0, 5, 0.1f, -0.9f),
            new(11, 0.31f, 2.6f, 0.1f, -0.3f),
            // The cheekbone, the ruff below it, and the hollow between it and the muzzle.
            new(15.5f, 0.42f, 4, 0.12f, 1.1f),
            new(18, 0.57f, 6, 0.28f, 1.4f),
            new(9.4f, 0.4f, 2.8f, 0.13f, -0.7f),
            // The muzzle has edges above, cushions for the whiskers, and lips that hang over a narrower jaw.
            new(5.5f, 0.17f, 6.5f, 0.11f, 0.5f),
            new(3.6f, 0.46f, 4.4f, 0.13f, 0.7f),
            new(5.2f, 0.6f, 5.8f, 0.056f, -0.6f),
            new(6, 0.8f, 7, 0.19f, -0.7f),
            // Shoulder blades, and the loose coat behind them: a hollow there looked like the edge of a cape.
            new(41, 0.48f, 13, 0.4f, 1.6f),
            new(53, 0.5f, 6, 0.3f, 0.6f),
        ],
        Limbs =
        [
            // Seen from behind its legs are as grey as its back, and so is a line down the front of its forelegs.
            Legs.Fore(42.6f, 46, 8.8f, 1.26f, 1.36f, Color.Hex(coat.Legs), Stocking(coat), Rear(Color.Lerp(Color.Hex(coat.Legs), Color.Hex(coat.Back), 0.55f)), Shin(Color.Hex(coat.Back))).Sunk(0.7f) with { Merge = 6, Fringe = (0.3f, 0.7f, 12, 3.4f) },
            Legs.Hind(87, 47, 7.8f, 1.16f, 1.26f, Color.Hex(coat.Legs), Stocking(coat), Rear(Color.Lerp(Color.Hex(coat.Legs), Color.Hex(coat.Back), 0.55f)), Thigh(Color.Hex(coat.Side))) with { Fringe = (0.32f, 0.5f, 7, 3.2f) },
            new("Tail", "Hips",
                new(95, 50, 0, 3.2f, 3.2f, "Tail"),
                new(100, 46.5f, 0, 4.4f, 4.4f),
                new(105, 39, 0, 7, 7, "TailMiddle"),
                new(108, 29, 0, 8, 7.8f, "TailEnd"),
                new(109.6f, 19.4f, 0, 6.2f, 6),
                new(110.4f, 13, 0, 3.4f, 3.3f),
                new(110.8f, 8.4f, 0, 0.2f, 0.2f)) { Merge = 2.4f, Shaggy = 0.2f, Detail = (11, 8), Color = Color.Hex(coat.Side), Marks = [Marks.Hem(Color.Hex(coat.Belly), 0.5f, 0.9f, 0.3f), Topside(Color.Hex(coat.Back)), Marks.Hem(Color.Hex(coat.Tip), 0.82f)] },
            new("Ear", "Head",
                new(20.4f, 62.4f, 5.6f, 3.6f, 4.6f, "Ear"),
                new(20.2f, 67.2f, 7.2f, 3.9f, 4.7f),
                new(20.3f, 70.6f, 8.4f, 3.2f, 3.7f),
                new(20.6f, 73.2f, 9.3f, 2, 2.3f),
                new(20.8f, 74.8f, 9.8f, 0.3f, 0.5f)) { Merge = 1.4f, Hollow = 0.7f, Detail = (7, 8), Color = Color.Lerp(Color.Hex(coat.Back), Color.Hex(coat.Side), 0.3f), Marks = [Topside(Color.Lerp(Color.Hex(coat.Belly), Color.Hex(0xD2C6B4), 0.5f)), Shell(Color.Hex(0x4A3A34))] },
        ],
        Tufts =
        [
            // From the cheeks to the ruff each row is longer than the one before.
            new(14.2f, 18.6f, (0.46f, 0.74f), 2, 5, 7) { Lift = 15, Breadth = 1.5f, Droop = 0.1f },
            new(18.2f, 21.6f, (0.4f, 0.62f), 2, 5, 9.5f) { Lift = 24, Breadth = 1.4f, Droop = 0.12f },
            new(24.4f, 43, (0, 0.26f), 4, 3, 9) { Lift = 7, Breadth = 1.05f },
            new(29, 42, (0.78f, 0.98f), 3, 4, 8.6f) { Lift = 10, Breadth = 0.95f },
        ],
        Back = Color.Hex(coat.Back),
        Side = Color.Hex(coat.Side),
        Belly = Color.Hex(coat.Belly),
        Scales = 0,
        Gloss = 0.05f,
        Marks =
        [
            // A dark saddle, and a pale band behind the shoulders that lets the mane stand out from behind.
            Marks.Patch(Color.Hex(coat.Back), 78, 0.96f, 15, 0.4f, 0.5f),
            Marks.Patch(Color.Lerp(Color.Hex(coat.Back), Color.Hex(coat.Side), 0.7f), 58, 0.7f, 3.4f, 0.5f, 0.9f),
            Marks.Patch(Color.Lerp(Color.Hex(coat.Legs), Color.Hex(coat.Side), 0.5f), 100, 0.3f, 6, 0.44f, 0.6f),
            // The fold before the thigh, which opens when it lies.
            Marks.Patch(Color.Hex(coat.Side), 80, 0.3f, 9, 0.4f, 0.7f),
            // The shade behind the ruff parts the head from the neck.
            Marks.Patch(Color.Lerp(Color.Hex(coat.Side), Color.Hex(coat.Back), 0.4f), 27.5f, 0.6f, 3.4f, 0.42f, 0.9f),
            // A belly shows when it sits. Pale it would be a box between the forelegs.
            Marks.Patch(Color.Lerp(Color.Hex(coat.Side), Color.Hex(coat.Back), 0.15f), 69, 0, 16, 0.2f, 0.5f),
            // The coat runs down over the shoulder into the leg.
            Marks.Patch(Color.Lerp(Color.Hex(coat.Side), Color.Hex(coat.Back), 0.2f), 45, 0.32f, 7.5f, 0.26f, 0.7f),
            // The shade of the shoulder and the elbow.
            Marks.Patch(Color.Lerp(Color.Hex(coat.Side), Color.Hex(coat.Back), 0.7f), 50.5f, 0.26f, 3, 0.34f, 0.9f),
            // A pale muzzle and cheeks below a grizzled brow, which runs down to the nose as a dark line. From each eye another one
            // goes back to the ear, with pale fur above it.
            Marks.Front(Color.Hex(coat.Muzzle), 12, 6),
            Marks.Patch(Color.Lerp(Color.Hex(coat.Muzzle), Color.Hex(coat.Back), 0.7f * coat.Mask), 17, 0.9f, 7, 0.2f, 0.8f),
            Marks.Patch(Color.Lerp(Color.Hex(coat.Muzzle), Color.Hex(coat.Back), 0.65f * coat.Mask), 5, 1, 9, 0.2f, 0.45f),
            Marks.Patch(Color.Hex(coat.Cheeks), 9, 0.14f, 12, 0.44f, 0.5f),
            Marks.Patch(Color.Hex(coat.Cheeks), 2, 0.3f, 6, 0.42f, 0.5f),
            Marks.Patch(Color.Hex(coat.Cheeks), 19, 0.42f, 5.5f, 0.2f, 0.6f),
            Marks.Patch(Color.Lerp(Color.Hex(coat.Back), Color.Black, 0.2f), 17.6f, 0.68f, 4, 0.05f, 0.9f),
            // Eyes in a narrow dark rim, with a pale brow above: more of it makes them tired.
            Marks.Patch(Color.Lerp(Color.Hex(coat.Back), Color.Hex(coat.Muzzle), 0.2f), 12.4f, 0.8f, 3, 0.1f, 0.6f),
            Marks.Patch(Color.Lerp(Color.Hex(coat.Cheeks), Color.Hex(coat.Side), 0.35f), 14.2f, 0.88f, 1.6f, 0.04f, 1),
            // A tear's way from the eye to the muzzle.
            Marks.Patch(Color.Lerp(Color.Hex(coat.Back), Color.Hex(coat.Muzzle), 0.25f), 9.6f, 0.72f, 2, 0.06f, 0.9f),
            Whiskers,
            Philtrum,
        ],
    };

    /// <summary>
    /// The colours of one wolf, as six hex digits for Color.Hex. Back, Side, Belly, Legs and Muzzle
    /// must be given, and in this order: all are uint, so two that are swapped still compile.
    /// Cheeks and Eyes may be left out, as SandWolf does with its cheeks, which then are 0xD0C6B4.
    /// Mask and Tip are set in braces, which Mate alone does. Go through the constructor with its
    /// arguments: this is a struct, and default(WolfCoat) runs no initialisers, so Mask would be 0
    /// instead of 1 and the brow would lose its dark colour.
    /// </summary>
    private readonly record struct WolfCoat(uint Back, uint Side, uint Belly, uint Legs, uint Muzzle, uint Cheeks = 0xD0C6B4, uint Eyes = 0xC08838)
    {
        /// <summary>How dark its brow and the bridge of its nose are, 0..1.</summary>
        public float Mask { get; init; } = 1;

        /// <summary>The end of its tail.</summary>
        public uint Tip { get; init; } = 0x242124;
    }

    /// <summary>
    /// Shared by Stag and Deer. It is a property and not a field because their initialisers stand
    /// further up and run first: a static field down here would not be filled yet when they read
    /// it. Each read builds a new limb. Merge is in hundredths of the body's length: the painter
    /// gives the tail the trunk's colours at the trunk's surface, and wholly its own from 1
    /// hundredth away, which is 0.022 for the Stag's Length of 2.2 and 0.0165 for the Deer's 1.65.
    /// The root at 97 lies before the trunk's end at 100, so that the tail grows out of the rump
    /// without a gap.
    /// </summary>
    private static BeastLimb DeerTail => new("Tail", "Hips", new(97, 64, 0, 1.4f, 1.8f, "Tail"), new(101, 61, 0, 1.6f, 2.2f), new(103.4f, 55, 0, 1.3f, 1.9f), new(104, 51, 0, 0.1f, 0.2f))
    {
        Merge = 1,
        Detail = (6, 6),
        Color = Color.Hex(0xF4E4C4),
        Marks = [Topside(Color.Hex(0x6E4628))],
    };

    /// <summary>
    /// No Color is given here, unlike for the tail, so the painter lays no dye over the ear and it
    /// keeps the coat of the animal that wears it, red or spotted. The order of the marks matters:
    /// Topside is full up to 0.14 of a turn from the middle of the front and gone at 0.3, while
    /// Shell is full up to 0.05 and gone at 0.17. Shell therefore darkens the middle and leaves a
    /// pale border around it. The other way round, Topside would cover nearly all of Shell. A
    /// property for the same reason as the tail.
    /// </summary>
    private static BeastLimb DeerEar => new("Ear", "Head", new(15.6f, 80.6f, 4.2f, 1.3f, 2.1f, "Ear"), new(17, 84.4f, 8.2f, 1.8f, 3.4f), new(18.6f, 87.6f, 12, 1.3f, 2.6f), new(19.8f, 89.6f, 14.8f, 0.1f, 0.2f))
    {
        Merge = 0.6f,
        Hollow = 0.7f,
        Detail = (6, 8),
        Marks = [Topside(Color.Hex(0xDCC4A8)), Shell(Color.Hex(0x8E6650))],
    };

    /// <summary>
    /// One nose fits both animals because DeerBody scales nothing but the neck: the sections of the
    /// head, up to the one at 17.5, are the same for every thickness. It sits at the tip, where the
    /// section at 0.4 reaches from 70.8 to 75.4, and so has to be moved along when the first
    /// sections of DeerBody are changed. Its colour is almost that of Philtrum, which both animals
    /// have among their marks, so that the line below runs into the nose without a visible edge.
    /// </summary>
    private static Nose DeerNose => new(0.5f, 74.6f, 2, 1.5f) { Color = Color.Hex(0x2C2426) };

    /// <summary>
    /// Like the nose these sit on sections that DeerBody does not scale, those at 10 and 14, so
    /// Stag and Deer can share them. The Pupil is a share of the iris and no size of its own: where
    /// BeastPainter paints the eye itself, it multiplies the two, so a larger iris brings a larger
    /// pupil with it. Scowl is less than 0, the other way from the wolf's 12, as with Cub and
    /// Beaver. IrisEdge is the darker colour into which the iris passes towards its rim.
    /// </summary>
    private static Eyes DeerEyes => new(10.6f, 0.33f, 2.5f) { Iris = Color.Hex(0x6E3E1C), IrisEdge = Color.Hex(0x180E08), Pupil = 0.46f, Ahead = 42, Lid = 38, LowerLid = 50, Rim = 0.12f, Scowl = -6, Bulge = 0.2f };

    /// <summary>Cheeks, shoulders and haunches, and the hollows behind each.</summary>
    private static Swelling[] DeerMuscles =>
    [
        new(12.6f, 0.55f, 4, 0.18f, 0.5f),
        new(44, 0.42f, 8, 0.26f, 1.3f),
        new(55, 0.5f, 6, 0.3f, -0.9f),
        new(76, 0.5f, 5.4f, 0.3f, -1.1f),
        new(87, 0.4f, 8, 0.26f, 1.1f),
    ];

    /// <summary>
    /// Places of the bones along the trunk, on the scale of the sections in Body, and in the order
    /// from the snout backwards. All five are floats, so two that are swapped still compile; every
    /// call here gives them rising, as the wolf's 21, 32, 46, 64, 80. The Cub's trunk ends at 82.6
    /// and not at 100, which is why its hips lie as far forward as 69. The names must stay as they
    /// are: Footwork looks up "Body", "Chest" and "Hips" by them to hang the legs on, and ears,
    /// horns and tails name "Head" or "Hips" as their parent.
    /// </summary>
    private static Gait Spine(float head, float neck, float chest, float body, float hips) =>
        new("Body", ("Head", head), ("Neck", neck), ("Chest", chest), ("Body", body), ("Hips", hips)) { Limbs = 0 };

    /// <param name="neck">How thick the neck is; 1 for a hind's.</param>
    private static Section[] DeerBody(float neck)
    {
        // Takes the middle and half the height instead of top and bottom, so that a thicker neck
        // grows evenly up and down and its middle line stays in place. For the cut at 20.8 a hind
        // gets 75.4 + 7.2 = 82.6 and 68.2, with a width of 5.2; the Stag's 1.14 makes that about
        // 83.6 and 67.2, with a width of 5.93. Multiplying the top itself would lift it to 94 and
        // tear the neck from the head. At 33.4 the width is 9.8 for the Stag, against a fixed 10.4
        // behind it: beyond about 1.2 the neck would be wider there than the chest.
        Section Neck(float at, float middle, float half, float width, float rise) => new(at, middle + (half * neck), middle - (half * neck), width * neck, rise);
        // Sections go from the snout at 0 to the rump at 100, each further back than the one
        // before, and have no width at either end, so that the trunk closes there. Four of them
        // pass through Neck and grow with its thickness; head, chest and all behind are fixed, so
        // that the legs, ears and eyes of both deer fit. The last number tilts a cut, so that it
        // stands across the neck as that climbs towards the head: it grows from 2 at 46 to 38 at
        // 24.4 and falls to 16 at 17.5. Upright cuts would slice a steep neck aslant.
        return
        [
            new(0, 73, 73, 0),
            new(0.4f, 75.4f, 70.8f, 2.1f),
            new(2, 76.4f, 70, 2.9f),
            new(6, 78.4f, 69.4f, 3.5f),
            new(10, 82.2f, 69.4f, 4.9f),
            new(14, 85, 69.4f, 6),
            new(17.5f, 84.4f, 68.6f, 5.8f, 16),
            Neck(20.8f, 75.4f, 7.2f, 5.2f, 30),
            Neck(24.4f, 71, 8.2f, 5.6f, 38),
            Neck(28.6f, 66.4f, 10.2f, 6.8f, 36),
            Neck(33.4f, 61.4f, 13, 8.6f, 26),
            new(39, 73.4f, 41.2f, 10.4f, 13),
            new(46, 73, 37.2f, 10.8f, 2),
            new(56, 72, 37.6f, 10.8f),
            new(68, 71.4f, 40.6f, 10),
            new(80, 72.6f, 44.4f, 9.2f),
            new(89, 71, 47, 8.8f),
            new(95, 67, 50, 6.9f),
            new(98.5f, 62, 55, 3.8f),
            new(100, 59, 57.5f, 0),
        ];
    }

    /// <summary>
    /// One call makes one branch, and the Stag's crown is four: a beam and three tines. Each tine
    /// starts within the beam, or there would be a gap: the second begins at 20, 96.8, 10.4, and
    /// the beam passes there at about 20, 96.8, 10.1 while it is some 1.4 thick. Whoever bends the
    /// beam must move the tines along. IsBare makes the painter use the Color as it is, without
    /// fur, hair or any blending with the trunk at the root. The pale Hem goes by the way along a
    /// limb, which starts anew for each branch, so every tine has a light tip of its own.
    /// </summary>
    private static BeastLimb Antler(params Knot[] knots) => new("Antler", "Head", knots) { IsBare = true, Detail = (7, 6), Color = Color.Hex(0xC8AA80), Marks = [Marks.Hem(Color.Hex(0xFFF0D4), 0.6f, softness: 0.35f)] };

    /// <summary>On a leg: its rear, between the thigh and the paw.</summary>
    private static Mark Rear(Color color) => (in SkinPoint point, Color under) =>
        Marks.Over(under, color, Smooth.Step(0.3f, 0.14f, MathF.Min(point.Ray, 1 - point.Ray)) * Smooth.Step(0.36f, 0.56f, point.Height) * Smooth.Step(0.86f, 0.76f, point.Height));

    /// <summary>On a leg: the coat runs down its outside, the inside is as pale as the belly, and both end above the paw, which is paler.</summary>
    private static Mark Stocking(WolfCoat coat) => (in SkinPoint point, Color under) =>
    {
        // On a limb the painter sets Ray to the turn around it, 0 to 1, just before its marks are
        // called. On a leg 0 is the rear and 0.5 the front, and the sine is 0 at both; it is 1 at
        // 0.25, the middle of the outside, and -1 at 0.75, the middle of the inside. The painter
        // tells the outside of a thigh from the inside by the same sine, so both must keep the
        // same sign, or flank and leg would no longer match. The mark is meant for legs: elsewhere
        // Ray need not be a turn.
        float outside = MathF.Sin(point.Ray * MathF.Tau);
        // Height on a limb is the way along it, 0 at the root and 1 at the toes. This is 0 up to
        // 0.16 and 1 from 0.42 on, and holds both of the larger coats below back from the top of
        // the leg. There the leg takes its colours from the trunk, and a stocking that began at
        // once would draw an edge across the shoulder or the thigh.
        float leg = Smooth.Step(0.16f, 0.42f, point.Height);
        // The paw goes up to 0.4 of the way to the belly's colour, beginning at 0.78 of the leg
        // and complete at 0.9. It needs no factor for the top of the leg, since that has long been
        // 1 by then. It comes first, so that the coats below lie over it: the outer one ends at
        // 0.86, so between 0.78 and 0.86 the two pass into each other and no ring shows above the
        // paw.
        under = Marks.Over(under, Color.Hex(coat.Belly), 0.4f * Smooth.Step(0.78f, 0.9f, point.Height));
        // The outside, in the side's colour with 0.3 of the back's. Its share is a product, so any
        // factor at 0 puts it out: the top of the leg, the paw from 0.86 on, and the inside, where
        // the sine is below -0.1. Halfway down the leg at a turn of 0.25 all factors are 1 and the
        // share is 0.75, so a quarter of what lies under it still shows. It is that strong for
        // turns from about 0.12 to 0.38, where the sine is above 0.7, and thins out towards front
        // and rear.
        under = Marks.Over(under, Color.Lerp(Color.Hex(coat.Side), Color.Hex(coat.Back), 0.3f), 0.75f * leg * Smooth.Step(0.86f, 0.7f, point.Height) * Smooth.Step(-0.1f, 0.7f, outside));
        // The inside, in the belly's colour with a quarter of the back's. It begins where the sine
        // falls below -0.1, just where the outer coat stops, so no point gets both and the order
        // of the two does not matter. It is at its full 0.6 for turns from about 0.62 to 0.88. No
        // factor ends it towards the toes, so on that side it also lies over the paler paw: at
        // 0.95 of the leg and a turn of 0.75 the share is still 0.6. In MakeWolf the marks Rear
        // and then Shin or Thigh are painted over all of this.
        return Marks.Over(under, Color.Lerp(Color.Hex(coat.Belly), Color.Hex(coat.Back), 0.25f), 0.6f * leg * Smooth.Step(-0.1f, -0.7f, outside));
    };

    /// <summary>On a hind leg: its front, which shows when it lies.</summary>
    private static Mark Thigh(Color color) => (in SkinPoint point, Color under) =>
        Marks.Over(under, color, Smooth.Step(0.36f, 0.2f, MathF.Abs(point.Ray - 0.5f)) * Smooth.Step(0.5f, 0.3f, point.Height));

    /// <summary>On a foreleg: a dark line down its front.</summary>
    private static Mark Shin(Color color) => (in SkinPoint point, Color under) =>
        Marks.Over(under, color, 0.6f * Smooth.Step(0.09f, 0.03f, MathF.Abs(point.Ray - 0.5f)) * Smooth.Step(0.36f, 0.5f, point.Height) * Smooth.Step(0.82f, 0.72f, point.Height));

    /// <summary>Within an ear, where its fur is thin.</summary>
    private static Mark Shell(Color color) => (in SkinPoint point, Color under) =>
        Marks.Over(under, color, Smooth.Step(0.17f, 0.05f, MathF.Min(point.Ray, 1 - point.Ray)) * Smooth.Step(0.95f, 0.6f, point.Height) * 0.8f);

    /// <summary>A band along the flank, which rises and widens towards the tail.</summary>
    private static Mark Sash(Color color) => (in SkinPoint point, Color under) =>
    {
        // How far a point is along the band: 0 at 42 hundredths of the body's length from the
        // snout, just behind the Wolverine's shoulders, and 1 at 98, close to the end of its
        // trunk. At 70 it is 28 / 56 = 0.5. It is not clamped: before the band it is less than 0,
        // and there the first step in the return makes the share 0.
        float way = (point.At - 42) / 56;
        // Both are in the trunk's height, where 0 is the belly and 1 the back. The middle climbs
        // from 0.56 to 0.76 along the band while half its breadth grows from 0.09 to 0.14; at 70
        // they are 0.66 and 0.115. The next line divides by half, so it must not reach 0. At the
        // snout, where way is -0.75, it is still 0.0525. A steeper growth than 0.05 has to be
        // checked there, since the division happens even where the band is not seen.
        float middle = 0.56f + (0.2f * way), half = 0.09f + (0.05f * way);
        // The distance from the middle is counted in halves of the breadth, so the soft edges
        // widen along with the band. It is full up to 0.4 of a half and gone at 1.4, which is
        // beyond what half itself says. At 70 that means full from 0.614 to 0.706 of the height,
        // and nothing below 0.499 or above 0.821. The first step lets it fade in behind the
        // shoulders: it is complete at 0.35 of the way, that is at 42 + 0.35 * 56 = 61.6. There is
        // no such step at the rear, where the band runs on to the tail.
        return Marks.Over(under, color, Smooth.Step(0, 0.35f, way) * Smooth.Step(1.4f, 0.4f, MathF.Abs(point.Height - middle) / half));
    };

    /// <summary>The line from the nose down to the lips.</summary>
    private static Color Philtrum(in SkinPoint point, Color under) =>
        Marks.Over(under, Color.Hex(0x2C2523), 0.8f * Smooth.Step(0.26f, 0.1f, MathF.Abs(point.Place.X)) * Smooth.Step(1.6f, 1, point.At) * Smooth.Step(0.14f, 0.22f, point.Height));

    /// <summary>The rows of dark roots that whiskers stand in.</summary>
    private static Color Whiskers(in SkinPoint point, Color under)
    {
        // Lays a grid over the side of the snout. Whole numbers of row are the rows of roots, 0.09
        // of the height apart and counted from 0.42, so that 0.33 is row -1 and 0.51 is row 1.
        // Roots in a row are 1.25 hundredths of the body's length apart. Rows with an odd number
        // are shifted by half a step, so that roots stand in the gaps of the next row: in row 0
        // they are at 2.5, 3.75 and 5, in row 1 at 3.125 and 4.375. Rounding, unlike cutting off,
        // finds the nearest row on either side of 0.
        float row = (point.Height - 0.42f) / 0.09f, column = (point.At / 1.25f) + (0.5f * MathF.Round(row));
        // From the point to the nearest root, brought from steps of the grid back to hundredths of
        // the body's length so that the dots come out round. Along the body a step is 1.25. For
        // the height a step is taken as 0.9, which is 0.09 of a snout 10 high; the wolf's is 9.2
        // high at 3, so its dots are nearly round. On a higher snout, such as the Beaver's, they
        // are drawn out upwards. Halfway between two rows the distance is 0.45, where no dot
        // reaches, so it does not matter which way Round goes there.
        var away = new Vector2((row - MathF.Round(row)) * 0.9f, (column - MathF.Round(column)) * 1.25f);
        // The first factor makes the dot, dark within 0.1 of a root and gone at 0.2. The second
        // keeps the rows -1, 0 and 1 and drops row 2 and beyond, since it is 0 from 1.6 on. The
        // last two keep the patch on the muzzle: it comes in between 1.4 and 2 from the snout and
        // goes out between 5.4 and 6.4, so the root of row 0 at 1.25 does not show and the one at
        // 6.25 hardly does. At 3.8 and a height of 0.42 the column is 3.04, the distance 0.05, and
        // the share 1.
        float share = Smooth.Step(0.2f, 0.1f, away.Length()) * Smooth.Step(1.6f, 1.2f, MathF.Abs(row)) * Smooth.Step(1.4f, 2, point.At) * Smooth.Step(6.4f, 5.4f, point.At);
        // At most 0.6, so that fur shows through even in the middle of a root; between roots the
        // share is 0. The method has no settings of its own, so it is itself the mark and is put
        // by name among a kind's Marks, as Philtrum is, while Sash or Shell must be called to make
        // one. MakeWolf and Beaver use it. Its numbers are fixed to the trunk's scale, so on
        // another kind the rows land wherever 0.33 to 0.51 of the height falls on that snout.
        return Marks.Over(under, Color.Hex(0x3A2E28), 0.6f * share);
    }

    /// <summary>In the front of a snout.</summary>
    private static Mark Nostrils(float height, float aside, float size) => (in SkinPoint point, Color under) =>
        Marks.Over(under, Color.Hex(0x1C1012), point.At > 2 ? 0 : Smooth.Step(1.2f, 0.8f, new Vector2(MathF.Abs(point.Place.X) - aside, point.Place.Y - height).Length() / size));

    /// <summary>On a limb: its upper side, the front of an ear.</summary>
    /// <param name="fade">How much less of it there is beyond the root.</param>
    private static Mark Topside(Color color, float fade = 0) => (in SkinPoint point, Color under) =>
        Marks.Over(under, color, Smooth.Step(0.3f, 0.14f, MathF.Min(point.Ray, 1 - point.Ray)) * (1 - (fade * Smooth.Step(0.1f, 0.4f, point.Height))));
}
