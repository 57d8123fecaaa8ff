namespace Shoalkin.Content;

/// <summary>Hard corals and fans, each about a metre across. A fineness of 2 is for looking at closely, 1 for what is near, 0 for the distance, and <see cref="Plant.Between"/> for between.</summary>
internal static class Corals
{
    /// <summary>A branch from its root to its tip: it tapers, and ends round. Twigs are those that part from another.</summary>
    private static readonly (float Along, float Width)[] fineLine = [(0, 1.15f), (0.34f, 0.86f), (0.68f, 0.74f), (0.91f, 0.78f), (0.958f, 0.66f), (0.989f, 0.38f), (1, 0)];
    private static readonly (float Along, float Width)[] twigLine = [(0, 1.1f), (0.5f, 0.84f), (0.86f, 0.82f), (0.96f, 0.56f), (1, 0)];
    private static readonly (float Along, float Width)[] nearLine = [(0, 1.1f), (0.45f, 0.84f), (0.91f, 0.76f), (0.975f, 0.5f), (1, 0)];
    private static readonly (float Along, float Width)[] farLine = [(0, 1.3f), (0.8f, 1.05f), (0.97f, 0.6f), (1, 0)];

    /// <summary>A thicket of branches that bend up to the light and part on their way. All taper to pale round tips.</summary>
    public static Mesh Staghorn(float fineness, Color foot, Color tip, int seed = 1)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        bool isClose = fineness > 1, isNear = fineness > Plant.Between, isFar = fineness <= 0.5f;
        var (sides, line) = isClose ? (11, fineLine) : isNear ? (6, nearLine) : (isFar ? 3 : 4, farLine);
        for (int i = 0; i < (isFar ? 5 : 7); i++)
        {
            // One in the middle, the others around it.
            float angle = (i * 2.4f) + (0.5f * random.NextSingle()), rise = 0.25f + (0.35f * (i % 3));
            var way = Direction(angle, i == 0 ? 6 : rise);
            float length = 0.72f + (0.2f * random.NextSingle());
            Grow(Vector3.Zero, way, length, 0.094f, sides, line);
            // They part once or twice, to either side.
            for (int j = 0; j < 2 - (i % 2); j++)
            {
                float along = 0.3f + (0.22f * j) + (0.1f * random.NextSingle());
                var aside = Direction(angle + (j == 0 ? 0.9f : -0.9f) + (0.4f * random.NextSingle()), 0.35f + rise);
                if (isNear || (!isFar && j == 0 && i < 4)) { Grow(At(Vector3.Zero, way, length, along), aside, length * (0.6f - (0.14f * j)), 0.078f, isClose ? 8 : isNear ? 5 : 3, isClose ? twigLine : isNear ? nearLine : farLine); }
            }
        }
        return sheets.Finish("Staghorn", 0.25f);

        static Vector3 At(Vector3 root, Vector3 way, float length, float along) => root + (way * length * along) + new Vector3(0, 0.62f * length * along * along, 0);

