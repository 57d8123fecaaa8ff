namespace Shoalkin.Content;

/// <summary>The marks that skins are painted with, one over the other. Sizes are in hundredths of the body's length.</summary>
public static class Marks
{
    /// <summary>The colour as a light of its own.</summary>
    public static Color Glowing(uint rgb, float strength = 1) => Color.Hex(rgb, 1 - strength);

    /// <summary>Bands from the back towards the belly.</summary>
    /// <param name="low">The height where they end.</param>
    /// <param name="slant">How much further back they end than they begin.</param>
    public static Mark Bars(Color color, float width, float low, float slant, params float[] places) => (in SkinPoint point, Color under) =>
    {
        float wave = (Noise.At(point.Place * 0.16f) - 0.5f) * 5;
        float at = point.At + wave - ((1 - point.Height) * slant);
        float nearest = float.MaxValue;
        foreach (float place in places) { nearest = MathF.Min(nearest, MathF.Abs(at - place)); }
        float half = width / 2 * Smooth.Step(low - 0.25f, low + 0.35f, point.Height);
        return Over(under, color, Inside(nearest - half));
    };

    /// <summary>Lines along the flank.</summary>
    public static Mark Lines(Color color, float width, float from, float to, params float[] heights) => (in SkinPoint point, Color under) =>
    {
        float nearest = float.MaxValue;
        foreach (float height in heights) { nearest = MathF.Min(nearest, MathF.Abs(point.Height - height)); }
        float ends = Smooth.Step(from, from + 6, point.At) * (1 - Smooth.Step(to - 14, to, point.At));
        return Over(under, color, Inside((nearest * 22) - (width / 2 * ends), 0.5f) * Smooth.Step(0, 0.1f, ends));
    };

    /// <summary>Round spots.</summary>
    /// <param name="spacing">The distance between them.</param>
    /// <param name="size">Their radius as a share of the spacing.</param>
    public static Mark Spots(Color color, float spacing, float size, float low = 0, float high = 1) => (in SkinPoint point, Color under) =>
    {
        var (nearest, number) = Noise.Nearest(point.Place / spacing);
        float radius = size * (0.6f + (0.6f * number)) * Band(point.Height, low, high);
        return Over(under, color, Inside((nearest - radius) * spacing));
    };

    /// <summary>Spots with a heart of the skin's own colour.</summary>
    public static Mark Rosettes(Color color, float spacing, float size, float low = 0, float high = 1) => (in SkinPoint point, Color under) =>
    {
        var (nearest, number) = Noise.Nearest(point.Place / spacing);
        float radius = size * (0.7f + (0.5f * number)) * Band(point.Height, low, high);
        float ring = MathF.Abs(nearest - (radius * 0.75f)) - (radius * 0.28f);
        float broken = (Noise.At(point.Place * (2.2f / spacing)) - 0.45f) * 0.35f;
        return Over(under, color, Inside((ring + MathF.Max(-broken, 0)) * spacing) * (radius > 0.05f ? 1 : 0));
    };

    /// <summary>Lines between patches, like the net of light on the seabed.</summary>
    /// <param name="core">The colour in the middle of the lines, if it is another.</param>
    public static Mark Net(Color color, float spacing, float width, float low = 0, float high = 1, Color? core = null) => (in SkinPoint point, Color under) =>
    {
        var bent = point.Place + (new Vector3(Noise.At(point.Place * 0.2f), Noise.At((point.Place * 0.2f) + new Vector3(9)), 0) * 4);
        float away = (Noise.Border(bent / spacing) * spacing) - (width * Band(point.Height, low, high));
        var painted = Over(under, color, Inside(away, 0.5f));
        return core is { } inner ? Over(painted, inner, Inside(away + (width * 0.7f), 0.5f)) : painted;
    };

    /// <summary>Irregular patches.</summary>
    /// <param name="share">How much of the skin they cover, 0..1.</param>
    public static Mark Blotches(Color color, float size, float share, float low = 0, float high = 1, float softness = 0.12f) => (in SkinPoint point, Color under) =>
    {
        float hill = Noise.Rough(point.Place / size) - 0.5f + ((share - 0.5f) * 0.6f) - ((1 - Band(point.Height, low, high)) * 0.5f);
        return Over(under, color, Smooth.Step(0, softness, hill));
    };

    /// <summary>A round patch.</summary>
    public static Mark Patch(Color color, float at, float height, float length, float tall, float softness = 0.15f) => (in SkinPoint point, Color under) =>
    {
        float away = new Vector2((point.At - at) / length, (point.Height - height) / tall).Length();
        return Over(under, color, 1 - Smooth.Step(1 - softness, 1 + softness, away));
    };

    /// <summary>All from the snout to a place; beyond it when the edge is negative.</summary>
    public static Mark Front(Color color, float at, float softness = 1, float slant = 0) => (in SkinPoint point, Color under) =>
        Over(under, color, 1 - Smooth.Step(at - softness, at + softness, point.At - ((point.Height - 0.5f) * slant)));

    public static Mark Rear(Color color, float at, float softness = 1, float slant = 0) => (in SkinPoint point, Color under) =>
        Over(under, color, Smooth.Step(at - softness, at + softness, point.At - ((point.Height - 0.5f) * slant)));

