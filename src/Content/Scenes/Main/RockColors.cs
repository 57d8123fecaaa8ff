namespace Shoalkin.Content;

/// <summary>What grows on the rock gives it its colour, and that differs from region to region.</summary>
internal static class RockColors
{
    /// <param name="Bare">The stone itself.</param>
    /// <param name="Crust">On what faces up.</param>
    /// <param name="Shade">Under ledges.</param>
    /// <param name="Growth">In patches all over.</param>
    private sealed record Look(Color Bare, Color Crust, Color Shade, Color Growth);

    private static readonly (Region Region, Look Look)[] looks =
    [
        (Region.Garden, new Look(Color.Hex(0xC49C8C), Color.Hex(0xF4A8A4), Color.Hex(0x8E4A70), Color.Hex(0xF08C50))),
        (Region.Kelp, new Look(Color.Hex(0x8E9078), Color.Hex(0xA9A95A), Color.Hex(0x6A4A50), Color.Hex(0xB85A7A))),
        (Region.Sand, new Look(Color.Hex(0xD8C8AA), Color.Hex(0xF0E2C0), Color.Hex(0xA88A70), Color.Hex(0xD8A0A0))),
        (Region.Canyon, new Look(Color.Hex(0xE06A48), Color.Hex(0xE8743C), Color.Hex(0x8E3448), Color.Hex(0xFF6A40))),
        (Region.Deep, new Look(Color.Hex(0x8A90A8), Color.Hex(0xA8B4C8), Color.Hex(0x5A3A78), Color.Hex(0x4AA0B0))),
    ];

    /// <summary>The canyon's layers, from the softest to the hardest.</summary>
    private static readonly Color[] layers = [Color.Hex(0x9C3430), Color.Hex(0xC8442C), Color.Hex(0xEC6238), Color.Hex(0xF07040), Color.Hex(0xF4864E)];

    public static Color At(Vector3 place, Vector3 normal)
    {
        var shares = ReefMap.SharesAt(new Vector2(place.X, place.Z));
        float patches = Noise.Rough(place * 0.22f) - 0.5f;
        float bands = 0.8f + (Noise.At(place * new Vector3(0.04f, 0.7f, 0.04f)) * 0.4f);
        float growth = Smooth.Step(0.56f, 0.7f, Noise.Rough((place * 0.45f) + new Vector3(31)));
        var color = Vector3.Zero;
        foreach (var (region, look) in looks)
        {
            if (shares[region] < 0.01f) { continue; }
            bool isLayered = region == Region.Canyon;
            var bare = isLayered ? LayerAt(place) : look.Bare;
            // Layers would hardly be seen under more.
            float spread = isLayered ? 0.35f : 1.4f;
            float crust = Smooth.Step(0.35f, 0.8f, normal.Y + (patches * spread));
            float shade = Smooth.Step(0.15f, 0.7f, -normal.Y + (patches * spread));
            var own = Color.Lerp(Color.Lerp(Color.Lerp(bare * bands, look.Crust, crust), look.Shade, shade), look.Growth, growth * (isLayered ? 0.3f : 0.8f));
            color += new Vector3(own.R, own.G, own.B) * shares[region];
        }
        return new Color(color.X, color.Y, color.Z);
    }

    private static Color LayerAt(Vector3 place)
    {
        var (hardness, part) = Strata.LookAt(place);
        float number = Smooth.Step(0.1f, 0.9f, hardness) * (layers.Length - 1.01f);
        // Water has run down over them from above.
        float streaks = 0.88f + (0.24f * Noise.At(place * new Vector3(0.3f, 0.04f, 0.3f)));
        // Each is darkest at its foot, where the one below stands out, so that one can count them from afar.
        return Color.Lerp(layers[(int)number], layers[(int)number + 1], number % 1) * (0.56f + (0.62f * MathF.Min(part * 1.2f, 2 - (part * 1.2f)))) * streaks;
    }
}
