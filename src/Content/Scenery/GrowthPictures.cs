using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Patterns of things that grow.</summary>
internal static class GrowthPictures
{
    /// <summary>The grooves of a brain coral: they wind as ridges do that each keep their neighbours at a distance.</summary>
    public static Texture Maze()
    {
        const int Size = 128;
        var random = new Random(4);
        float[] ridges = new float[Size * Size];
        for (int i = 0; i < ridges.Length; i++) { ridges[i] = random.NextSingle() - 0.5f; }
        for (int round = 0; round < 16; round++)
        {
            var (near, wide) = (Soften(Soften(ridges, 1), 1), Soften(Soften(ridges, 3), 3));
            for (int i = 0; i < ridges.Length; i++) { ridges[i] = Math.Clamp((near[i] - wide[i]) * 6, -1, 1); }
        }
        // Lit from one side, with grains of sand in its grooves.
        return Paint((x, y) =>
        {
            float ridge = At(x, y);
            float light = Math.Clamp(ridge - At(x + 0.006f, y + 0.008f), -0.7f, 0.7f);
            return Color.White * Math.Clamp(0.73f + (0.2f * Smooth.Step(-0.5f, 0.3f, ridge)) + (0.16f * light) + (0.1f * GroundPictures.Hills(x, y, 50)), 0, 1);
        });

        // Mixed from the four around.
        float At(float x, float y)
        {
            var place = new Vector2(x, y) * Size + new Vector2(Size - 0.5f);
            var (column, row) = ((int)place.X, (int)place.Y);
            var (right, down) = (place.X - column, place.Y - row);
            float Ridge(int column, int row) => ridges[(row % Size * Size) + (column % Size)];
            return (((Ridge(column, row) * (1 - right)) + (Ridge(column + 1, row) * right)) * (1 - down)) + (((Ridge(column, row + 1) * (1 - right)) + (Ridge(column + 1, row + 1) * right)) * down);
        }

        // The mean of a square around each point; of this once more, which is as good as round.
        static float[] Soften(float[] picture, int reach) => SoftenRows(SoftenRows(picture, reach), reach);

        // Turned over on the way, so that columns come next.
        static float[] SoftenRows(float[] picture, int reach)
        {
            float[] soft = new float[picture.Length];
            for (int i = 0; i < soft.Length; i++)
            {
                var (row, column) = (i / Size, i % Size);
                float sum = 0;
                for (int aside = -reach; aside <= reach; aside++) { sum += picture[(row * Size) + ((column + aside + Size) % Size)]; }
                soft[(column * Size) + row] = sum / ((reach * 2) + 1);
            }
            return soft;
        }
    }

    /// <summary>Knobs side by side, each lit from one side and with a mouth among fine rays, as on the plates of a table coral.</summary>
    public static Texture Knobs() => Paint((x, y) =>
    {
        float row = MathF.Floor(y * 8);
        var place = new Vector2((x * 8) + (row % 2 / 2) + (0.15f * Wave(y, 3)), (y * 8) + (0.12f * Wave(x, 2)));
        var fromTop = new Vector2(place.X - MathF.Floor(place.X), place.Y - MathF.Floor(place.Y)) - new Vector2(0.5f);
        float far = fromTop.Length();
        float dome = Smooth.Step(0.62f, 0.1f, far);
        float rays = MathF.Cos(MathF.Atan2(fromTop.Y, fromTop.X) * 9) * Smooth.Step(0.1f, 0.2f, far) * Smooth.Step(0.5f, 0.3f, far);
        return Color.White * Math.Clamp(0.72f + (0.26f * dome) - (0.24f * (fromTop.X + fromTop.Y) * dome) + (0.05f * rays) - (0.16f * Smooth.Step(0.13f, 0.07f, far)) + (0.06f * GroundPictures.Hills(x, y, 50)), 0, 1);
    });

    /// <summary>Rays and rings of small cups, as on the skin of a sponge, with pores between.</summary>
    public static Texture Cups() => Paint((x, y) =>
    {
        float cups = Wave(x + (0.05f * Wave(y, 3)), 8) * Wave(y + (0.05f * Wave(x, 2)), 8);
        float pores = Wave(x + (0.02f * Wave(y, 4)), 20) * Wave(y + (0.02f * Wave(x, 3)), 20);
        return Color.White * Math.Clamp(0.8f + (0.18f * Smooth.Step(-0.2f, 0.5f, cups)) + (0.08f * GroundPictures.Hills(x, y, 50)) - (0.15f * Smooth.Step(0.5f, 0.75f, pores)), 0, 1);
    });

