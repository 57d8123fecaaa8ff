using System.Runtime.CompilerServices;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// Paints the wall of a burrow as those who dug it have cut it, from the floor up: trodden dirt, ochre clay, a bed of stones, loam,
/// and dark topsoil full of fine roots. What lies level, as the roof does, is all topsoil, and stands in the opacity.
/// </summary>
internal sealed class EarthWall
{
    // A million dots are painted while the program starts, when the runtime has not yet sped up what is called often.
    private const MethodImplOptions Fast = MethodImplOptions.AggressiveOptimization;

    private const int Size = 1024;
    private const int NoiseSize = Size / 2;

    /// <summary>What lies on each other: up to which share of the height, in which colour, and how crumbly it is.</summary>
    private static readonly (float Top, Vector3 Color, float Crumbs)[] beds =
    [
        (0.022f, new(0.62f, 0.56f, 0.5f), 1.2f),
        (0.17f, new(0.82f, 0.71f, 0.56f), 0.7f),
        (0.25f, new(0.62f, 0.55f, 0.48f), 1.1f),
        (0.265f, new(0.9f, 0.83f, 0.7f), 0.6f),
        (0.43f, new(0.66f, 0.6f, 0.54f), 1.1f),
        (float.MaxValue, new(0.5f, 0.47f, 0.44f), 1.6f),
    ];

    private static readonly Vector3[] stones = [new(0.78f, 0.84f, 0.92f), new(0.92f, 0.92f, 0.9f), new(0.66f, 0.68f, 0.74f), new(0.94f, 0.84f, 0.72f)];

    private readonly float[] noise = new float[NoiseSize * NoiseSize];

    /// <summary>How far each dot stands out, in dots: of the wall, and of what lies level.</summary>
    private readonly float[] heights = new float[Size * Size], level = new float[Size * Size];

    private readonly Vector3[] colors = new Vector3[Size * Size];

    private EarthWall()
    {
        ParallelWork.For(0, NoiseSize, row =>
        {
            for (int column = 0; column < NoiseSize; column++) { noise[(row * NoiseSize) + column] = GroundPictures.Hills((column + 0.5f) / NoiseSize, (row + 0.5f) / NoiseSize, 24) - 0.5f; }
        });
        float[] tops = new float[beds.Length * Size];
        for (int i = 0; i < tops.Length; i++)
        {
            // No bed is level, and each lies in the hollows of the one below.
            var (bed, x) = (i / Size, (i % Size + 0.5f) / Size);
            tops[i] = beds[bed].Top + (bed == 0 ? 0 : BendAt(x)) + ((GroundPictures.Hills(x, bed * 0.17f, 6) - 0.5f) * 0.05f);
        }
        ParallelWork.For(0, Size, row => LayDown(row, tops));
        var random = new Random(41);
        for (int i = 0; i < 6000; i++) { AddClod(random); }
        Bury(random);
        for (int i = 0; i < 190; i++) { AddRoot(random); }
    }

    public static Texture Picture { get; } = ReadyMade.Get("Earth wall", static () => new Texture(Size, Size, "Earth wall", static () => new EarthWall().Light()));

    private static float BendAt(float x) => (GroundPictures.Hills(x, 0.3f, 3) - 0.5f) * 0.13f;

    [MethodImpl(Fast)]
    private void LayDown(int row, float[] tops)
    {
        for (int column = 0; column < Size; column++)
        {
            int i = (row * Size) + column, bed = 0;
            float crumbs = (Read(column, row, 1) * 8) + (Read(column + 90, row + 50, 4) * 2) + (Read(column + 30, row + 10, 9) * 2.4f);
            while ((row + 0.5f + (Read(column, row, 5) * 7)) / Size > tops[(bed * Size) + column]) { bed++; }
            // Clay is laid down in thin leaves.
            float leaves = bed == 1 ? noise[((row * 3) & (NoiseSize - 1)) * NoiseSize + ((column / 3) & (NoiseSize - 1))] : 0;
            level[i] = crumbs * beds[^1].Crumbs;
            heights[i] = (crumbs * beds[bed].Crumbs) + (leaves * 1.6f);
            colors[i] = beds[bed].Color * (1 + (0.7f * Read(column + 70, row + 300, 1)) + (leaves * 0.25f) + (0.25f * Read(column, row + 100, 8)));
        }
    }

