/*
 * Builds the body and the lid of a chest from blocks and bent sheets, one mesh each. Both are
 * measured with the same constants, which the colliders and the hinge's place in ChestLooks use,
 * too, so a change of size carries through. The body stands around its own middle, while the lid
 * reaches from its hinge at zero forward to Depth. The colours have to be declared above the two
 * meshes, which read them while they are made.
 */
namespace Shoalkin.Content;

/// <summary>A wooden chest with iron bands, in two pieces. It stands on its place and looks along its lock.</summary>
internal static class ChestMeshes
{
    public const float Width = 1.15f;
    public const float Depth = 0.72f;

    /// <summary>Where the lid lies on the body, metres above the ground.</summary>
    public const float Rim = 0.46f;

    public const float LidHeight = 0.3f;
    private const float Board = 0.05f;

    private static readonly Color wood = Color.Hex(0x6C543C);
    private static readonly Color darkWood = Color.Hex(0x46352A);
    private static readonly Color inside = Color.Hex(0x3A1F10);
    private static readonly Color iron = Color.Hex(0x4A4E54);
    private static readonly Color gold = Color.Hex(0xD8A850);

    public static Mesh Body { get; } = MakeBody();

    /// <summary>Its origin is the hinge.</summary>
    public static Mesh Lid { get; } = MakeLid();

    private static Mesh MakeBody()
    {
        var sheets = new Sheets();
        sheets.AddBlock(new Vector3(0, 0.04f, 0), new Vector3(Width - 0.06f, 0.06f, Depth - 0.06f), inside);
        // Three boards a side, each with a colour of its own.
        const int Boards = 3;
        // What is left above 2 centimetres, shared out: 0.44 / 3 is about 0.147, which puts the
        // middles at 0.093, 0.24 and 0.387 and the topmost edge at the rim. Each board is 8
        // millimetres lower than its share, for a visible joint.
        const float Height = (Rim - 0.02f) / Boards;
        for (int i = 0; i < Boards; i++)
        {
            float middle = 0.02f + ((i + 0.5f) * Height);
            var color = Color.Lerp(wood, darkWood, i % 2 == 0 ? 0.15f : 0.5f);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                sheets.AddBlock(new Vector3(0, middle, side * (Depth - Board) / 2), new Vector3(Width, Height - 0.008f, Board), color);
                // Shorter by two boards, to fit between front and back; at full depth the boards
                // would lie in each other at the corners.
                sheets.AddBlock(new Vector3(side * (Width - Board) / 2, middle, 0), new Vector3(Board, Height - 0.008f, Depth - (2 * Board)), color * 0.9f);
            }
        }
        foreach (float x in (ReadOnlySpan<float>)[-0.36f, 0.36f])
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                sheets.AddBlock(new Vector3(x, Rim / 2, side * (Depth + 0.02f) / 2), new Vector3(0.09f, Rim, 0.03f), iron);
            }
        }
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, -1), (1, 1)])
        {
            sheets.AddBlock(new Vector3(x * Width / 2, 0.06f, z * Depth / 2), new Vector3(0.07f, 0.12f, 0.07f), iron);
        }
        return Finish(sheets, "Chest");
    }

    private static Mesh MakeLid()
    {
        var sheets = new Sheets();
        const float Half = Width / 2;
        // Seven stripes over 14 segments, two segments to a stripe. The paint is given u, which
        // runs from the hinge to the front.
        AddArch(-Half, Half, 0, part => Color.Lerp(wood, darkWood, (int)(part * 7) % 2 == 0 ? 0.1f : 0.45f));
        // As wide as the bands on the body and in line with them: 0.36 less and more 0.045. The
        // lift keeps the iron above the wood.
        AddArch(-0.405f, -0.315f, 0.018f, _ => iron);
        AddArch(0.315f, 0.405f, 0.018f, _ => iron);
        // The underside, seen when it is open.
        sheets.Add(14, 1, (u, v) => Arch(float.Lerp(-Half, Half, v), u, -0.02f), (_, _) => inside, isSharp: true);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // A fan from the middle of the lower edge out to the arch closes each end. The
            // direction of u is swapped on one side, so that both ends face outwards.
            sheets.Add(14, 1, (u, v) => Vector3.Lerp(new Vector3(side * Half, 0, Depth / 2), Arch(side * Half, side > 0 ? u : 1 - u, 0), v), (_, _) => Color.Lerp(wood, darkWood, 0.5f), isSharp: true);
        }
        // Hangs down to 0.13 below the rim, in front of the body's boards, and as a part of the
        // lid it goes up with it.
        sheets.AddBlock(new Vector3(0, -0.03f, Depth + 0.02f), new Vector3(0.17f, 0.2f, 0.05f), gold);
        sheets.AddBlock(new Vector3(0, -0.05f, Depth + 0.046f), new Vector3(0.035f, 0.08f, 0.01f), inside);
        return Finish(sheets, "Lid");

        void AddArch(float left, float right, float lift, Func<float, Color> paint) =>
            sheets.Add(14, 1, (u, v) => Arch(float.Lerp(left, right, v), 1 - u, lift), (u, _) => paint(u), isSharp: true);
    }

    private static Mesh Finish(Sheets sheets, string name)
    {
        var mesh = sheets.Finish(name);
        MeshSimplifier.Prepare(mesh, hasPicture: false, shade: 0.03f, 0.03f, 0.06f, 0.12f);
        return mesh;
    }

    /// <param name="part">From the front, 0, over the top to the hinge, 1.</param>
    private static Vector3 Arch(float x, float part, float lift)
    {
        var (sin, cos) = MathF.SinCos(part * MathF.PI);
        // Part 0 is the front edge at Depth, 0.5 the top at LidHeight and 1 the hinge at zero.
        // Lift moves the curve outwards all along, or inwards if negative, as the middle stays
        // where it is.
        return new Vector3(x, sin * (LidHeight + lift), (Depth / 2) + (cos * ((Depth / 2) + lift)));
    }
}
