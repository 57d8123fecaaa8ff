namespace Shoalkin.Content;

/// <summary>A rolled parchment with a ribbon around its middle, and the seal on it.</summary>
internal static class ScrollMeshes
{
    /// <summary>Metres.</summary>
    public const float Length = 0.8f;

    private const float Radius = 0.115f;

    private static readonly Color light = Color.Hex(0xFFF0C8);
    private static readonly Color dark = Color.Hex(0xC99A5B);
    private static readonly Color ribbon = Color.Hex(0xB02A3A);

    public static Mesh Roll { get; } = MakeRoll();

    /// <summary>On both sides, as the scroll turns.</summary>
    public static Mesh Seal { get; } = MakeSeal();

    private static Mesh MakeRoll()
    {
        var sheets = new Sheets();
        const float End = Length / 2;
        // The edge of the sheet stands a little off the roll.
        sheets.Add(24, 1, (u, v) => Around(u, (v * 2 - 1) * End, Radius + (0.018f * u)), (u, v) => Color.Lerp(light, dark, 0.25f * u), isSharp: true);
        sheets.Add(1, 1, (u, v) => Around(0, (v * 2 - 1) * End, Radius + (0.018f * (1 - u))), (_, _) => dark, isSharp: true);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Layer upon layer, seen from the end.
            sheets.Add(24, 6, (u, v) => Around(u * side, side * (End - (v * 0.02f)), (Radius + (0.018f * (side > 0 ? u : 1 - u))) * (1 - v)),
                (_, v) => (int)MathF.Round(v * 6) % 2 == 0 ? light : dark * 0.7f, isSharp: true);
        }
        sheets.Add(20, 2, (u, v) => Around(u, (v * 2 - 1) * 0.05f, Radius + 0.026f), (_, v) => v is 0 or 1 ? ribbon * 0.7f : ribbon, isSharp: true);
        var scroll = sheets.Finish("Scroll");
        MeshSimplifier.Prepare(scroll, hasPicture: false, shade: 0.03f, 0.012f, 0.025f, 0.05f);
        return scroll;
    }

    private static Mesh MakeSeal()
    {
        var sheets = new Sheets();
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            sheets.Add(18, 4, (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(-u * MathF.Tau * side);
                // Wax runs a little where it is pressed, and has a rim.
                float reach = v * (0.115f + (0.008f * MathF.Sin(u * MathF.Tau * 5)));
                float height = v switch { 1 => 0, > 0.7f => 0.03f, _ => 0.018f };
                return new Vector3(cos * reach, sin * reach, side * (Radius + 0.024f + height));
            }, (_, v) => v is > 0.7f and < 1 ? Color.White : Color.White * 0.75f);
        }
        return sheets.Finish("Seal");
    }

    private static Vector3 Around(float turn, float height, float reach)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector3(cos * reach, height, -sin * reach);
    }
}