    /// <summary>Stones: most of them in their own bed, where water has left them, small ones everywhere.</summary>
    private void Bury(Random random)
    {
        const int Count = 1700, InBed = 330;
        for (int i = 0; i < Count; i++)
        {
            bool isInBed = i >= Count - InBed;
            float share = (i - Count + InBed) / (float)InBed;
            var place = new Vector2(random.NextSingle(), random.NextSingle());
            if (isInBed)
            {
                // Some have been washed up or have sunk in, and in places there is hardly any.
                float away = random.NextSingle() + random.NextSingle() + random.NextSingle() - 1.5f;
                place.Y = ((beds[1].Top + beds[2].Top) / 2) + BendAt(place.X) + (away * 0.11f);
                if (GroundPictures.Hills(place.X, 0.7f, 5) < 0.3f + (0.25f * random.NextSingle())) { continue; }
            }
            // The largest come last, and lie on top.
            float radius = isInBed ? 4 + (27 * share * share * share * (0.5f + (0.5f * random.NextSingle()))) : 2 + (9 * MathF.Pow(random.NextSingle(), 6));
            AddStone(place * Size, radius, random, isInBed);
        }
    }

    /// <summary>A crumb of earth. Topsoil is nothing else.</summary>
    [MethodImpl(Fast)]
    private void AddClod(Random random)
    {
        var place = new Vector2(random.NextSingle(), random.NextSingle()) * Size;
        float radius = 2 + (11 * MathF.Pow(random.NextSingle(), 5)), tone = 0.9f + (0.24f * random.NextSingle());
        bool isTopsoil = place.Y > (beds[^2].Top + BendAt(place.X / Size)) * Size;
        for (int y = (int)(place.Y - radius); y <= place.Y + radius; y++)
        {
            for (int x = (int)(place.X - radius); x <= place.X + radius; x++)
            {
                float far = (new Vector2(x, y) - place).Length() / radius * (1 + (1.6f * Read(x, y, 2)) + (0.7f * Read(x, y, 6)));
                if (far >= 1) { continue; }
                int i = IndexOf(x, y);
                float bulge = (radius * 0.42f * MathF.Sqrt(1 - (far * far))) + (Read(x, y, 8) * 3);
                level[i] = MathF.Max(level[i], bulge);
                if (isTopsoil && bulge > heights[i]) { (heights[i], colors[i]) = (bulge, colors[i] * float.Lerp(1, tone, Smooth.Step(1, 0.8f, far))); }
            }
        }
    }

