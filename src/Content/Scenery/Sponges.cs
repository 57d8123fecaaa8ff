namespace Shoalkin.Content;

/// <summary>Sponges, which keep the darker places colourful.</summary>
internal static class Sponges
{
    /// <summary>A ribbed barrel, open at the top.</summary>
    public static Mesh Barrel(float fineness, Color skin, Color rim, Color inside)
    {
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        int sides = isNear ? 18 : 9;
        (float Radius, float Height, int Look)[] profile = isNear
            ? [(0.27f, -0.1f, 0), (0.4f, 0.2f, 0), (0.53f, 0.6f, 0), (0.5f, 0.95f, 0), (0.42f, 1.17f, 0), (0.37f, 1.2f, 1), (0.31f, 1.08f, 2), (0.24f, 0.7f, 2), (0, 0.5f, 2)]
            : [(0.3f, -0.1f, 0), (0.54f, 0.62f, 0), (0.43f, 1.17f, 0), (0.34f, 1.14f, 1), (0, 0.6f, 2)];
        int last = profile.Length - 1;
        sheets.Add(sides, last, (u, v) =>
        {
            var (radius, height, _) = profile[(int)MathF.Round(v * last)];
            float angle = u * MathF.Tau;
            var (sin, cos) = MathF.SinCos(angle);
            // No potter made it: it bulges, leans, and its rim is nowhere level.
            float reach = radius * (isNear ? RibAt(u, 0.88f, 1.04f) : 1) * (1 + (0.07f * MathF.Sin((angle * 2) + (height * 1.5f))) + (0.04f * MathF.Sin((angle * 3) + 1)));
            float wave = height > 1 ? (0.05f * MathF.Sin((angle * 2) + 2)) + (0.03f * MathF.Sin(angle * 5)) : 0;
            return new Vector3((cos * reach) + (height * height * 0.08f), height + wave, -sin * reach);
        }, (u, v) =>
        {
            var (_, height, look) = profile[(int)MathF.Round(v * last)];
            return look switch { 0 => skin * (RibAt(u, 0.68f, 1.05f) * (0.62f + (height * 0.4f))), 1 => rim, _ => inside };
        });
        // A rib stands between two furrows.
        float RibAt(float u, float furrow, float rib) => ((int)MathF.Round(u * sides) & 1) == 0 ? furrow : rib;
        return sheets.Finish("Barrel sponge");
    }

    /// <summary>Chimneys of different heights on one foot.</summary>
    public static Mesh Tubes(float fineness, Color foot, Color rim, Color inside, int seed = 2)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        for (int i = 0; i < (fineness > 0.5f ? 6 : 4); i++)
        {
            var lean = Corals.Direction(i * 2.4f, 2.2f + random.NextSingle());
            float height = 0.5f + (random.NextSingle() * 0.6f);
            var stand = lean with { Y = 0 } * 0.45f;
            // They lean outwards, and bend up to the light.
            Vector4 At(float share, float radius) => new(stand + (lean * height * share) - (stand * (0.45f * share * share)), radius);
            if (fineness > 0.5f)
            {
                sheets.AddTube(fineness > Plant.Between ? 7 : 5, [At(-0.1f, 0.07f), At(0.5f, 0.09f), At(1, 0.13f), At(0.97f, 0.085f), At(0.55f, 0)], (_, v) => v < 0.4f ? Color.Lerp(foot, rim, v * 1.2f) : v < 0.7f ? rim : inside);
            }
            else { sheets.AddTube(3, [At(-0.1f, 0.09f), At(1, 0.15f), At(0.95f, 0)], (_, v) => v < 0.4f ? foot : v < 0.7f ? rim : inside); }
        }
        return sheets.Finish("Tube sponge");
    }

    /// <summary>A lantern on a stalk, as they stand in the deep.</summary>
    public static Mesh Lantern(float fineness, Color stalk, Color light)
    {
        // From the mouth up.
        (float Radius, float Up, float Shine)[] bell = [(0, -0.1f, 1.7f), (0.5f, -0.45f, 1.4f), (0.95f, -0.75f, 1), (0.9f, -0.25f, 0.7f), (0.74f, 0.45f, 0.52f), (0.42f, 0.95f, 0.34f), (0, 1.15f, 0.24f)];
        (float Radius, float Up, float Shine)[] middleBell = [(0, -0.1f, 1.7f), (0.95f, -0.75f, 1), (0.9f, -0.25f, 0.7f), (0.6f, 0.75f, 0.43f), (0, 1.15f, 0.24f)];
        (float Radius, float Up, float Shine)[] farBell = [(0, -0.6f, 1.2f), (0.95f, -0.5f, 0.9f), (0, 1.1f, 0.2f)];
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between;
        var sheets = new Sheets();
        for (int i = 0; i < 3; i++)
        {
            float height = 0.95f - (i * 0.23f);
            var lean = new Vector3(MathF.Cos(i * 2.1f), 0, MathF.Sin(i * 2.1f)) * (0.1f + (i * 0.08f));
            sheets.AddTube(3, [new Vector4(lean * 0.3f, 0.03f), new Vector4(lean with { Y = height + 0.05f }, isNear ? 0.02f : 0)], (_, _) => stalk);
            // A bell that hangs open: dark at the top, ribbed, and brightest within.
            float size = 0.15f - (i * 0.02f);
            var profile = isClose ? bell : isNear ? middleBell : farBell;
            int sides = isClose ? 10 : isNear ? 8 : 4, last = profile.Length - 1;
            sheets.Add(sides, last, (u, v) =>
            {
                var (radius, up, _) = profile[(int)MathF.Round(v * last)];
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                float rib = isNear && ((int)MathF.Round(u * sides) & 1) == 1 ? 0.88f : 1;
                return (lean with { Y = height + size }) + (new Vector3(cos * radius * rib, up, -sin * radius * rib) * size);
            }, (u, v) =>
            {
                float shine = profile[(int)MathF.Round(v * last)].Shine;
                float rib = isNear && ((int)MathF.Round(u * sides) & 1) == 1 ? 0.62f : 1;
                return shine > 1 ? Color.Lerp(light, Color.White, shine - 1) : Color.Lerp(stalk * 0.6f, light, shine * rib);
            });
        }
        return sheets.Finish("Lantern sponge");
    }
}