        void Grow(Vector3 root, Vector3 way, float length, float thickness, int around, (float Along, float Width)[] shape) => sheets.AddTube(
            around,
            Array.ConvertAll(shape, point => new Vector4(At(root, way, length, point.Along), thickness * point.Width)),
            (_, v) =>
            {
                float along = shape[(int)MathF.Round(v * (shape.Length - 1))].Along;
                var skin = Color.Lerp(foot, tip, MathF.Max(0.4f * At(root, way, length, along).LengthSquared(), Smooth.Step(0.45f, 0.9f, along)));
                return Color.Lerp(skin * 1.12f, Color.White, 0.3f * Smooth.Step(0.86f, 1, along));
            });
    }

    /// <summary>Wide plates on short stems, one over the other, with thick wavy rims. Their knobs are for a texture that is laid on from above.</summary>
    public static Mesh Table(float fineness, Color plate, Color rim, Color under)
    {
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        // From the middle of the upper side over the rim, and under it down to the foot.
        (float Reach, float Height, Color Color)[] profile = fineness > Plant.Between
            ? [(0, 0.05f, plate * 0.85f), (0.6f, 0.03f, plate), (0.87f, 0.03f, Color.Lerp(plate, rim, 0.45f)), (0.97f, 0.015f, rim), (1, -0.03f, rim * 0.95f), (0.9f, -0.09f, under), (0.64f, -0.24f, under * 0.8f), (0.4f, -0.75f, under * 0.5f)]
            : isNear ? [(0, 0.05f, plate * 0.9f), (0.85f, 0.03f, Color.Lerp(plate, rim, 0.3f)), (0.99f, -0.005f, rim), (0.93f, -0.08f, under), (0.62f, -0.26f, under * 0.8f), (0.4f, -0.75f, under * 0.5f)]
            : [(0, 0.05f, plate * 0.95f), (0.99f, 0, Color.Lerp(plate, rim, 0.6f)), (0.6f, -0.28f, under * 0.8f), (0.4f, -0.75f, under * 0.5f)];
        int last = profile.Length - 1;
        AddPlate(new Vector3(0.05f, 0.46f, 0), 1, 0);
        if (isNear) { AddPlate(new Vector3(-0.48f, 0.24f, 0.43f), 0.58f, 2); }
        var mesh = sheets.Finish("Table coral");
        mesh.TextureCoordinates = Array.ConvertAll(mesh.Vertices, static place => new Vector2(place.X, place.Z));
        return mesh;

        void AddPlate(Vector3 middle, float size, float turn) => sheets.Add((int)MathF.Round((fineness > 1 ? 44 : fineness > Plant.Between ? 26 : isNear ? 18 : 11) * MathF.Sqrt(size)), last, (u, v) =>
        {
            var (reach, height, _) = profile[(int)MathF.Round(v * last)];
            float angle = u * MathF.Tau;
            var (sin, cos) = MathF.SinCos(angle);
            float ruffle = (0.55f * MathF.Sin((angle * 3) + turn)) + (0.45f * MathF.Sin((angle * 5) + (turn * 2)));
            float far = reach * size * (0.9f + (0.07f * MathF.Sin((angle * 2) + turn)) + (0.03f * ruffle));
            float wave = isNear ? 0.06f * reach * reach * reach * ruffle : 0;
            return middle + new Vector3(cos * far, (height + wave) * size, sin * far);
        }, (_, v) => profile[(int)MathF.Round(v * last)].Color);
    }

    /// <summary>A boulder of living stone. Its winding grooves are for a texture.</summary>
    public static Mesh Brain(float fineness, Color top, Color foot)
    {
        var sheets = new Sheets();
        var (around, rows) = fineness > Plant.Between ? (16, 6) : fineness > 0.5f ? (13, 4) : (9, 2);
        sheets.Add(around, rows, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            var (ring, height) = MathF.SinCos(v * 1.9f);
            // On top all sides meet in one point.
            float lump = 0.92f + (ring * ((0.08f * MathF.Sin((u * MathF.Tau * 2) + 1)) + (0.05f * MathF.Sin((u * MathF.Tau * 3) + (v * 5)))));
            return new Vector3(cos * ring, height * 0.72f, sin * ring) * lump;
        }, (_, v) => Color.Lerp(top, foot, v * v));
        var mesh = sheets.Finish("Brain coral");
        // The grooves are laid over it from above, or they would all run together at the top.
        mesh.TextureCoordinates = Array.ConvertAll(mesh.TextureCoordinates, static place =>
        {
            var (sin, cos) = MathF.SinCos(place.X * MathF.Tau);
            return new Vector2(cos, sin) * (1 - place.Y);
        });
        return mesh;
    }

    /// <summary>Thick blunt fingers side by side, ribbed from foot to tip.</summary>
    public static Mesh Pillars(float fineness, Color foot, Color tip, int seed = 3)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between;
        int fingers = isNear ? 7 : 4;
        int sides = fineness > 1 ? 10 : isClose ? 9 : isNear ? 6 : 4;
        for (int i = 0; i < fingers; i++)
        {
            float far = MathF.Sqrt(i / (float)fingers) * 0.5f;
            var stand = new Vector3(MathF.Cos(i * 2.4f) * far, 0, MathF.Sin(i * 2.4f) * far);
            float height = (1.3f - far) * (0.6f + (random.NextSingle() * 0.5f));
            float thick = (isNear ? 0.15f : 0.2f) + (random.NextSingle() * 0.05f);
            var top = (stand * 1.6f) with { Y = height };
            Vector4 At(float share, float width) => new(Vector3.Lerp(stand, top, share), thick * width);
            sheets.AddTube(sides, fineness > 1 ? [At(0, 0.85f), At(0.3f, 1.05f), At(0.65f, 1.08f), At(0.86f, 0.95f), At(0.96f, 0.65f), At(1, 0)] : isClose ? [At(0, 0.85f), At(0.5f, 1.1f), At(0.84f, 0.98f), At(0.96f, 0.62f), At(1, 0)] : isNear ? [At(0, 0.85f), At(0.85f, 1.05f), At(0.97f, 0.6f), At(1, 0)] : [At(0, 1), At(0.88f, 1), At(1, 0)],
                (_, v) => Color.Lerp(foot, tip, v));
        }
        return sheets.Finish("Pillar coral");
    }

    /// <summary>Cups of stone, one in the other, that open into thick ruffled rims.</summary>
    public static Mesh Cabbage(float fineness, Color heart, Color rim)
    {
        var sheets = new Sheets();
        // From the heart over the rim to the foot: how far out, how high, and how much of the rim's colour and waves.
        (float Reach, float Height, float Rim)[] profile = fineness > 1
            ? [(0, 0.06f, -0.2f), (0.4f, 0.46f, 0.25f), (0.88f, 0.9f, 0.75f), (0.99f, 1, 1.2f), (1.02f, 0.9f, 1), (0.86f, 0.66f, 0.8f), (0.24f, 0, 0.6f)]
            : fineness > Plant.Between ? [(0, 0.06f, -0.2f), (0.5f, 0.56f, 0.35f), (0.98f, 1, 1.2f), (1.01f, 0.87f, 0.95f), (0.24f, 0, 0.6f)]
            : fineness > 0.5f ? [(0, 0.06f, -0.2f), (0.6f, 0.64f, 0.5f), (1, 1, 1.2f), (0.24f, 0, 0.6f)]
            : [(0, 0.1f, 0), (1, 1, 1), (0.2f, 0, 0.4f)];
        int last = profile.Length - 1;
        AddCup(fineness > 1 ? 36 : fineness > Plant.Between ? 26 : fineness > 0.5f ? 20 : 12, 1, 0.46f, 0);
        if (fineness > 0.5f) { AddCup(fineness > 1 ? 22 : fineness > Plant.Between ? 16 : 12, 0.58f, 0.66f, 1); }
        return sheets.Finish("Cabbage coral", 0.15f);

        void AddCup(int around, float reach, float height, float turn) => sheets.Add(around, last, (u, v) =>
        {
            var (far, up, waves) = profile[(int)MathF.Round(v * last)];
            float angle = u * MathF.Tau;
            var (sin, cos) = MathF.SinCos(angle);
            waves = MathF.Max(waves, 0);
            float ruffle = waves * waves * ((0.75f * MathF.Sin((angle * 3) + turn)) + (fineness > 1 ? 0.35f * MathF.Sin((angle * 5) + (turn * 3)) : 0));
            far *= reach * (1 + (0.08f * ruffle) + (0.08f * MathF.Sin(angle + turn)));
            return new Vector3(cos * far, (height * up) + ((fineness > Plant.Between ? 0.13f : 0.08f) * reach * ruffle), sin * far);
        }, (_, v) => Color.Lerp(heart, rim, profile[(int)MathF.Round(v * last)].Rim));
    }

    /// <summary>Lumps of different sizes side by side, half sunk into what they grow on. Their polyps are for a texture.</summary>
    public static Mesh Cushion(float fineness, Color top, Color foot, int seed = 1)
    {
        var sheets = new Sheets();
        if (fineness <= 0.5f)
        {
            // From afar they are one mound with five lobes: single lumps with so few corners would be squares on the rock.
            sheets.Add(15, 1, (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                float reach = v * (MathF.Round(u * 15) % 3 == 0 ? 0.5f : 0.66f + (0.08f * MathF.Sin((u * MathF.Tau) + seed)));
                return new Vector3(cos * reach, 0.26f - (0.34f * v), sin * reach);
            }, (_, v) => Color.Lerp(top, foot, 0.25f + (v * 0.75f)));
            return sheets.Finish("Cushion");
        }

        var random = new Random(seed);
        var (around, rows) = fineness > 1 ? (12, 6) : fineness > Plant.Between ? (7, 3) : (5, 2);
        for (int i = 0; i < 8; i++)
        {
            float far = 0.6f * MathF.Sqrt(i / 8f);
            float size = (0.5f - (far * 0.38f)) * (0.75f + (0.45f * random.NextSingle()));
            var middle = new Vector3(MathF.Cos(i * 2.4f) * far, -0.06f, MathF.Sin(i * 2.4f) * far);
            sheets.Add(around, rows, (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                var (ring, height) = MathF.SinCos(v * 1.7f);
                return middle + (new Vector3(cos * ring, height * 0.6f, sin * ring) * size);
            }, (_, v) => Color.Lerp(top, foot, v * v));
        }
        return sheets.Finish("Cushion");
    }

    /// <summary>A flat fan, to be cut out of a texture. It stands across the z axis, and a smaller one across it: seen from its edge, it would be no more than dots.</summary>
    public static Mesh Fan(float fineness, Color color)
    {
        var sheets = new Sheets();
        var (columns, rows, steps) = fineness > 0.5f ? (4, 3, 2) : (1, 1, 1);
        sheets.Add(columns, rows, (u, v) =>
        {
            float bend = ((u - 0.5f) * (u - 0.5f) * 0.7f) + (v * v * 0.12f);
            return new Vector3((u - 0.5f) * 1.5f, v * 1.3f, bend);
        }, Paint);
        sheets.Add(steps, steps, (u, v) => new Vector3((v * v * 0.2f) - 0.02f, v, (u - 0.5f) * 1.1f), Paint);
        return sheets.Finish("Sea fan");

        Color Paint(float u, float v) => color * (0.75f + (v * 0.35f));
    }

    /// <summary>A soft bush of puffs that crowd around a dark heart. Their polyps are for a texture.</summary>
    public static Mesh Puffs(float fineness, Color puff, int seed = 5)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        var heart = new Vector3(0, 0.36f, 0);
        sheets.AddTube(4, [new Vector4(0, -0.08f, 0, 0.1f), new Vector4(heart, 0.16f)], (_, _) => puff * 0.4f);
        if (fineness <= 0.5f)
        {
            // From afar the puffs are lumps of one ball, whose sides meet at its top and bottom.
            AddBall(heart, 0.47f, 8, 4, (u, v) => v is 0 or 1 ? 0.9f : ((int)MathF.Round(u * 8) + (int)MathF.Round(v * 4)) % 2 == 0 ? 1.04f : 0.8f, 1);
            return sheets.Finish("Soft coral");
        }

        var (around, down) = fineness > 1 ? (8, 6) : fineness > Plant.Between ? (6, 4) : (5, 3);
        AddBall(heart, 0.3f, 6, 3, (_, _) => 1, 0.45f);
        const int Count = 13;
        for (int i = 0; i < Count; i++)
        {
            // Evenly over all but the lowest part of a ball.
            float height = 1 - (1.5f * (i + 0.5f) / Count);
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float far = MathF.Sqrt(1 - (height * height));
            float size = 0.155f + (random.NextSingle() * 0.05f);
            AddBall(heart + (new Vector3(cos * far, height, sin * far) * 0.33f), size, around, down, (_, _) => 1, 1);
        }
        return sheets.Finish("Soft coral");

        // Lighter above, so that each stands out from those behind it.
        void AddBall(Vector3 middle, float size, int columns, int rows, Func<float, float, float> reach, float light) => sheets.Add(columns, rows, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            var (ring, up) = MathF.SinCos(v * MathF.PI);
            return middle + (new Vector3(cos * ring, up, sin * ring) * (size * reach(u, v)));
        }, (u, v) => Color.Lerp(Color.Lerp(puff, Color.White, 0.42f), puff * 0.5f, v) * (light * Smooth.Step(0.4f, 1, reach(u, v))));
    }

    /// <param name="rise">How much of the way leads up, against aside.</param>
    internal static Vector3 Direction(float angle, float rise) => Vector3.Normalize(new Vector3(MathF.Cos(angle), rise, MathF.Sin(angle)));
}
