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
        float bend = (MathF.Sin(x * MathF.Tau * 2) * 0.5f) + (MathF.Sin((x * 3 + y * 2) * MathF.Tau) * 0.7f) + (MathF.Sin((x - (y * 2)) * MathF.Tau) * 0.5f);
        float ripple = MathF.Sin((y * MathF.Tau * 8) + bend);
        float crest = ripple > 0 ? ripple * ripple : ripple * 0.4f;
        return Color.Hex(0xF6EBD2) * (0.84f + (0.13f * crest) + (0.11f * Tiled(x, y, 40)));
    });

    /// <summary>Pitted, with a few cracks.</summary>
    public static Texture Stone() => Paint((x, y) =>
    {
        float cracks = MathF.Abs(Tiled(x, y, 5) - 0.5f);
        float pits = Tiled(x, y, 26);
        return Color.Hex(0xD2CCC8) * (0.34f + (Tiled(x, y, 9) * 0.5f) + (pits * 0.42f) + (Smooth.Step(0, 0.05f, cracks) * 0.14f));
    });

    /// <summary>Broken coral and pebbles.</summary>
    public static Texture Rubble() => Paint((x, y) =>
    {
        float pebbles = TiledCells(x, y, 18);
        return Color.Hex(0xD8C4B4) * (0.5f + (Smooth.Step(0, 0.5f, pebbles) * 0.3f) + (Tiled(x, y, 7) * 0.45f));
    });

    /// <summary>Short weed that covers the ground.</summary>
    public static Texture Turf() => Paint((x, y) => Color.Hex(0x8FA05A) * (0.35f + (Tiled(x, y, 12) * 0.7f) + (Tiled(x, y, 48) * 0.45f)));

    private static Texture Paint(Func<float, float, Color> colorAt)
    {
        var texture = new Texture(Size, Size);
        Parallel.For(0, Size, y =>
        {
            for (int x = 0; x < Size; x++)
            {
                texture[x, y] = colorAt((x + 0.5f) / Size, (y + 0.5f) / Size);
            }
        });
        return texture;
    }

    /// <summary>Noise on a ring in each direction, so that the far edge meets the near one.</summary>
    private static float Tiled(float x, float y, float scale)
    {
        float Corner(float dx, float dy) => Noise.Rough(new Vector3((x + dx) * scale, (y + dy) * scale, scale));
        float across = (Corner(0, 0) * (1 - x)) + (Corner(-1, 0) * x);
        float below = (Corner(0, -1) * (1 - x)) + (Corner(-1, -1) * x);
        // Mixing flattens the hills; this raises them again.
        float mixed = (across * (1 - y)) + (below * y) - 0.5f;
        return 0.5f + (mixed / MathF.Sqrt(((x * x) + ((1 - x) * (1 - x))) * ((y * y) + ((1 - y) * (1 - y)))));
    }

    /// <summary>How far a place lies from the border between two cells; the cells repeat with the picture.</summary>
    private static float TiledCells(float x, float y, int count)
    {
        var place = new Vector2(x, y) * count;
        var (column, row) = ((int)place.X, (int)place.Y);
        float nearest = float.MaxValue, second = float.MaxValue;
        for (int i = 0; i < 9; i++)
        {
            var (c, r) = (column + (i % 3) - 1, row + (i / 3) - 1);
            var (wrappedC, wrappedR) = ((c + count) % count, (r + count) % count);
            var point = new Vector2(c, r) + new Vector2(Noise.At(new Vector3(wrappedC * 7.31f, wrappedR * 3.17f, 1)), Noise.At(new Vector3(wrappedC * 5.93f, wrappedR * 9.71f, 2)));
            float distance = Vector2.Distance(point, place);
            if (distance < nearest) { (second, nearest) = (nearest, distance); }
            else if (distance < second) { second = distance; }
        }
        return second - nearest;
    }
}
