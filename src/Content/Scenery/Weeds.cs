namespace Shoalkin.Content;

/// <summary>What grows green and bends with the swell. All of it stands on the origin and is a metre high, or as high as told.</summary>
internal static class Weeds
{
    /// <summary>Slim stems as tall as trees, hung from foot to tip with long blades that trail in the current, and a roof of them at the top.</summary>
    public static Mesh Kelp(float fineness, float height, Color old, Color young, int seed = 1)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between, isBeforeEye = fineness > 1;
        float leaf = MathF.Min(1, height / 11);
        for (int stem = 0; stem < (isNear ? 3 : 2); stem++)
        {
            float top = height * (1 - (stem * 0.13f));
            float turn = stem * 2.1f;
            // None is as thick as the next. Far ones would flicker if they were as thin.
            float girth = isNear ? 0.036f - (0.01f * stem) : 0.045f;
            Vector3 StemAt(float share) => new(
                (MathF.Cos(turn) * (0.2f + (share * 0.9f))) + (MathF.Sin((share * 5) + turn) * 0.4f),
                share * top,
                (MathF.Sin(turn) * (0.2f + (share * 0.9f))) + (MathF.Cos((share * 4) + turn) * 0.4f));

            int joints = isBeforeEye ? 14 : isNear ? 7 : 3;
            var line = new Vector4[joints + 1];
            for (int i = 0; i <= joints; i++)
            {
                line[i] = new Vector4(StemAt(i / (float)joints), girth * (1 - (0.5f * i / joints)));
            }
            sheets.AddTube(isBeforeEye ? 6 : 3, line, (_, v) => Color.Lerp(old, young * 0.9f, v));
            if (isNear) { AddHoldfast(sheets, StemAt(0), turn, isBeforeEye, old); }

            // Short and few near the ground, where it is dark; more and longer ones the higher it gets.
            for (float at = height * (isNear ? 0.07f : 0.25f); at < top; at += leaf * (isNear ? 0.74f : 2.3f) * (1.7f - (at / top * 1.05f)))
            {
                float share = at / top;
                var foot = StemAt(share);
                float angle = (at * 2.4f) + turn + random.NextSingle();
                var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
                var side = new Vector3(-outwards.Z, 0.3f, outwards.X);
                float length = leaf * (isNear ? 2.5f : 2.8f) * (0.36f + (share * 0.94f)) * (0.8f + (random.NextSingle() * 0.4f));
                float width = leaf * (isNear ? 0.36f : 0.55f) * (0.7f + (share * 0.3f));
                // With a single joint, a leaf that hangs over far would look broken.
                float droop = isBeforeEye ? 0.75f : 0.3f;
                float rise = (droop * 0.6f) - (random.NextSingle() * 0.7f);
                sheets.Add(isBeforeEye ? 2 : 1, isBeforeEye ? 7 : isClose ? 3 : isNear ? 2 : 1, (u, v) =>
                {
                    // From some way off both of its ends are points, from farther only its tip.
                    float swell = isClose ? MathF.Sin((0.1f + (v * 0.86f)) * MathF.PI) : isNear ? (v == 0.5f ? 1.2f : 0) : 1 - v;
                    float wave = isBeforeEye ? 0.05f * length * MathF.Sin((v * 7) + at) : 0;
                    // Its edges are longer than its middle, and lie in ruffles.
                    float ruffle = isBeforeEye ? (u - 0.5f) * width * 0.45f * swell * MathF.Sin((v * 13) + (u * 3) + at) : 0;
                    return foot + (outwards * (length * v * (1 - (v * 0.15f)))) + new Vector3(0, (length * v * (rise - (v * droop))) + wave + ruffle, 0) + (side * ((u - 0.5f) * width * swell));
                }, (u, v) => Color.Lerp(old, young, 0.1f + (share * 0.6f) + (v * 0.3f)) * (0.8f + (u * 0.5f)));
            }
        }
        return sheets.Finish("Kelp", 0.4f);
    }

    /// <summary>The short roots with which a stem holds on to the ground, in a heap where one sees them from near.</summary>
    private static void AddHoldfast(Sheets sheets, Vector3 foot, float turn, bool isBeforeEye, Color color)
    {
        int roots = isBeforeEye ? 8 : 5;
        for (int root = 0; root < roots; root++)
        {
            var (sin, cos) = MathF.SinCos((root * MathF.Tau / roots) + turn);
            float reach = isBeforeEye ? 0.3f + (0.24f * (root * 0.618f % 1)) : 0.5f;
            Vector3 RootAt(float v) => foot + new Vector3(cos * reach * v, (0.35f * (1 - v) * (1 - v)) - 0.1f - (0.15f * v), sin * reach * v);
            if (isBeforeEye) { sheets.AddTube(3, [new(RootAt(0), 0.04f), new(RootAt(0.5f), 0.036f), new(RootAt(1), 0.01f)], (_, v) => color * (0.95f - (0.35f * v))); }
            else { sheets.Add(1, 1, (u, v) => RootAt(v) + (new Vector3(-sin, 0, cos) * ((u - 0.5f) * (0.16f - (0.12f * v)))), (_, v) => color * (0.6f + (0.25f * v))); }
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

    /// <summary>A bush of broad, ruffled leaves that hang over at their tips.</summary>
    public static Mesh Bush(float fineness, Color foot, Color tip)
    {
        var sheets = new Sheets();
        int leaves = fineness > 0.5f ? 10 : 4;
        var (columns, rows) = fineness > 1 ? (2, 8) : fineness > 0.5f ? (1, 4) : (1, 2);
        for (int i = 0; i < leaves; i++)
        {
            float angle = i * 2.4f;
            var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            var side = new Vector3(-outwards.Z, 0, outwards.X);
            float spread = 0.25f + (0.55f * i / leaves);
            float height = 1.15f - (spread * 0.45f);
            sheets.Add(columns, rows, (u, v) =>
            {
                float width = 0.3f * MathF.Sin((0.1f + (v * 0.9f)) * MathF.PI);
                // Folded along its middle.
                float fold = columns > 1 && u == 0.5f ? -0.25f * width : 0;
                return (outwards * (spread * v * (0.4f + (v * 0.6f)))) + new Vector3(0, (height * v * (1 - (0.18f * v * v))) + fold, 0)
                    + (side * (((u - 0.5f) * width) + (0.05f * MathF.Sin((v * 9) + i))));
            }, (u, v) => Color.Lerp(foot, tip, v) * (0.85f + (u * 0.3f)));
        }
        return sheets.Finish("Weed", 0.5f);
    }

    /// <summary>A few feathers that stand in the sand and comb the current, each folded along its quill.</summary>
    public static Mesh Feathers(float fineness, Color quill, Color edge, int seed = 7)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        var (feathers, columns, rows) = fineness > 1 ? (5, 4, 9) : fineness > 0.5f ? (4, 2, 5) : (3, 2, 2);
        for (int i = 0; i < feathers; i++)
        {
            var stand = new Vector3(MathF.Cos(i * 2.4f), 0, MathF.Sin(i * 2.4f)) * (0.12f + (0.07f * i));
            float turn = random.NextSingle() * MathF.Tau, height = 1 - (0.14f * i);
            var side = new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn));
            var ahead = new Vector3(-side.Z, 0, side.X);
            sheets.Add(columns, rows, (u, v) =>
            {
                float across = (u * 2) - 1;
                // A bare stalk, then barbs that grow shorter towards the tip; every other row stands back.
                float barbs = Smooth.Step(0.12f, 0.4f, v) * MathF.Sqrt(1 - v) * (rows > 2 && (int)MathF.Round(v * rows) % 2 == 0 ? 0.72f : 1);
                return stand + (side * (across * height * (0.02f + (0.2f * barbs)))) + (ahead * (height * ((v * v * 0.35f) + (MathF.Abs(across) * barbs * 0.13f)))) + new Vector3(0, height * v, 0);
            }, (u, _) => Color.Lerp(quill, edge, MathF.Abs((u * 2) - 1)));
        }
        return sheets.Finish("Sea pens", 0.5f);
    }

    /// <summary>Soft rods that wind upwards. Their polyps are for a texture.</summary>
    public static Mesh Whips(float fineness, Color foot, Color tip)
    {
        var sheets = new Sheets();
        int joints = fineness > 1 ? 9 : fineness > 0.5f ? 6 : 2;
        for (int i = 0; i < (fineness > 0.5f ? 5 : 4); i++)
        {
            var line = new Vector4[joints + 1];
            for (int j = 0; j <= joints; j++)
            {
                float share = j / (float)joints;
                // They spread at the foot and wind upwards from there.
                float angle = (i * 2.4f) + (0.9f * MathF.Sin(share * (3.4f + (0.5f * i))));
                float reach = 0.04f + (MathF.Sqrt(share) * (0.16f + (0.09f * (i % 3))));
                line[j] = new Vector4(MathF.Cos(angle) * reach, share * (1 - (0.13f * (i % 4))), MathF.Sin(angle) * reach, j == joints ? 0.008f : 0.036f - (share * 0.018f));
            }
            sheets.AddTube(fineness > 1 ? 5 : 3, line, (_, v) => Color.Lerp(foot, tip, v));
        }
        return sheets.Finish("Sea whips");
    }
}
