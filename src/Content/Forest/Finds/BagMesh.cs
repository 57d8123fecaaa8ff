/*
 * Makes one mesh for all purses. The leather is the outline turned about the upright axis with
 * eight folds pressed in, deepest towards the top and darkest in their hollows, and the cord is a
 * hoop laid around the neck.
 */
namespace Shoalkin.Content;

/// <summary>A leather purse, tied up.</summary>
internal static class BagMesh
{
    private static readonly Color leather = Color.Hex(0xB9773A);
    private static readonly Color shade = Color.Hex(0x6E3F1C);
    private static readonly Color cord = Color.Hex(0xFFD45A);

    /// <summary>Radius and height, from the ground to the frill above the cord. Metres.</summary>
    private static readonly Vector2[] outline =
        [new(0, 0), new(0.15f, 0.01f), new(0.23f, 0.1f), new(0.24f, 0.2f), new(0.18f, 0.31f), new(0.08f, 0.38f), new(0.07f, 0.42f), new(0.15f, 0.52f), new(0.05f, 0.46f)];

    /// <summary>
    /// Has to stay below the colours and the outline: static fields are set from top to bottom, and
    /// Make reads them.
    /// </summary>
    public static Mesh Full { get; } = Make();

    private static Mesh Make()
    {
        var sheets = new Sheets();
        sheets.Add(24, outline.Length - 1, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            // There is one row fewer than there are points, so v steps by 1/8 and lands on a
            // point: v = 0.5 gives index 4, radius 0.18 at height 0.31.
            var point = outline[(int)MathF.Round(v * (outline.Length - 1))];
            // Folds run down from the cord.
            float fold = 1 + (0.09f * MathF.Sin(u * MathF.Tau * 8) * MathF.Min(v * 1.4f, 1));
            return new Vector3(cos * point.X * fold, point.Y, -sin * point.X * fold);
        }, (u, v) => Color.Lerp(leather, shade, (0.3f * (1 - MathF.Sin(u * MathF.Tau * 8)) * v) + (v == 1 ? 0.4f : 0)));
        sheets.Add(8, 16, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(v * MathF.Tau);
            var (up, outwards) = MathF.SinCos(u * MathF.Tau);
            float reach = 0.085f + (outwards * 0.02f);
            return new Vector3(cos * reach, 0.4f + (up * 0.02f), sin * reach);
        }, (_, _) => cord);
        return sheets.Finish("Bag");
    }
}
