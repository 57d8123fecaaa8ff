using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// The face of a cliff: beds of sandstone, thick and thin by turns, whose edges have chipped. The picture's opacity shows the same
/// rock from above, without beds. The light on both is painted in. The lowest row comes first.
/// </summary>
internal sealed class Sandstone
{
    private const int NoiseSize = 512;

    /// <summary>Chips of rock across a picture, and up.</summary>
    private const int Columns = 11, Rows = 24;

    /// <summary>The picture itself is grey, but for what grows there.</summary>
    public static readonly Color Tint = new(1, 0.92f, 0.89f);

    /// <summary>Both are painted when somebody first looks at them.</summary>
    public static readonly Texture Cliff = ReadyMade.Get("Cliff", static () => new Texture(1024, 1024, "Cliff", static () => Paint(1024)));

    /// <summary>Without beds on any side: nobody knows which way up hewn and broken stone once lay.</summary>
    public static readonly Texture Hewn = ReadyMade.Get("Hewn stone", static () => new Texture(512, 512, "Hewn stone", static () => Hew(Cliff)));

    /// <summary>From the lowest up. What stands out farther is harder, and paler.</summary>
    private static readonly (float Thickness, float Out)[] beds =
    [
        (1.7f, 0.8f), (0.25f, 0.2f), (0.9f, 0.6f), (0.4f, 0.95f), (1.4f, 0.5f), (0.15f, 0.2f), (0.8f, 0.6f), (0.3f, 0.45f), (1.6f, 0.65f),
        (0.35f, 0), (0.5f, 0.8f), (1.3f, 0.5f), (0.2f, 0.4f),
    ];

    private readonly int size;

    /// <summary>How many dots of the largest picture one of this stands for.</summary>
    private readonly int step;

    private readonly float[] hills = MakeNoise(2);
    private readonly float[] grit = MakeNoise(30);

    /// <summary>The middle of each chip within its square, and two numbers of its own, -0.5..0.5. There is a frame of those from the other side.</summary>
    private readonly Vector4[] chips = new Vector4[(Columns + 3) * (Rows + 3)];

    /// <summary>Where each bed ends, as a share of the picture's height.</summary>
    private readonly float[] ends = new float[beds.Length];

    /// <summary>How far each bed stands out at each dot across: now more and now less, so that ledges begin and end.</summary>
    private readonly float[] reaches;

    /// <summary>How far the rock stands out, with its beds and without.</summary>
    private readonly float[] heights, plain;

    private readonly float[] tones;

    /// <summary>How much coralline weed covers it.</summary>
    private readonly float[] crusts;

    private Sandstone(int size)
    {
        (this.size, step) = (size, 1024 / size);
        (heights, plain, tones, crusts) = (new float[size * size], new float[size * size], new float[size * size], new float[size * size]);
        reaches = new float[beds.Length * size];
        LayDown();
        Break(new Random(3));
    }

    /// <param name="size">Dots along each side: 1024, or a half of it.</param>
    public static byte[] Paint(int size)
    {
        var rock = new Sandstone(size);
        ParallelWork.For(0, size, rock.Shape);
        rock.Grow(new Random(8));
        byte[] pixels = new byte[size * size * 4];
        ParallelWork.For(0, size, row => rock.Light(row, pixels.AsSpan(row * size * 4, size * 4)));
        return pixels;
    }

    /// <summary>Half as large, and all of it as seen from above.</summary>
    private static byte[] Hew(Texture rock)
    {
        int size = rock.Width / 2;
        byte[] from = rock.Pixels, to = new byte[size * size * 4];
        for (int i = 0; i < size * size; i++) { to.AsSpan(i * 4, 4).Fill(from[(((i / size * rock.Width) + (i % size)) * 8) + 3]); }
        return to;
    }

    private void LayDown()
    {
        float all = 0, end = 0;
        foreach (var (thickness, _) in beds) { all += thickness; }
        for (int bed = 0; bed < beds.Length; bed++)
        {
            ends[bed] = end += beds[bed].Thickness / all;
            for (int column = 0; column < size; column++)
            {
                reaches[(bed * size) + column] = beds[bed].Out + (Read(hills, column + (bed * 111), bed * 61, 2, 0) * 2.2f);
            }
        }
        ends[^1] = 1;
    }

