/*
 * Makes two keys that differ in their colours and their handle. Make builds the shaft, collars and
 * bit, then calls the handle's method with the same sheets and paint, so that all ends up in one
 * mesh. Heights are measured from the middle of the key: the tip is at -0.42 and the ring ends at
 * about 0.42, so a key turns about its centre.
 */
namespace Shoalkin.Content;

/// <summary>Old keys that stand upright, bit down.</summary>
internal static class KeyMeshes
{
    /// <summary>Metres.</summary>
    public const float Length = 0.8f;

    private const float ShaftRadius = 0.036f;

    /// <summary>Where the shaft meets the handle.</summary>
    private const float Neck = 0.1f;

    public static Mesh Ring { get; } = Make("Key with a ring", Color.Hex(0xF0A030), Color.Hex(0xFFE29A), AddRing);

    public static Mesh Clover { get; } = Make("Key with a clover", Color.Hex(0x9FB4C8), Color.Hex(0xF2FAFF), AddClover);

    private static Mesh Make(string name, Color dark, Color light, Action<Sheets, Sheets.Paint> addHandle)
    {
        var sheets = new Sheets();
        float foot = Neck - 0.5f;
        AddTurned(new(0, foot - 0.02f), new(ShaftRadius, foot), new(ShaftRadius, Neck));
        // Two collars, and the bit that turns the lock.
        foreach (float height in (ReadOnlySpan<float>)[Neck - 0.02f, Neck - 0.08f])
        {
            AddTurned(new(ShaftRadius, height - 0.018f), new(0.062f, height - 0.012f), new(0.062f, height + 0.012f), new(ShaftRadius, height + 0.018f));
        }
        // The teeth begin at 0.03 from the axis, inside the shaft's 0.036, so no gap shows. The
        // dark block fills the space between them and overlaps each by 5 millimetres.
        sheets.AddBlock(new Vector3(0.1f, foot + 0.045f, 0), new Vector3(0.14f, 0.06f, 0.04f), light);
        sheets.AddBlock(new Vector3(0.085f, foot + 0.135f, 0), new Vector3(0.11f, 0.06f, 0.04f), light);
        sheets.AddBlock(new Vector3(0.05f, foot + 0.09f, 0), new Vector3(0.05f, 0.04f, 0.035f), dark);
        addHandle(sheets, Paint);
        var key = sheets.Finish(name);
        MeshSimplifier.Prepare(key, hasPicture: false, shade: 0.03f, 0.012f, 0.025f, 0.05f);
        return key;

        // From a radius at one height to that at the next.
        void AddTurned(params Vector2[] profile) => sheets.Add(12, profile.Length - 1, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            // Rounded and not just cut off, as thirds are not exact: a product a hair below 2
            // would otherwise pick point 1 again.
            var point = profile[(int)MathF.Round(v * (profile.Length - 1))];
            return new Vector3(cos * point.X, point.Y, -sin * point.X);
        }, Paint);

        // Brightest at u = 0.25 and darkest at 0.75. On the shaft and on the hoops alike, 0.25
        // faces -Z, so the whole key seems lit from one side.
        Color Paint(float u, float v) => Color.Lerp(dark, light, 0.5f + (0.5f * MathF.Sin(u * MathF.Tau)));
    }

    /// <summary>
    /// The hoop's lowest point is 0.25 - 0.168 = 0.082, below the neck at 0.1, so its tube covers
    /// the open end of the shaft.
    /// </summary>
    private static void AddRing(Sheets sheets, Sheets.Paint paint) => AddHoop(sheets, new Vector2(0, Neck + 0.15f), 0.13f, 0.038f, paint);

    private static void AddClover(Sheets sheets, Sheets.Paint paint)
    {
        AddHoop(sheets, new Vector2(-0.1f, Neck + 0.09f), 0.07f, 0.03f, paint);
        AddHoop(sheets, new Vector2(0.1f, Neck + 0.09f), 0.07f, 0.03f, paint);
        // About 0.156 from the middles of the other two, less than twice the outer radius of 0.1,
        // so the hoops run into each other.
        AddHoop(sheets, new Vector2(0, Neck + 0.21f), 0.07f, 0.03f, paint);
    }

    private static void AddHoop(Sheets sheets, Vector2 middle, float radius, float thickness, Sheets.Paint paint) => sheets.Add(8, 20, (u, v) =>
    {
        var (sin, cos) = MathF.SinCos(v * MathF.Tau);
        var (up, outwards) = MathF.SinCos(u * MathF.Tau);
        float reach = radius + (outwards * thickness);
        return new Vector3(middle.X + (cos * reach), middle.Y + (sin * reach), -up * thickness);
    }, paint);
}