    /// <summary>Fine ribs from the heart of a leaf coral to its rim, across the lines that its growth has left.</summary>
    public static Texture Ribs() => Paint((x, y) =>
    {
        float ribs = Smooth.Step(-0.2f, 0.9f, Wave(x + (0.015f * Wave(y, 2)), 7));
        float rings = Smooth.Step(0.3f, 1, Wave(y + (0.03f * Wave(x, 1)), 4));
        float veins = Smooth.Step(0.5f, 0.9f, Wave(x + (0.015f * Wave(y, 2)) + (0.004f * Wave(y, 5)), 28));
        return Color.White * (0.91f + (0.09f * ribs) - (0.08f * rings) - (0.05f * veins));
    });

    /// <summary>The columns of <see cref="Kelp"/> up to here show nothing but stem.</summary>
    public const float KelpStem = 0.06f;

    /// <summary>The column in which its blades have their roots.</summary>
    public const float KelpRoot = 0.55f;

    /// <summary>Three blades of kelp that trail from one place of the stem: each with a float at its root, wrinkles along it and ruffled edges.</summary>
    public static Texture Kelp()
    {
        const int Width = 256, Height = 512;
        var texture = new Texture(Width, Height) { Repeats = false, FadesMipMaps = false, HasHoles = true };
        for (int i = 0; i < Width * Height; i++)
        {
            var (x, y) = (i % Width, i / Width);
            texture[x, y] = x < Width * 0.08f ? Color.White * (0.8f + (0.1f * Wave(y / (float)Height, 20))) : (Color.White * 0.8f).WithAlpha(0);
        }
        AddBlade(0.03f, -0.31f, 0.76f, 0.5f, 0.76f);
        AddBlade(-0.03f, 0.3f, 0.87f, 2.9f, 0.87f);
        AddBlade(0, 0.03f, 0.97f, 1.4f, 1);
        return texture;

        // From the root to the tip, across in shares of the width.
        void AddBlade(float root, float tip, float length, float wave, float light)
        {
            const int Steps = 1200, Across = 110;
            for (int i = 0; i <= Steps; i++)
            {
                float t = i / (float)Steps;
                // It spreads soon, then swings to and fro.
                float middle = KelpRoot + root + ((tip - root) * Smooth.Step(0, 0.75f, t) * 0.9f) + (0.035f * t * MathF.Sin((t * 7) + wave));
                float blade = Smooth.Step(0.09f, 0.3f, t) * (1 - (t * t * t)) * (1 - (0.3f * t));
                float bladder = MathF.Sqrt(MathF.Max(1 - MathF.Pow((t - 0.06f) / 0.035f, 2), 0));
                for (int j = 0; j <= Across; j++)
                {
                    float across = (j / (float)Across * 2) - 1, aside = MathF.Abs(across);
                    float ruffle = MathF.Sin((t * 62) + (across > 0 ? 1.5f : 0) + (2 * MathF.Sin((t * 17) + wave)));
                    float reach = MathF.Max(0.008f, MathF.Max(blade * 0.15f * (1 + (0.09f * ruffle)), bladder * 0.05f));
                    float wrinkles = GroundPictures.Hills((across * 0.3f) + 0.5f, (t * 0.5f) + (wave * 0.1f), 9, 5) - 0.5f;
                    float shade = bladder > 0.1f ? 1.05f - (0.3f * across) : 0.84f + (0.4f * wrinkles * (1 - (aside * 0.5f))) + (0.12f * ruffle * aside * aside) + (0.12f * aside);
                    int x = (int)((middle + (across * reach)) * Width), y = (int)((1 - (t * length)) * (Height - 1));
                    if (x > Width * 0.09f && x < Width - 1 && y > 0) { texture[x, y] = Color.White * Math.Clamp(shade * light, 0, 1); }
                }
            }
        }
    }

    /// <summary>Small open flowers side by side, in rows that stand between each other.</summary>
    public static Texture Polyps() => Paint((x, y) =>
    {
        float row = MathF.Floor(y * 6);
        var place = new Vector2((x * 6) + (row % 2 / 2) + (0.12f * Wave(y, 2)), y * 6);
        var fromHeart = new Vector2(place.X - MathF.Floor(place.X), place.Y - row) - new Vector2(0.5f);
        float far = fromHeart.Length();
        float petals = 0.46f + (0.05f * MathF.Cos(MathF.Atan2(fromHeart.Y, fromHeart.X) * 6));
        return Color.White * (0.76f + (0.24f * Smooth.Step(petals, petals - 0.3f, far)) - (0.14f * Smooth.Step(0.14f, 0.08f, far)) - (0.08f * GroundPictures.Hills(x, y, 50)) + 0.04f);
    });

    /// <summary>The lace of a sea fan: branches that part again and again, with holes between.</summary>
    public static Texture Lace() => Branches(11, forks: 7, length: 0.2f, thickness: 9, thinnest: 2.8f, spread: 0.28f, roundness: 0);