    private void Break(Random random)
    {
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                chips[(row * (Columns + 3)) + column] = new Vector4(random.NextSingle(), random.NextSingle(), random.NextSingle() - 0.5f, random.NextSingle() - 0.5f);
            }
        }
        for (int i = 0; i < chips.Length; i++) { chips[i] = chips[(i / (Columns + 3) % Rows * (Columns + 3)) + (i % (Columns + 3) % Columns)]; }
    }

    private void Shape(int row)
    {
        for (int column = 0; column < size; column++)
        {
            int i = (row * size) + column;
            var (x, y) = ((column + 0.5f) / size, (row + 0.5f) / size);
            float lumps = Read(hills, column + 37, row + 61, 3, 3);
            float wave = Read(hills, column + 74, row + 122, 1, 1);
            float ragged = Read(hills, column + 111, row, 9, 9);
            float fine = Read(grit, column, row, 2, 2);
            var (chip, away, toEdge) = ChipAt(x + (ragged * 0.05f) + (wave * 0.04f), y + (ragged * 0.024f));

            // Every other one goes over into its neighbours, or they would look like a pavement.
            float own = chip.Y < 0.5f ? Smooth.Step(0, 0.5f, toEdge) : 1;
            float lean = own * Smooth.Step(-0.25f, 0.2f, Read(hills, column + 200, row + 90, 2, 2));
            // One in four has come off.
            float gone = chip.X < 0.25f ? Smooth.Step(0, 0.08f, toEdge) : 0;
            float crack = toEdge < 0.06f ? Smooth.Step(0.06f, 0, toEdge) * Smooth.Step(0.08f, 0.2f, Read(hills, column, row, 3, 4)) : 0;
            float pits = Read(grit, column, row, 3, 4) is > 0.1f and var pit ? Smooth.Step(0.1f, 0.3f, pit) * Smooth.Step(-0.05f, 0.15f, Read(hills, column, row + 40, 5, 5)) : 0;
            plain[i] = (lean * ((away.X * chip.W * 7) + (away.Y * chip.Z * 10))) + (lumps * 0.6f) + (fine * 0.18f) - (crack * 0.3f) - (gone * 0.18f) - (pits * 0.18f);

            // No bed is quite level, and its edges have chipped. Where chips meet it goes on: else its ledges would jump there.
            var (reach, edge) = BedAt(column, y + (wave * 0.07f) + (chip.Z * 0.014f * Smooth.Step(0, 0.4f, toEdge)) + (ragged * 0.008f));
            float laminae = Read(grit, 0, row, 0, 1) + (0.6f * Read(grit, column, row, 1, 4));
            heights[i] = plain[i] + (reach * 0.8f) + (laminae * 0.12f) - edge;
            tones[i] = 0.7f + (0.1f * reach) + (chip.Z * 0.07f) + (laminae * 0.08f) + (lumps * 0.12f) + (fine * 0.14f);
        }
    }

    /// <summary>How far the bed at a height stands out, and how much of its edge has worn off there.</summary>
    private (float Reach, float Edge) BedAt(int column, float height)
    {
        height -= MathF.Floor(height);
        int bed = 0;
        while (height >= ends[bed]) { bed++; }
        float low = height - (bed == 0 ? 0 : ends[bed - 1]), high = ends[bed] - height;
        float reach = reaches[(bed * size) + column];
        // A dot on the border has a share of both.
        float dot = 1.2f / size;
        if (MathF.Min(low, high) < dot)
        {
            int next = (bed + (low < dot ? beds.Length - 1 : 1)) % beds.Length;
            reach += (reaches[(next * size) + column] - reach) * (0.5f - (MathF.Min(low, high) / dot / 2));
        }
        return (reach, (Smooth.Step(0.012f, 0, low) * 0.3f) + (Smooth.Step(0.016f, 0, high) * 0.25f));
    }

    /// <summary>The chip of rock at a place, the way from its middle, and how far its edge is, in parts of its size.</summary>
    private (Vector4 Chip, Vector2 Away, float ToEdge) ChipAt(float x, float y)
    {
        var place = new Vector2((x - MathF.Floor(x)) * Columns, (y - MathF.Floor(y)) * Rows) + Vector2.One;
        var (column, row) = ((int)place.X, (int)place.Y);
        float nearest = float.MaxValue, second = float.MaxValue;
        Vector4 own = default;
        Vector2 way = default;
        for (int atRow = row - 1; atRow <= row + 1; atRow++)
        {
            for (int atColumn = column - 1; atColumn <= column + 1; atColumn++)
            {
                var chip = chips[(atRow * (Columns + 3)) + atColumn];
                var away = place - new Vector2(atColumn + chip.X, atRow + chip.Y);
                float distance = away.LengthSquared();
                if (distance < nearest) { (second, nearest, own, way) = (nearest, distance, chip, away); }
                else { second = MathF.Min(second, distance); }
            }
        }
        return (own, way / new Vector2(Columns, Rows), MathF.Sqrt(second) - MathF.Sqrt(nearest));
    }

    /// <summary>Young crusts stand around an old one.</summary>
    private void Grow(Random random)
    {
        const int Groups = 9;
        for (int group = 0; group < Groups; group++)
        {
            var middle = new Vector2(random.NextSingle(), random.NextSingle()) * size;
            AddCrust(middle, size * (0.013f + (0.009f * random.NextSingle())));
            for (int young = 0; young < 4; young++)
            {
                var aside = new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * (size * 0.09f);
                AddCrust(middle + aside, size * (0.004f + (0.006f * random.NextSingle())));
            }
        }
    }

    private void AddCrust(Vector2 middle, float radius)
    {
        int reach = (int)(radius * 1.5f) + 1;
        for (int row = (int)middle.Y - reach; row <= (int)middle.Y + reach; row++)
        {
            for (int column = (int)middle.X - reach; column <= (int)middle.X + reach; column++)
            {
                float far = Vector2.Distance(new Vector2(column, row), middle) / radius;
                // Its rim is ragged, and paler than the rest.
                float share = Smooth.Step(1, 0.8f, far + (Read(grit, column, row, 2, 2) * 1.8f));
                int i = IndexOf(column, row);
                crusts[i] = MathF.Max(crusts[i], share * (0.6f + (0.4f * MathF.Min(far, 1))));
                heights[i] += share * 0.07f;
            }
        }
    }

    private void Light(int row, Span<byte> pixels)
    {
        for (int column = 0; column < size; column++)
        {
            int i = (row * size) + column;
            // What stands out above throws its shadow.
            float shadow = 0;
            for (int up = 6; up <= 48; up *= 2) { shadow += Math.Clamp(heights[IndexOf(column + (up / 4 / step), row + (up / step))] - heights[i] - (up * 0.006f), 0, 0.5f); }
            float tone = tones[i] + SunOn(heights, column, row) - MathF.Min(shadow * 0.2f, 0.26f);
            pixels[column * 4] = ToByte(tone * (1 + (crusts[i] * 0.16f)));
            pixels[(column * 4) + 1] = ToByte(tone);
            pixels[(column * 4) + 2] = ToByte(tone * (1 + (crusts[i] * 0.4f)));
            pixels[(column * 4) + 3] = ToByte(0.69f + (plain[i] * 0.2f) + SunOn(plain, column, row));
        }
    }

    private float SunOn(float[] shape, int column, int row)
    {
        float here = shape[IndexOf(column, row)];
        int far = 4 / step;
        float steep = here - shape[IndexOf(column, row + 1)] + (0.4f * (here - shape[IndexOf(column + 1, row)]));
        float wide = here - shape[IndexOf(column, row + far)] + (0.4f * (here - shape[IndexOf(column + far, row)]));
        float broad = here - shape[IndexOf(column + (far * 2), row + (far * 4))];
        return Math.Clamp(steep * 1.3f, -0.18f, 0.2f) + Math.Clamp(wide * 0.55f, -0.16f, 0.16f) + Math.Clamp(broad * 0.3f, -0.1f, 0.08f);
    }

    private int IndexOf(int column, int row) => ((row & (size - 1)) * size) + (column & (size - 1));

    private static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255);

    /// <summary>Hills and hollows, -0.5..0.5, so many half times finer than they were made.</summary>
    private float Read(float[] noise, int column, int row, int finerX, int finerY) =>
        noise[((((row * finerY * step) >> 1) & (NoiseSize - 1)) * NoiseSize) + (((column * finerX * step) >> 1) & (NoiseSize - 1))];

    /// <summary>Each place is asked for again and again, and worked out once.</summary>
    private static float[] MakeNoise(int count)
    {
        float[] noise = new float[NoiseSize * NoiseSize];
        ParallelWork.For(0, NoiseSize, row =>
        {
            for (int column = 0; column < NoiseSize; column++) { noise[(row * NoiseSize) + column] = GroundPictures.Hills((column + 0.5f) / NoiseSize, (row + 0.5f) / NoiseSize, count) - 0.5f; }
        });
        return noise;
    }
}
