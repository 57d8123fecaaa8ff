/*
 * Paints a picture of a misty forest, pixel by pixel, and returns its bytes. Paint first fills in
 * the sky with a glow around the sun, then goes through the rows from the farthest to the nearest,
 * each with its spruces and then its ground, so that whatever is nearer covers what is behind.
 * InMist tints both by their height in the picture, where y grows downwards.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Rows of spruces in the morning mist, the nearest the darkest.</summary>
internal static class ForestEdge
{
    public const int Width = 640;
    public const int Height = 360;

    /// <summary>
    /// At least two, as the share of a row is divided by one less.
    /// </summary>
    private const int Rows = 5;

    private static readonly Color sky = Color.Hex(0xF3EFC8);
    private static readonly Color mist = Color.Hex(0xB9CF9C);
    private static readonly Color near = Color.Hex(0x10261A);

    public static byte[] Paint()
    {
        var picture = new Texture(Width, Height);
        var sun = new Vector2(Width * 0.72f, Height * 0.2f);
        for (int i = 0; i < Width * Height; i++)
        {
            var place = new Vector2(i % Width, i / Width);
            float light = Smooth.Step(Height * 0.9f, 0, Vector2.Distance(place, sun));
            picture[i % Width, i / Width] = Color.Lerp(Color.Lerp(mist, sky, 1 - (place.Y / Height)), Color.White, light * light * 0.7f);
        }
        // A fixed seed gives the same forest at each call. One more draw anywhere in the loop
        // would shift every later tree.
        var random = new Random(7);
        for (int row = 0; row < Rows; row++)
        {
            float share = row / (Rows - 1f);
            // The farthest row has its foot at 201.6 and trees about 72 tall; the nearest has
            // 381.6, below the picture's edge, and 259.2.
            float foot = Height * (0.56f + (0.5f * share)), tall = Height * (0.2f + (0.52f * share * share));
            var color = Color.Lerp(mist, near, 0.22f + (0.78f * share));
            for (float x = -20; x < Width + 20; x += tall * (0.16f + (0.2f * random.NextSingle())))
            {
                // The nearest stand aside, so that the name is read before the mist.
                float aside = MathF.Abs((x / Width * 2) - 1);
                // In the middle of the nearest row only a quarter of the height is left; the
                // farthest row, with a share of 0, loses nothing.
                float height = tall * (0.6f + (0.5f * random.NextSingle())) * (1 - (share * share * 0.75f * Smooth.Step(0.95f, 0.5f, aside)));
                AddSpruce(picture, new Vector2(x, foot), height, color);
            }
            AddGround(picture, foot, color);
        }
        return picture.Pixels;
    }

    private static void AddSpruce(Texture picture, Vector2 foot, float height, Color color)
    {
        // Clipped to the picture, because near feet lie below it and some trees stand beyond its
        // sides.
        for (int y = Math.Max(0, (int)(foot.Y - height)); y < Math.Min(Height, foot.Y); y++)
        {
            // 0 at the tip and 1 at the foot. The remainder below climbs from 0 to 1 once a
            // storey, which makes the jagged outline.
            float fromTop = 1 - ((foot.Y - y) / height);
            // Each storey of boughs is wider at its lower end.
            float storey = fromTop * (6 + (height / 40)) % 1;
            float half = height * 0.17f * fromTop * (0.62f + (0.38f * storey));
            var shown = InMist(color, foot.Y, y);
            for (int x = Math.Max(0, (int)(foot.X - half)); x < Math.Min(Width, foot.X + half); x++) { picture[x, y] = shown; }
        }
    }

    /// <summary>The ground on which a row stands hides the feet of those behind it.</summary>
    private static void AddGround(Texture picture, float from, Color color)
    {
        // Starts 6 higher because the wavy edge below swings between 6 above the foot and the foot
        // itself.
        for (int y = Math.Max(0, (int)from - 6); y < Height; y++)
        {
            var shown = InMist(color, from, y);
            for (int x = 0; x < Width; x++)
            {
                if (y > from - 3 + (3 * MathF.Sin((x * 0.023f) + from))) { picture[x, y] = shown; }
            }
        }
    }

    /// <summary>It lies between the rows, the thickest where they stand.</summary>
    private static Color InMist(Color color, float foot, int y) => Color.Lerp(color, mist, 0.55f * Smooth.Step(foot - (Height * 0.3f), foot, y) * Smooth.Step(Height * 1.1f, Height * 0.6f, foot));
}
