using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Pictures of sand and stone that fit together at their edges.</summary>
internal static class GroundPictures
{
    private const int Size = 256;

    /// <summary>In the pictures, whose first row is the northern one.</summary>
    private static readonly Vector2 toSun = Vector2.Normalize(new Vector2(-0.5f, -0.85f));

    /// <summary>For the ground, which the eye comes close to.</summary>
    private const int Fine = Size * 2;

    /// <summary>Ripples as the swell leaves them, with grit and broken shells.</summary>
    public static Texture Sand() => Paint((x, y) =>
    {
        float bend = (MathF.Sin(x * MathF.Tau * 2) * 0.5f) + (MathF.Sin(((x * 3) + (y * 2)) * MathF.Tau) * 0.7f) + (MathF.Sin((x - (y * 2)) * MathF.Tau) * 0.5f);
        float ripple = MathF.Sin((y * MathF.Tau * 8) + bend);
        float crest = ripple > 0 ? ripple * ripple : ripple * 0.4f;
        // The side that looks away from the sun lies in the shade.
        float shade = MathF.Max(0, MathF.Cos((y * MathF.Tau * 8) + bend));
        float grit = (0.3f * Crumbs(x, y, 29, 0.35f)) + (0.2f * Crumbs(x, y, 71, 0.5f));
        return Color.Hex(0xF6EBD2) * (0.8f + (0.14f * crest) - (0.13f * shade * shade) + (0.08f * Hills(x, y, 40)) + (0.15f * Hills(x, y, 160)) + grit);
    }, size: Fine);

    /// <summary>Pitted, with a few cracks.</summary>
    public static Texture Stone() => Paint((x, y) =>
    {
        float cracks = MathF.Abs(Hills(x, y, 5) - 0.5f);
        return AllRound(Color.Hex(0xD2CCC8) * (0.36f + (Hills(x, y, 9) * 0.5f) + (Hills(x, y, 26) * 0.38f) + (Smooth.Step(0, 0.05f, cracks) * 0.14f)));
    });

    /// <summary>Old earth and weathered rock, with stones in it. The light on them is painted in, from above.</summary>
    public static Texture Crag()
    {
        float[] heights = new float[Fine * Fine];
        ParallelWork.For(0, Fine, row =>
        {
            for (int column = 0; column < Fine; column++)
            {
                var (x, y) = ((column + 0.5f) / Fine, (row + 0.5f) / Fine);
                float lumps = Hills(x, y, 5, 8);
                // It broke off along thin cracks, here more and there less.
                float crack = Smooth.Step(0.035f, 0, MathF.Abs(Hills(x, y, 4, 6) - 0.5f)) * Smooth.Step(0.4f, 0.7f, Hills(x, y, 6));
                float stones = MathF.Max(MathF.Max(Lump(x, y, 11, 0.3f) * 0.3f, Lump(x, y, 23, 0.4f) * 0.2f), Lump(x, y, 47, 0.5f) * 0.12f);
                heights[(row * Fine) + column] = (lumps * 0.5f) + (Hills(x, y, 19) * 0.22f) + (Hills(x, y, 72) * 0.2f) + stones - (crack * 0.12f);
            }
        });
        var texture = new Texture(Fine, Fine);
        ParallelWork.For(0, Fine, row =>
        {
            for (int column = 0; column < Fine; column++)
            {
                float here = heights[(row * Fine) + column];
                float above = heights[((row + 3) % Fine * Fine) + column], aside = heights[(row * Fine) + ((column + 2) % Fine)];
                float light = Math.Clamp(((here - above) * 1.2f) + ((here - aside) * 0.6f), -0.24f, 0.24f);
                texture[column, row] = AllRound(Color.Hex(0xD2CCC8) * (0.44f + (here * 0.62f) + light));
            }
        });
        return texture;
    }

    /// <summary>Broken coral and pebbles.</summary>
    public static Texture Rubble() => Paint((x, y) =>
    {
        float pieces = MathF.Max(Crumbs(x, y, 19, 0.8f), MathF.Max(Crumbs(y, x, 31, 0.9f), Crumbs(x, y, 57, 0.9f) * 0.8f));
        return Color.Hex(0xD8C4B4) * (0.46f + (0.45f * pieces) + (Hills(x, y, 7) * 0.26f) + (Hills(x, y, 110) * 0.2f));
    }, size: Fine);

    /// <summary>Short weed that covers the ground, frond over frond, with pebbles and bits of shell between.</summary>
    public static Texture Turf()
    {
        var random = new Random(7);
        var painter = new LeafPainter(Fine, isTile: true);
        painter.Fill(static (x, y) => Color.Hex(0xB4B474) * (0.3f + (0.3f * Hills(x, y, 12)) + (0.2f * Hills(x, y, 90))));
        for (int i = 0; i < 5200; i++)
        {
            var place = new Vector2(random.NextSingle(), random.NextSingle());
            float tone = 0.3f + (0.6f * Hills(place.X, place.Y, 12)) + (0.34f * random.NextSingle());
            painter.Add(place, random.NextSingle() * MathF.Tau, 0.018f + (0.016f * random.NextSingle()), 0.0062f, Color.Hex(0xB4B474) * tone, LeafPainter.Slim);
            if (i % 9 == 0) { painter.AddPebble(new Vector2(random.NextSingle(), random.NextSingle()), random.NextSingle() * 6, 0.003f + (0.005f * random.NextSingle()), Color.Hex(0xD8D0A8) * (0.7f + (0.3f * random.NextSingle()))); }
        }
        return painter.Finish("Turf");
    }

