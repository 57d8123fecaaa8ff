namespace Shoalkin.Content;

/// <summary>A gold coin that stands upright, with a scallop on both of its faces.</summary>
internal static class CoinMesh
{
    /// <summary>Metres.</summary>
    public const float Radius = 0.45f;

    private const float HalfWidth = 0.07f;

    /// <summary>The face lies so much deeper than the rim.</summary>
    private const float Depth = 0.03f;

    private const float FaceRadius = 0.35f;

    private static readonly Color gold = Color.Hex(0xFFB414);
    private static readonly Color light = Color.Hex(0xFFE58A);
    private static readonly Color shade = Color.Hex(0xD9800F);

    public static Mesh Scallop { get; } = Make(AddScallop);

    /// <summary>With a paw in place of the scallop.</summary>
    public static Mesh Paw { get; } = Make(AddPaw);

    private static Mesh Make(Action<Sheets, int, float> addRelief)
    {
        const int Sides = 36;
        var sheets = new Sheets();
        AddRing(sheets, Sides, light, new(FaceRadius, HalfWidth), new(Radius - 0.03f, HalfWidth), new(Radius, HalfWidth - 0.03f));
        AddRing(sheets, Sides, gold, new(Radius, HalfWidth - 0.03f), new(Radius, 0.03f - HalfWidth));
        AddRing(sheets, Sides, light, new(Radius, 0.03f - HalfWidth), new(Radius - 0.03f, -HalfWidth), new(FaceRadius, -HalfWidth));
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
        {
            float face = HalfWidth - Depth;
            AddRing(sheets, Sides, shade, Ordered(side, new(FaceRadius - 0.015f, face * side), new(FaceRadius, HalfWidth * side)));
            AddRing(sheets, Sides, gold, Ordered(side, new(0, face * side), new(FaceRadius - 0.015f, face * side)));
            addRelief(sheets, side, face);
        }
        var coin = sheets.Finish("Coin");
        MeshSimplifier.Prepare(coin, hasPicture: false, shade: 0.03f, 0.012f, 0.025f, 0.05f, 0.1f);
        return coin;
    }

    /// <summary>The front is drawn from the middle outwards, the back the other way round.</summary>
    private static Vector2[] Ordered(int side, Vector2 inner, Vector2 outer) => side > 0 ? [inner, outer] : [outer, inner];

    /// <param name="profile">Radius and place along the coin's axis, from front to back.</param>
    private static void AddRing(Sheets sheets, int sides, Color color, params Vector2[] profile) =>
        sheets.Add(sides, profile.Length - 1, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            var point = profile[(int)MathF.Round(v * (profile.Length - 1))];
            return new Vector3(cos * point.X, sin * point.X, point.Y);
        }, (_, _) => color, isSharp: true);

    /// <summary>A fan of ribs that bulges out of the face.</summary>
    private static void AddScallop(Sheets sheets, int side, float face)
    {
        const int Ribs = 7, Steps = 4;
        const float Opening = 0.8f, Length = 0.46f;

        sheets.Add(Ribs * Steps, 6, (u, v) =>
        {
            float rib = MathF.Abs(MathF.Sin(u * Ribs * MathF.PI));
            // Each rib ends in a round.
            float reach = v * Length * (0.93f + (0.07f * rib)) * (0.88f + (0.12f * MathF.Sin(u * MathF.PI)));
            var (sin, cos) = MathF.SinCos(((u * 2) - 1) * Opening * side);
            float bulge = MathF.Sin(v * MathF.PI) * 0.03f;
            float edge = v is 0 or 1 ? 0 : 0.012f + (0.014f * rib * v);
            return new Vector3(sin * reach, (cos * reach) - 0.23f, side * (face + bulge + edge));
        }, (u, v) => Color.Lerp(shade, light, MathF.Abs(MathF.Sin(u * Ribs * MathF.PI)) * MathF.Min(v * 3, 1)), isSharp: true);
    }

    /// <summary>Four toes above a broad pad.</summary>
    private static void AddPaw(Sheets sheets, int side, float face)
    {
        AddDome(new Vector2(0, -0.075f), new Vector2(0.125f, 0.095f));
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-0.165f, 0.055f), (-0.06f, 0.145f), (0.06f, 0.145f), (0.165f, 0.055f)])
        {
            AddDome(new Vector2(x, y), new Vector2(0.045f, 0.062f));
        }

        void AddDome(Vector2 middle, Vector2 radii) => sheets.Add(14, 3, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(-u * MathF.Tau * side);
            float height = MathF.Sqrt(MathF.Max(1 - (v * v), 0)) * 0.035f;
            return new Vector3(middle.X + (cos * radii.X * v), middle.Y + (sin * radii.Y * v), side * (face + height));
        }, (_, v) => Color.Lerp(light, shade, v * v), isSharp: true);
    }
}
