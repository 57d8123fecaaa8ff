namespace Shoalkin.Content;

/// <summary>What grows green and bends with the swell. All of it stands on the origin and is a metre high, or as high as told.</summary>
internal static class Weeds
{
    /// <summary>
    /// Trunks as tall as trees, several from one foot, that lean together with the current along the z axis. Long, limp blades
    /// hang down from them, more the higher up, so that below one sees between the trunks.
    /// </summary>
    public static Mesh Kelp(float fineness, float height, Color old, Color young, int seed = 1)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between, isBeforeEye = fineness > 1;
        float leaf = MathF.Min(1, height / 11);
        var bark = Color.Hex(0x5A4A1E);
        for (int stem = 0; stem < 3; stem++)
        {
            float length = height * (1.08f - (stem * 0.2f)), turn = stem * 2.3f;
            float girth = leaf * (0.095f - (0.015f * stem));
            Vector3 StemAt(float share)
            {
                float apart = leaf * (0.2f + (1.3f * share)), wave = 0.22f * leaf * MathF.Sin((share * 7) + turn);
                return new Vector3((MathF.Cos(turn) * apart) + wave, length * share, (MathF.Sin(turn) * apart) + wave + (length * 0.1f * share * share));
            }

            sheets.ColumnAt = static (u, _) => GrowthPictures.KelpStem * u;
            int joints = isBeforeEye ? 16 : isClose ? 10 : isNear ? 7 : 5;
            var line = new Vector4[joints + 1];
            for (int i = 0; i <= joints; i++)
            {
                line[i] = new Vector4(StemAt(i / (float)joints), girth * (1 - (0.7f * i / joints)));
            }
            sheets.AddTube(isBeforeEye ? 6 : 3, line, (_, v) => Color.Lerp(bark, old, v * 0.7f));
            if (isNear) { AddHoldfast(sheets, StemAt(0), turn, isBeforeEye, bark); }

            sheets.ColumnAt = static (u, v) => GrowthPictures.KelpRoot + ((u - 0.5f) * 0.9f * SpreadAt(v));
            // Short and few near the ground, where it is dark; more and longer ones the higher it gets.
            int number = stem;
            for (float at = length * 0.14f; at < length; at += leaf * (isNear ? 0.8f : 1.5f) * (1.5f - (at / length * 1.1f)))
            {
                AddBlades(at / length, number++ % 2 == 0 ? 1 : -1);
            }

            void AddBlades(float share, int side)
            {
                // They leave the stem on both sides by turns, and the current takes them along a little.
                float aside = side * (0.3f + (1.9f * random.NextSingle()));
                float size = leaf * (0.7f + (0.5f * random.NextSingle())) * (0.6f + (share * 0.6f)) * (isNear ? 1 : 1.25f);
                float hang = 0.95f + (0.3f * random.NextSingle());
                float roll = MathF.PI * random.NextSingle(), twist = (random.NextSingle() - 0.5f) * 1.4f;
                var (columns, rows) = isBeforeEye ? (2, 7) : isClose ? (1, 5) : isNear ? (1, 3) : (1, 2);
                var spine = new (Vector3 Place, Vector3 Side, Vector3 Face)[rows + 1];
                var place = StemAt(share);
                // They bend between two rows, too.
                const int Steps = 5;
                for (int i = 0; i <= rows * Steps; i++)
                {
                    float v = i / (float)(rows * Steps);
                    var (aheadX, aheadZ) = MathF.SinCos(aside * (1 - (0.3f * v)));
                    var (up, level) = MathF.SinCos(-hang * Smooth.Step(-0.25f, 0.4f, v));
                    var way = new Vector3(aheadX * level, up, aheadZ * level);
                    if (i > 0) { place += way * (3.7f * size / (rows * Steps)); }
                    if (i % Steps != 0) { continue; }
                    var flat = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitY));
                    var (sin, cos) = MathF.SinCos(roll + (twist * v));
                    var broad = (flat * cos) + (Vector3.Cross(flat, way) * sin);
                    spine[i / Steps] = (place, broad, Vector3.Cross(broad, way));
                }
                // In the distance they stand before the light.
                float light = (0.82f + (0.3f * random.NextSingle())) * (isClose ? 1 : isNear ? 0.93f : 0.84f);
                float tone = 0.25f * random.NextSingle();
                sheets.Add(columns, rows, (u, v) =>
                {
                    var (middle, broad, face) = spine[(int)MathF.Round(v * rows)];
                    float across = (u - 0.5f) * SpreadAt(v);
                    return middle + (((broad * across) + (face * (across * across * v))) * (1.05f * size));
                }, (u, v) => Color.Lerp(old, young, (share * 0.65f) + (v * 0.25f) + tone) * light);
            }
        }
        return sheets.Finish("Kelp", 0.3f);
    }

    /// <summary>How much of its width a sheet needs for a picture of what spreads from one root. Where there is nothing to be seen, it would cost as much.</summary>
    private static float SpreadAt(float v) => MathF.Min(0.25f + (1.9f * v), 1);

    /// <summary>The short roots with which a stem holds on to the ground, in a heap where one sees them from near.</summary>
    private static void AddHoldfast(Sheets sheets, Vector3 foot, float turn, bool isBeforeEye, Color color)
    {
        int roots = isBeforeEye ? 8 : 5;
        for (int root = 0; root < roots; root++)
        {
            var (sin, cos) = MathF.SinCos((root * MathF.Tau / roots) + turn);
            float reach = isBeforeEye ? 0.3f + (0.24f * (root * 0.618f % 1)) : 0.5f;
            Vector3 RootAt(float v) => foot + new Vector3(cos * reach * v, (0.24f * (1 - v) * (1 - v)) - 0.14f - (0.15f * v), sin * reach * v);
            if (isBeforeEye) { sheets.AddTube(3, [new(RootAt(0), 0.04f), new(RootAt(0.5f), 0.036f), new(RootAt(1), 0.01f)], (_, v) => color * (0.95f - (0.35f * v))); }
            else { sheets.Add(1, 1, (u, v) => RootAt(v) + (new Vector3(-sin, 0, cos) * ((u - 0.5f) * (0.16f - (0.12f * v)))), (_, v) => color * (0.85f + (0.25f * v))); }
        }
    }

    /// <summary>A dense tuft of long blades that the current bends over, all the same way: along the z axis.</summary>
    public static Mesh Grass(float fineness, Color foot, Color tip, float width = 0.06f, int seed = 4)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        var (blades, rows) = fineness > 1 ? (22, 5) : fineness > Plant.Between ? (15, 3) : fineness > 0.5f ? (10, 2) : (6, 1);
        // Fewer ones cover as much.
        float wide = width * MathF.Sqrt(15f / blades) * (rows == 1 ? 1.6f : 1);
        for (int i = 0; i < blades; i++)
        {
            // Broadside to the current, more or less.
            float turn = (random.NextSingle() - 0.5f) * 2.2f;
            var side = new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn));
            var lean = new Vector3((random.NextSingle() - 0.5f) * 0.4f, 0, 0.2f + (random.NextSingle() * 0.35f));
            // The tallest and outermost come first, so that a simpler tuft is as large.
            float rank = i / 22f;
            var stand = new Vector3(MathF.Cos(i * 4.1f), 0, MathF.Sin(i * 4.1f)) * (0.34f * (1 - rank));
            float height = 1 - (0.55f * rank * (0.6f + (0.4f * random.NextSingle())));
            float light = 0.8f + (random.NextSingle() * 0.35f);
            sheets.Add(1, rows, (u, v) => stand + (side * ((u - 0.5f) * wide * (1 - (v * v * v)))) + (lean * (v * v * height)) + new Vector3(0, v * height * (1 - (0.14f * v)), 0),
                (_, v) => Color.Lerp(foot, tip, v) * light);
        }
        return sheets.Finish("Grass", 0.8f);
    }

    /// <summary>Short blades all over a patch, which is a metre wide.</summary>
    public static Mesh Turf(float fineness, Color foot, Color tip)
    {
        var random = new Random(6);
        var sheets = new Sheets();
        int blades = fineness > 0.5f ? 18 : 8;
        for (int i = 0; i < blades; i++)
        {
            // Thickest in the middle, where they are the longest.
            float far = i / (float)blades;
            var stand = new Vector3(MathF.Cos(i * 2.4f), 0, MathF.Sin(i * 2.4f)) * (far * 0.55f);
            float height = (0.34f - (0.2f * far)) * (0.7f + (0.6f * random.NextSingle()));
            var side = new Vector3(MathF.Cos(i * 1.7f), 0, MathF.Sin(i * 1.7f)) * (fineness > 0.5f ? 0.05f : 0.08f);
            sheets.Add(1, 1, (u, v) => stand + (side * ((u - 0.5f) * (1 - v))) + (stand * (v * 0.5f)) + new Vector3(0, (v * height) - 0.02f, 0), (_, v) => Color.Lerp(foot, tip, v));
        }
        return sheets.Finish("Turf", 0.8f);
    }

    /// <summary>A tuft of soft fronds, each a bent sheet for a picture of its branches.</summary>
    public static Mesh Fronds(float fineness, Color foot, Color tip)
    {
        var sheets = new Sheets();
        var (fronds, columns, rows) = fineness > 1 ? (8, 2, 5) : fineness > 0.5f ? (6, 2, 3) : (3, 1, 1);
        sheets.ColumnAt = static (u, v) => 0.5f + ((u - 0.5f) * SpreadAt(v));
        for (int i = 0; i < fronds; i++)
        {
            float angle = i * 2.4f, rank = i / (float)fronds;
            var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            var side = new Vector3(-outwards.Z, 0, outwards.X);
            float height = 1.05f - (0.35f * rank), spread = 0.12f + (0.5f * rank), width = 0.95f - (0.15f * rank);
            sheets.Add(columns, rows, (u, v) =>
            {
                float across = (u - 0.5f) * SpreadAt(v);
                // It hangs over, and its sides lean out farther than its middle.
                return (outwards * ((spread * v * (0.3f + (0.9f * v))) + (0.5f * across * across * v) - 0.03f))
                    + (side * ((across * width) + (0.06f * MathF.Sin((v * 5) + i)))) + new Vector3(0, (height * v * (1 - (0.2f * rank * v))) - 0.03f, 0);
            }, (_, v) => Color.Lerp(foot, tip, v) * (0.85f + (0.15f * rank)));
        }
        return sheets.Finish("Fronds", 0.6f);
    }

    /// <summary>A few feathers that stand in the sand and comb the current, each folded along its quill. Their leaves are for a texture.</summary>
    public static Mesh Feathers(float fineness, Color quill, Color edge, int seed = 7)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        var (feathers, rows) = fineness > 1 ? (5, 5) : fineness > 0.5f ? (4, 3) : (3, 1);
        for (int i = 0; i < feathers; i++)
        {
            var stand = new Vector3(MathF.Cos(i * 2.4f), 0, MathF.Sin(i * 2.4f)) * (0.12f + (0.07f * i));
            float turn = random.NextSingle() * MathF.Tau, height = 1 - (0.14f * i);
            var side = new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn));
            var ahead = new Vector3(-side.Z, 0, side.X);
            sheets.Add(2, rows, (u, v) =>
            {
                float across = (u * 2) - 1;
                return stand + (side * (across * height * 0.26f)) + (ahead * (height * ((v * v * 0.35f) + (MathF.Abs(across) * 0.12f)))) + new Vector3(0, height * v, 0);
            }, (u, v) => Color.Lerp(quill, edge, MathF.Max(MathF.Abs((u * 2) - 1), v * 0.8f)));
        }
        return sheets.Finish("Sea pens", 0.5f);
    }

    /// <summary>Soft rods that wind upwards. Their polyps are for a texture.</summary>
    public static Mesh Whips(float fineness, Color foot, Color tip)
    {
        var sheets = new Sheets();
        int joints = fineness > 1 ? 11 : fineness > 0.5f ? 6 : 2;
        for (int i = 0; i < (fineness > 0.5f ? 5 : 4); i++)
        {
            var line = new Vector4[joints + 1];
            for (int j = 0; j <= joints; j++)
            {
                float share = j / (float)joints;
                // They spread at the foot and wind upwards from there.
                float angle = (i * 2.4f) + (0.8f * MathF.Sin(share * (2.2f + (0.35f * i))));
                float reach = 0.04f + (MathF.Pow(share, 0.75f) * (0.18f + (0.1f * (i % 3))));
                line[j] = new Vector4(MathF.Cos(angle) * reach, share * (1 - (0.13f * (i % 4))), MathF.Sin(angle) * reach, j == joints ? 0.008f : 0.036f - (share * 0.014f));
            }
            sheets.AddTube(fineness > 1 ? 8 : fineness > 0.5f ? 4 : 3, line, (_, v) => Color.Lerp(foot, tip, v));
        }
        return sheets.Finish("Sea whips");
    }
}