    /// <summary>For rock that looks the same from above, which is what the opacity of such a picture shows.</summary>
    private static Color AllRound(Color color) => color.WithAlpha(color.G);

    public static Texture Paint(Func<float, float, Color> colorAt, bool fadesMipMaps = true, int size = Size)
    {
        var texture = new Texture(size, size) { FadesMipMaps = fadesMipMaps };
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                texture[x, y] = colorAt((x + 0.5f) / size, (y + 0.5f) / size);
            }
        });
        return texture;
    }

    /// <summary>Hills with smaller ones on them, 0..1, so many across the picture; beyond its edge they begin anew.</summary>
    public static float Hills(float x, float y, int count) => Hills(x, y, count, count);

    /// <summary>The same with other numbers along x and y, which makes them long.</summary>
    public static float Hills(float x, float y, int columns, int rows)
    {
        float sum = 0, share = 0.57f;
        for (int octave = 0; octave < 3; octave++)
        {
            var (column, row) = ((int)(x * columns), (int)(y * rows));
            var (u, v) = (Smooth.Step(0, 1, (x * columns) - column), Smooth.Step(0, 1, (y * rows) - row));
            float near = Mix(Height(column, row), Height(column + 1, row), u);
            sum += Mix(near, Mix(Height(column, row + 1), Height(column + 1, row + 1), u), v) * share;
            share /= 2;
            columns *= 2;
            rows *= 2;
        }
        return sum;

        float Height(int column, int row) => Chance(column % columns, row % rows, columns);

        static float Mix(float a, float b, float part) => a + ((b - a) * part);
    }

    /// <summary>How near the edge of a broken piece is, 0 on it, as a share of the pieces' size.</summary>
    /// <param name="count">Pieces across the picture.</param>
    public static float Edges(float x, float y, int count)
    {
        var (column, row) = ((int)MathF.Floor(x * count), (int)MathF.Floor(y * count));
        float nearest = float.MaxValue, second = float.MaxValue;
        for (int i = 0; i < 9; i++)
        {
            var (atColumn, atRow) = (column + (i % 3) - 1, row + (i / 3) - 1);
            var (around, down) = ((atColumn + count) % count, (atRow + count) % count);
            float distance = Vector2.Distance(new Vector2(x, y) * count, new Vector2(atColumn + Chance(around, down, count + 6), atRow + Chance(around, down, count + 7)));
            (nearest, second) = distance < nearest ? (distance, nearest) : (nearest, MathF.Min(second, distance));
        }
        return second - nearest;
    }

    /// <summary>Small things that lie about, at most one to a square: how much one throws back the light, less than 0 in its shadow.</summary>
    /// <param name="count">Squares across the picture.</param>
    /// <param name="share">The share of squares that have one.</param>
    private static float Crumbs(float x, float y, int count, float share)
    {
        var (column, row) = ((int)(x * count), (int)(y * count));
        if (Chance(column, row, count + 1) > share) { return 0; }
        float size = 0.16f + (0.14f * Chance(column, row, count + 2));
        var middle = new Vector2(Chance(column, row, count + 3), Chance(column, row, count + 4)) * (1 - (size * 3)) + new Vector2(size * 1.5f);
        var (sin, cos) = MathF.SinCos(Chance(column, row, count + 5) * MathF.PI);
        var away = new Vector2((x * count) - column, (y * count) - row) - middle;
        if (Reach(away) is < 1 and var far)
        {
            float light = 0.55f + (Vector2.Dot(away, toSun) / size * 0.6f);
            return light * (1 - (far * far * far * far));
        }
        return -0.5f * MathF.Max(0, 1 - Reach(away + (toSun * size * 0.5f)));

        // Each is longer than wide.
        float Reach(Vector2 way) => new Vector2(((way.X * cos) + (way.Y * sin)) / 1.4f, ((way.Y * cos) - (way.X * sin)) * 1.2f).Length() / size;
    }

    /// <summary>How far round things stand out that lie about, at most one to a square.</summary>
    /// <inheritdoc cref="Crumbs"/>
    private static float Lump(float x, float y, int count, float share)
    {
        var (column, row) = ((int)(x * count), (int)(y * count));
        if (Chance(column, row, count + 1) > share) { return 0; }
        float size = 0.2f + (0.2f * Chance(column, row, count + 2));
        var middle = (new Vector2(Chance(column, row, count + 3), Chance(column, row, count + 4)) * (1 - (size * 2))) + new Vector2(size);
        var away = (new Vector2((x * count) - column, (y * count) - row) - middle) / size;
        return MathF.Sqrt(MathF.Max(1 - away.LengthSquared(), 0));
    }

    private static float Chance(int column, int row, int salt)
    {
        uint hash = ((uint)column * 0x8DA6B343u) ^ ((uint)row * 0xD8163841u) ^ ((uint)salt * 0xCB1AB31Fu);
        hash = (hash ^ (hash >> 15)) * 0x2C1B3C6Du;
        return ((hash ^ (hash >> 13)) & 0xFFFF) / 65535f;
    }
}