    [MethodImpl(Fast)]
    private void AddStone(Vector2 middle, float radius, Random random, bool isInBed)
    {
        var (sin, cos) = MathF.SinCos((random.NextSingle() - 0.5f) * (isInBed ? 0.9f : 3));
        float flat = 1.2f + (0.5f * random.NextSingle()), bow = random.NextSingle() * 6, edgy = 0.7f * random.NextSingle();
        var color = stones[random.Next(stones.Length)] * (0.72f + (0.36f * random.NextSingle()));
        int reach = (int)(radius * 1.3f) + 2;
        for (int y = (int)middle.Y - reach; y <= (int)middle.Y + reach; y++)
        {
            for (int x = (int)middle.X - reach; x <= (int)middle.X + reach; x++)
            {
                var way = (new Vector2(x, y) - middle) / radius;
                way = new Vector2((way.X * cos) + (way.Y * sin), ((way.Y * cos) - (way.X * sin)) * flat);
                // Between a ball and a brick.
                float far = float.Lerp(way.Length(), 1.12f * MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)), edgy) * (1 + (0.07f * MathF.Sin((way.X * 3) + (way.Y * 2) + bow)));
                if (far > 1.25f) { continue; }
                int i = IndexOf(x, y);
                float cover = Smooth.Step(1.04f, 0.92f, far);
                float bulge = radius * 0.62f * MathF.Sqrt(MathF.Max(1 - (far * far), 0));
                // The earth has drawn back around it.
                float gap = radius * 0.16f * Smooth.Step(1.25f, 1, far);
                heights[i] = float.Lerp(heights[i] - gap, (Read(x, y, 7) * 2.6f) + bulge, cover);
                colors[i] = Vector3.Lerp(colors[i], color * (1 + (0.5f * Read(x + 60, y, 6))), cover);
                if (!isInBed) { level[i] = float.Lerp(level[i] - gap, bulge, cover); }
            }
        }
    }

    /// <summary>A thread that feels its way down through the topsoil.</summary>
    [MethodImpl(Fast)]
    private void AddRoot(Random random)
    {
        var place = new Vector2(random.NextSingle(), 1 - (0.56f * MathF.Pow(random.NextSingle(), 0.7f))) * Size;
        float turn = (random.NextSingle() - 0.5f) * 2.4f, width = 0.8f + (1.7f * random.NextSingle() * random.NextSingle()), length = 50 + (190 * random.NextSingle());
        var color = new Vector3(0.98f, 0.82f, 0.64f) * (0.7f + (0.4f * random.NextSingle()));
        for (float far = 0; far < length; far++)
        {
            turn = (turn * 0.985f) + ((random.NextSingle() - 0.5f) * 0.34f);
            place += new Vector2(MathF.Sin(turn), -MathF.Cos(turn));
            float half = width * (1.1f - (far / length));
            for (int y = -2; y <= 2; y++)
            {
                for (int x = -2; x <= 2; x++)
                {
                    float inside = Math.Clamp(half + 0.5f - Vector2.Distance(new Vector2((int)place.X + x, (int)place.Y + y), place), 0, 1);
                    if (inside == 0) { continue; }
                    int i = IndexOf((int)place.X + x, (int)place.Y + y);
                    heights[i] = float.Lerp(heights[i], 3 + half, inside);
                    level[i] = float.Lerp(level[i], 4 + half, inside);
                    colors[i] = Vector3.Lerp(colors[i], color, inside);
                }
            }
        }
    }

    private byte[] Light()
    {
        byte[] pixels = new byte[Size * Size * 4];
        var (fromRoof, fromSide) = (Vector3.Normalize(new Vector3(0.35f, 0.8f, 0.75f)), Vector3.Normalize(new Vector3(0.6f, 0.5f, 0.8f)));
        float soil = beds[^1].Color.Y;
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++)
            {
                int i = (row * Size) + column;
                var color = colors[i] * LightOn(heights, column, row, fromRoof);
                pixels[i * 4] = ToByte(color.X);
                pixels[(i * 4) + 1] = ToByte(color.Y);
                pixels[(i * 4) + 2] = ToByte(color.Z);
                pixels[(i * 4) + 3] = ToByte(1.15f * soil * LightOn(level, column, row, fromSide));
            }
        });
        return pixels;
    }

    /// <summary>About 1 on what is flat.</summary>
    [MethodImpl(Fast)]
    private static float LightOn(float[] shape, int column, int row, Vector3 toLight)
    {
        float here = shape[IndexOf(column, row)];
        var facing = Vector3.Normalize(new Vector3(shape[IndexOf(column - 1, row)] - shape[IndexOf(column + 1, row)], shape[IndexOf(column, row - 1)] - shape[IndexOf(column, row + 1)], 2.4f));
        float hollow = here - ((shape[IndexOf(column - 7, row)] + shape[IndexOf(column + 7, row)] + shape[IndexOf(column, row - 7)] + shape[IndexOf(column, row + 7)]) / 4);
        return Math.Clamp(0.3f + (0.7f * MathF.Max(Vector3.Dot(facing, toLight), 0) / toLight.Z) + Math.Clamp(hollow * 0.045f, -0.3f, 0.16f), 0.2f, 1.5f);
    }

    private static int IndexOf(int column, int row) => ((row & (Size - 1)) * Size) + (column & (Size - 1));

    private static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255);

    /// <summary>Hills and hollows, -0.5..0.5, so many times finer than a twelfth of the picture.</summary>
    private float Read(int column, int row, int finer)
    {
        var (x, y) = (column * finer, row * finer);
        // Two dots of the picture have one of the noise between them.
        float First(int x, int y) => noise[((y & (NoiseSize - 1)) * NoiseSize) + (x & (NoiseSize - 1))];
        return (x & 1, y & 1) switch
        {
            (0, 0) => First(x >> 1, y >> 1),
            (1, 0) => (First(x >> 1, y >> 1) + First((x >> 1) + 1, y >> 1)) / 2,
            (0, 1) => (First(x >> 1, y >> 1) + First(x >> 1, (y >> 1) + 1)) / 2,
            _ => (First(x >> 1, y >> 1) + First((x >> 1) + 1, (y >> 1) + 1)) / 2,
        };
    }
}