    /// <summary>Fine red weed: a plume of round twigs.</summary>
    public static Texture Twigs() => Branches(5, forks: 7, length: 0.2f, thickness: 15, thinnest: 5, spread: 0.22f, roundness: 0.5f);

    /// <summary>Weed with broad, soft lobes.</summary>
    public static Texture Lobes() => Branches(8, forks: 4, length: 0.26f, thickness: 30, thinnest: 26, spread: 0.24f, roundness: 0.45f);

    /// <summary>A sea pen: leaves to either side of a quill, each round at its end and bent up to the light.</summary>
    public static Texture Feather()
    {
        const int Width = 128, Height = 256, Leaves = 15;
        var texture = new Texture(Width, Height) { Repeats = false, FadesMipMaps = false, HasHoles = true };
        for (int i = 0; i < Width * Height; i++)
        {
            float high = 1 - ((i / Width + 0.5f) / Height), aside = MathF.Abs((((i % Width) + 0.5f) / Width * 2) - 1);
            float leaf = (high - (0.17f * aside * MathF.Sqrt(aside))) * Leaves;
            float root = (MathF.Floor(leaf) + 0.5f) / Leaves, fromMiddle = leaf - MathF.Floor(leaf) - 0.5f;
            float along = aside / MathF.Max(0.95f * Smooth.Step(0.1f, 0.4f, root) * MathF.Pow(MathF.Max(0.96f - root, 0), 0.7f), 0.001f);
            bool isLeaf = along < 1 && MathF.Abs(fromMiddle) < 0.47f * MathF.Sqrt(1 - (along * along * along * along)) * (1 - (0.2f * along));
            bool isQuill = aside < 0.13f * (0.97f - high);
            float light = isQuill ? 0.8f : 0.74f + (0.2f * along) + (0.3f * fromMiddle);
            texture[i % Width, i / Width] = (Color.White * Math.Clamp(light, 0, 1)).WithAlpha(isLeaf || isQuill ? 1 : 0);
        }
        return texture;
    }

    /// <param name="thickness">Pixels, as is the thinnest.</param>
    /// <param name="spread">Radians by which each turns aside where it parts, at least.</param>
    /// <param name="roundness">How much darker its edges are than its middle, 0..1.</param>
    private static Texture Branches(int seed, int forks, float length, float thickness, float thinnest, float spread, float roundness)
    {
        const int Size = 256;
        var texture = new Texture(Size, Size) { Repeats = false, FadesMipMaps = false, HasHoles = true };
        var random = new Random(seed);
        // Between the branches the colour is theirs, so that smaller copies of the picture have no dark seams.
        for (int i = 0; i < Size * Size; i++)
        {
            texture[i % Size, i / Size] = (Color.White * (1 - (roundness * 0.5f))).WithAlpha(0);
        }
        Branch(new Vector2(0.5f, 1), -MathF.PI / 2, length, thickness, forks);
        return texture;

        void Branch(Vector2 from, float angle, float length, float thickness, int forks)
        {
            var to = from + (new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * length);
            float margin = 0.02f + (roundness * thickness / Size);
            // The picture would cut it off in a straight line.
            if (to.X < margin || to.X > 1 - margin || to.Y < margin) { return; }
            // The outer ones lie before the inner.
            float light = 1 - (roundness * 0.09f * forks);
            for (float t = 0; t <= 1; t += 0.4f / (length * Size))
            {
                Dot(Vector2.Lerp(from, to, t) * Size, thickness * (1 - (t * 0.25f)) / 2, light);
            }
            if (forks == 0) { return; }
            for (int side = -1; side <= 1; side += 2)
            {
                Branch(to, angle + (side * (spread + (random.NextSingle() * 0.3f))), length * (0.72f + (random.NextSingle() * 0.22f)), MathF.Max(thickness * 0.74f, thinnest), forks - 1);
            }
        }

        void Dot(Vector2 middle, float radius, float light)
        {
            for (int y = (int)(middle.Y - radius); y <= middle.Y + radius; y++)
            {
                for (int x = (int)(middle.X - radius); x <= middle.X + radius; x++)
                {
                    float far = Vector2.Distance(new Vector2(x, y), middle);
                    if (x > 0 && y > 0 && x < Size - 1 && y < Size && far <= radius + 0.3f) { texture[x, y] = Color.White * (light * (1 - (roundness * far / radius * far / radius))); }
                }
            }
        }
    }

    /// <summary>What grows is so small and bent that nobody sees where one size of the picture ends.</summary>
    private static Texture Paint(Func<float, float, Color> colorAt) => GroundPictures.Paint(colorAt, fadesMipMaps: false);

    private static float Wave(float x, int times) => MathF.Sin(x * MathF.Tau * times);
}
