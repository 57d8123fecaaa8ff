namespace Shoalkin.Content;

/// <summary>Hard corals and fans, each about a metre across. A fineness of 2 is for looking at closely, 1 for what is near, 0 for the distance, and <see cref="Plant.Between"/> for between.</summary>
internal static class Corals
{
    /// <summary>A thicket of branches that fork and end in pale tips.</summary>
    public static Mesh Staghorn(float fineness, Color foot, Color tip, int seed = 1)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between;
        for (int i = 0; i < (isNear ? 8 : 6); i++)
        {
            var way = Direction(i * 2.4f, 0.3f + (0.55f * (i % 3)));
            if (isNear) { Fork(Vector3.Zero, Vector3.Zero, way, 0.4f, 0.06f, 2); }
            else { sheets.AddTube(3, [new Vector4(0, 0, 0, 0.1f), new Vector4(way * 0.95f, 0)], (_, v) => Color.Lerp(foot, tip, v)); }
        }
        return sheets.Finish("Staghorn");

        void Fork(Vector3 root, Vector3 from, Vector3 way, float length, float thickness, int forks)
        {
            var to = from + (way * length);
            // From some way off nobody sees where the branches fork for the last time: both go all the way from the fork before,
            // as thick and as dark as what they stand in for.
            bool isLeftOut = forks == 1 && !isClose;
            if (!isLeftOut)
            {
                float low = root.Length(), high = to.Length();
                sheets.AddTube(forks == 2 && isClose ? 4 : 3, [new Vector4(root, thickness), new Vector4(to, forks == 0 ? 0 : thickness * 0.75f)],
                    (_, v) => Color.Lerp(foot, tip, MathF.Pow(Math.Clamp(low + ((high - low) * v), 0, 1), isClose ? 1.6f : 2.2f)));
            }
            if (forks == 0) { return; }
            for (int i = 0; i < 2; i++)
            {
                var lean = new Vector3(random.NextSingle() - 0.5f, 0.15f + (random.NextSingle() * 0.5f), random.NextSingle() - 0.5f) * 1.25f;
                Fork(isLeftOut ? root : to, to, Vector3.Normalize(way + lean), length * (0.62f + (random.NextSingle() * 0.25f)), thickness * (isLeftOut ? 1.1f : 0.75f), forks - 1);
            }
        }
    }

    /// <summary>Wide plates on short stems, one over the other.</summary>
    public static Mesh Table(float fineness, Color plate, Color rim, Color under)
    {
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        // From the middle of the upper side over the rim to the stem.
        (float Reach, float Height, Color Color)[] profile = fineness > 1
            ? [(0, 0.02f, plate * 0.8f), (0.55f, 0.01f, plate), (0.92f, 0.06f, plate * 1.1f), (1, 0.085f, rim), (0.97f, 0.045f, rim * 0.8f), (0.13f, -0.3f, under * 0.8f)]
            : fineness > Plant.Between ? [(0, 0.02f, plate * 0.85f), (0.92f, 0.05f, plate * 1.1f), (1, 0.085f, rim), (0.97f, 0.045f, rim * 0.8f), (0.13f, -0.28f, under * 0.8f)]
            : isNear ? [(0, 0.02f, plate * 0.85f), (0.94f, 0.055f, plate * 1.1f), (1, 0.07f, rim), (0.13f, -0.28f, under * 0.8f)]
            : [(0, 0.02f, plate), (1, 0.07f, Color.Lerp(plate, rim, 0.5f)), (0.12f, -0.26f, under * 0.8f)];
        sheets.AddTube(fineness > 1 ? 10 : isNear ? 5 : 3, [new Vector4(0, -0.12f, 0, 0.2f), new Vector4(0.05f, 0.36f, 0, 0.13f)], (_, _) => under);
        AddPlate(new Vector3(0.05f, 0.6f, 0), 1, 0);
        if (isNear) { AddPlate(new Vector3(-0.32f, 0.32f, 0.28f), 0.5f, 2); }
        return sheets.Finish("Table coral");

        void AddPlate(Vector3 middle, float size, float turn) => sheets.Add(fineness > 1 ? 56 : fineness > Plant.Between ? 23 : isNear ? 21 : 7, profile.Length - 1, (u, v) =>
        {
            var (reach, height, _) = profile[(int)MathF.Round(v * (profile.Length - 1))];
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            float far = reach * size * (0.87f + (0.09f * MathF.Sin((u * MathF.Tau * 3) + turn)) + (0.05f * MathF.Sin((u * MathF.Tau * 5) + 1)));
            return middle + new Vector3(cos * far, height * size, sin * far);
        }, (_, v) => profile[(int)MathF.Round(v * (profile.Length - 1))].Color);
    }

    /// <summary>A boulder of living stone. Its winding grooves are for a texture.</summary>
    public static Mesh Brain(float fineness, Color top, Color foot)
    {
        var sheets = new Sheets();
        int rows = fineness > 0.5f ? 7 : 3;
        sheets.Add(fineness > 0.5f ? 13 : 6, rows, (u, v) =>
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
        int sides = isNear ? 8 : 3;
        for (int i = 0; i < fingers; i++)
        {
            float far = MathF.Sqrt(i / (float)fingers) * 0.5f;
            var stand = new Vector3(MathF.Cos(i * 2.4f) * far, 0, MathF.Sin(i * 2.4f) * far);
            float height = (1.3f - far) * (0.6f + (random.NextSingle() * 0.5f));
            float thick = (isNear ? 0.15f : 0.2f) + (random.NextSingle() * 0.05f);
            var top = (stand * 1.6f) with { Y = height };
            Vector4 At(float share, float width) => new(Vector3.Lerp(stand, top, share), thick * width);
            sheets.AddTube(sides, isClose ? [At(0, 0.85f), At(0.42f, 1.1f), At(0.82f, 1), At(0.95f, 0.7f), At(1, 0)] : isNear ? [At(0, 0.8f), At(0.55f, 1.1f), At(0.95f, 0.8f), At(1, 0)] : [At(0, 1), At(0.85f, 1), At(1, 0)],
                (_, v) => Color.Lerp(foot, tip, v));
        }
        return sheets.Finish("Pillar coral");
    }

    /// <summary>Thin cups of stone, one in the other, with wavy rims.</summary>
    public static Mesh Cabbage(float fineness, Color heart, Color rim)
    {
        var sheets = new Sheets();
        var (columns, rows) = fineness > 1 ? (36, 5) : fineness > Plant.Between ? (18, 2) : fineness > 0.5f ? (14, 2) : (8, 1);
        AddCup(columns, 1, 0.5f, 3, 0);
        AddCup(columns * 2 / 3, 0.56f, 0.68f, 2, 1);
        return sheets.Finish("Cabbage coral", 0.2f);

        void AddCup(int around, float reach, float height, int waves, float turn) => sheets.Add(around, rows, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            float wave = v * v * MathF.Sin((u * MathF.Tau * waves) + turn);
            // Steep at the foot, and ever flatter towards the rim.
            float far = reach * MathF.Pow(v, 0.85f) * (1 + (0.12f * wave) + (0.08f * MathF.Sin((u * MathF.Tau) + turn)));
            return new Vector3(cos * far, (height * MathF.Pow(v, 0.7f)) + (0.13f * reach * wave), -sin * far);
        }, (_, v) => Color.Lerp(heart, rim, v * v * 1.15f));
    }

    /// <summary>Lumps of different sizes side by side, half sunk into what they grow on. Their polyps are for a texture.</summary>
    public static Mesh Cushion(float fineness, Color top, Color foot, int seed = 1)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        var (lumps, around, rows) = fineness > 1 ? (8, 12, 6) : fineness > Plant.Between ? (8, 7, 3) : fineness > 0.5f ? (8, 5, 2) : (4, 4, 1);
        for (int i = 0; i < lumps; i++)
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
            AddBall(heart, 0.47f, 8, 4, (u, v) => v is 0 or 1 ? 0.95f : ((int)MathF.Round(u * 8) + (int)MathF.Round(v * 4)) % 2 == 0 ? 1 : 0.94f, 1);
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
        }, (_, v) => Color.Lerp(Color.Lerp(puff, Color.White, 0.42f), puff * 0.72f, v) * light);
    }

    /// <param name="rise">How much of the way leads up, against aside.</param>
    internal static Vector3 Direction(float angle, float rise) => Vector3.Normalize(new Vector3(MathF.Cos(angle), rise, MathF.Sin(angle)));
}