    /// <summary>All above a height.</summary>
    public static Mark Above(Color color, float height, float softness = 0.06f, float waves = 0) => (in SkinPoint point, Color under) =>
        Over(under, color, Smooth.Step(height - softness, height + softness, point.Height + (waves * MathF.Sin(point.At * 0.45f))));

    public static Mark Below(Color color, float height, float softness = 0.06f, float waves = 0) => (in SkinPoint point, Color under) =>
        Over(under, color, 1 - Smooth.Step(height - softness, height + softness, point.Height + (waves * MathF.Sin(point.At * 0.45f))));

    /// <summary>A healed cut from one place to another.</summary>
    public static Mark Scar(Color color, float width, (float At, float Height) from, (float At, float Height) to) => (in SkinPoint point, Color under) =>
    {
        // A height is about as long as a quarter of the body.
        var (start, end) = (new Vector2(from.At, from.Height * 25), new Vector2(to.At, to.Height * 25));
        var place = new Vector2(point.At, (point.Height * 25) + ((Noise.At(point.Place * 0.5f) - 0.5f) * 1.5f));
        float along = Math.Clamp(Vector2.Dot(place - start, end - start) / Vector2.DistanceSquared(start, end), 0, 1);
        float away = Vector2.Distance(place, Vector2.Lerp(start, end, along)) - (width * MathF.Sqrt(MathF.Max(along * (1 - along), 0)));
        return Over(Over(under, under * 0.55f, Inside(away - 0.5f, 0.6f)), color, Inside(away));
    };

    /// <summary>Folds of skin across a neck.</summary>
    public static Mark Wrinkles(Color color, float from, float to, float spacing) => (in SkinPoint point, Color under) =>
    {
        float ends = Smooth.Step(from - 1, from + 1, point.At) * (1 - Smooth.Step(to - 1, to + 1, point.At));
        float place = (point.At + (3 * Noise.At(point.Place * 0.25f))) / spacing;
        return Over(under, color, 0.7f * ends * Smooth.Step(0.3f, 0.05f, MathF.Abs(place - MathF.Round(place))));
    };

    /// <summary>The round edge of a gill cover, with its shadow on the skin behind.</summary>
    /// <param name="at">Where it reaches farthest back.</param>
    public static Mark GillCover(float at, float radius = 13) => (in SkinPoint point, Color under) =>
    {
        var way = new Vector2(point.At - at + radius, (point.Height - 0.46f) * 30);
        float beyond = way.Length() - radius;
        float ends = Smooth.Step(0.25f, 0.75f, way.X / MathF.Max(way.Length(), 0.01f));
        var lit = Over(under, Color.Hex(0xFFE8B0), 0.35f * ends * Smooth.Step(-2.2f, -0.2f, beyond) * (beyond < 0 ? 1 : 0));
        return Over(lit, under * 0.45f, ends * (beyond > 0 ? Smooth.Step(2.4f, 0, beyond) : 0));
    };

    /// <summary>The five slits on a shark's neck, each with the pale edge of its flap before it.</summary>
    public static Mark Gills(Color color, float at) => (in SkinPoint point, Color under) =>
    {
        // The height from the middle of the slits to their ends.
        float tall = MathF.Abs(point.Height - 0.48f) / 0.22f;
        if (tall > 1 || point.At < at - 5 || point.At > at + 5) { return under; }
        float bent = point.At - at + ((point.Height - 0.48f) * 5) + 4;
        if (bent is < 0 or > 8) { return under; }
        float slit = (bent % 1.6f) - 0.8f, width = 0.26f * MathF.Sqrt(1 - tall);
        return Over(Over(under, Color.White, 0.3f * Inside(MathF.Abs(slit + 0.45f) - width, 0.2f) * (1 - tall)), color, Inside(MathF.Abs(slit) - width, 0.15f));
    };

    /// <summary>Darkens all that was painted before.</summary>
    public static Mark Filter(Color filter) => (in SkinPoint point, Color under) => new(under.R * filter.R, under.G * filter.G, under.B * filter.B, under.A);

    /// <summary>On a fin: pale, frayed places along the edge.</summary>
    public static Color Torn(in SkinPoint point, Color under) =>
        Over(under, Color.Hex(0xB8A498), 0.6f * Smooth.Step(0.12f, 0.2f, point.Height - 0.95f + (0.4f * Noise.At(point.Place * 0.5f))));

    /// <summary>On a fin: a band at so much of the way to its edge.</summary>
    public static Mark Hem(Color color, float from, float to = 1.1f, float softness = 0.05f) => (in SkinPoint point, Color under) =>
        Over(under, color, Smooth.Step(from - softness, from + softness, point.Height) * (1 - Smooth.Step(to - softness, to + softness, point.Height)));

    internal static Color Over(Color under, Color color, float share) => share <= 0 ? under : Color.Lerp(under, color, share);

    /// <summary>1 inside of an edge, 0 outside.</summary>
    private static float Inside(float distance, float softness = 0.3f) => 1 - Smooth.Step(-softness, softness, distance);

    private static float Band(float height, float low, float high) =>
        (low <= 0 ? 1 : Smooth.Step(low - 0.12f, low + 0.12f, height)) * (high >= 1 ? 1 : 1 - Smooth.Step(high - 0.12f, high + 0.12f, height));
}
