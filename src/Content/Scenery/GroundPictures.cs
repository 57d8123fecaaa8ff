using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Pictures of sand and stone that fit together at their edges.</summary>
internal static class GroundPictures
{
    private const int Size = 256;

    /// <summary>Ripples as the swell leaves them.</summary>
    public static Texture Sand() => Paint((x, y) =>
    {
        float bend = (MathF.Sin(x * MathF.Tau * 2) * 0.5f) + (MathF.Sin(((x * 3) + (y * 2)) * MathF.Tau) * 0.7f) + (MathF.Sin((x - (y * 2)) * MathF.Tau) * 0.5f);
        float ripple = MathF.Sin((y * MathF.Tau * 8) + bend);
        float crest = ripple > 0 ? ripple * ripple : ripple * 0.4f;
        // The side that looks away from the sun lies in the shade.
        float shade = MathF.Max(0, MathF.Cos((y * MathF.Tau * 8) + bend));
        return Color.Hex(0xF6EBD2) * (0.86f + (0.14f * crest) - (0.13f * shade * shade) + (0.11f * Hills(x, y, 40)));
    });

    /// <summary>Pitted, with a few cracks.</summary>
    public static Texture Stone() => Paint((x, y) =>
    {
        float cracks = MathF.Abs(Hills(x, y, 5) - 0.5f);
        return Color.Hex(0xD2CCC8) * (0.36f + (Hills(x, y, 9) * 0.5f) + (Hills(x, y, 26) * 0.38f) + (Smooth.Step(0, 0.05f, cracks) * 0.14f));
    });

    /// <summary>The face of a cliff, in layers with cracks and pits. The light on its ledges is painted in: it always comes from above.</summary>
    public static Texture Cliff()
    {
        const int Fine = Size * 2;
        float[] heights = new float[Fine * Fine];
        ParallelWork.For(0, Fine, row =>
        {
            for (int column = 0; column < Fine; column++)
            {
                var (x, y) = ((column + 0.5f) / Fine, (row + 0.5f) / Fine);
                float layers = Hills(x, y, 3, 11);
                float lumps = Hills(x, y, 7);
                float pits = Hills(x, y, 30);
                float cracks = Smooth.Step(0.06f, 0, MathF.Abs(lumps - 0.5f) + (pits * 0.02f));
                // They run out here and there, or they would close to rings.
                if (cracks > 0) { cracks *= Smooth.Step(0.44f, 0.62f, Hills(x, y, 5)); }
                heights[(row * Fine) + column] = (layers * 1.1f) + (lumps * 0.7f) + (pits * 0.42f) + 0.16f - (cracks * 0.16f);
            }
        });
        var texture = new Texture(Fine, Fine);
        ParallelWork.For(0, Fine, row =>
        {
            for (int column = 0; column < Fine; column++)
            {
                float here = heights[(row * Fine) + column];
                float above = heights[((row + 3) % Fine * Fine) + column], aside = heights[(row * Fine) + ((column + 2) % Fine)];
                float light = Math.Clamp(((here - above) * 1.5f) + ((here - aside) * 0.7f), -0.3f, 0.26f);
                texture[column, row] = Color.Hex(0xE0D8D2) * (0.5f + (here * 0.27f) + light);
            }
        });
        return texture;
    }

    /// <summary>Broken coral and pebbles.</summary>
    public static Texture Rubble() => Paint((x, y) =>
    {
        float pebbles = MathF.Abs(Hills(x, y, 16) - 0.5f) + MathF.Abs(Hills(y, x, 22) - 0.5f);
        return Color.Hex(0xD8C4B4) * (0.45f + (Smooth.Step(0.02f, 0.22f, pebbles) * 0.35f) + (Hills(x, y, 7) * 0.4f));
    });

    /// <summary>Short weed that covers the ground.</summary>
    public static Texture Turf() => Paint((x, y) => Color.Hex(0x8FA05A) * (0.35f + (Hills(x, y, 12) * 0.7f) + (Hills(x, y, 48) * 0.45f)));

    public static Texture Paint(Func<float, float, Color> colorAt, bool fadesMipMaps = true)
    {
        var texture = new Texture(Size, Size) { FadesMipMaps = fadesMipMaps };
        Parallel.For(0, Size, y =>
        {
            for (int x = 0; x < Size; x++)
            {
                texture[x, y] = colorAt((x + 0.5f) / Size, (y + 0.5f) / Size);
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

        float Height(int column, int row)
        {
            uint hash = ((uint)(column % columns) * 0x8DA6B343u) ^ ((uint)(row % rows) * 0xD8163841u) ^ ((uint)columns * 0xCB1AB31Fu);
            hash = (hash ^ (hash >> 15)) * 0x2C1B3C6Du;
            return ((hash ^ (hash >> 13)) & 0xFFFF) / 65535f;
        }

        static float Mix(float a, float b, float part) => a + ((b - a) * part);
    }
}
