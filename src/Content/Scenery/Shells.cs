namespace Shoalkin.Content;

/// <summary>Small animals that sit on the ground, and what they leave behind.</summary>
internal static class Shells
{
    /// <summary>Five arms with a ridge along each, on which pale dots sit.</summary>
    public static Mesh Starfish(float fineness, Color middle, Color arms)
    {
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        sheets.Add(isNear ? 20 : 10, isNear ? 5 : 2, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            // 1 along an arm, 0 between two of them.
            float arm = 1 - (MathF.Abs((((u * 5) + 0.5f) % 1) - 0.5f) * 2);
            float reach = v * (0.3f + (0.7f * MathF.Pow(arm, isNear ? 1.7f : 1)));
            float height = 0.24f * MathF.Sqrt(1 - (v * v)) * (0.35f + (0.65f * arm));
            return new Vector3(cos * reach, height, sin * reach);
        }, (u, v) => (int)MathF.Round(u * 20) % 4 == 0 && (int)MathF.Round(v * 5) % 2 == 1 && isNear ? Color.Lerp(arms, Color.White, 0.55f) : Color.Lerp(middle, arms, v));
        return sheets.Finish("Starfish");
    }

    /// <summary>A handful of empty shells and pebbles, as the swell leaves them together.</summary>
    public static Mesh Strewn(float fineness, Color pale, Color dark, int seed)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        for (int i = 0; i < 8; i++)
        {
            float far = 0.18f + (0.75f * random.NextSingle());
            var place = new Vector3(MathF.Cos(i * 2.4f) * far, 0, MathF.Sin(i * 2.4f) * far);
            var (turn, chance) = (random.NextSingle() * MathF.Tau, random.NextSingle());
            if (i > 2) { AddPebble(place, 0.05f + (0.08f * chance), Color.Lerp(dark * 0.6f, pale * 0.8f, chance)); }
            else if (isNear) { AddShell(place, 0.26f - (0.05f * i), turn); }
            // As dark as all of its ribs together: anything paler glares on the sand.
            else { AddPebble(place, 0.11f, Color.Lerp(dark, pale, 0.45f)); }
        }
        return sheets.Finish("Strewn shells");

        // Ribbed, with its hollow side down.
        void AddShell(Vector3 place, float size, float turn) => sheets.Add(8, 2, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(turn + ((u - 0.5f) * 2.3f));
            float rib = IsRib(u) ? 1 : 0.9f;
            return place + (new Vector3(cos * v * rib, 0.08f + (0.38f * MathF.Sin(v * 2.6f) * rib * MathF.Sin((0.1f + (u * 0.8f)) * MathF.PI)), sin * v * rib) * size);
        }, (u, v) => Color.Lerp(dark, pale, IsRib(u) ? 0.6f + (v * 0.4f) : 0.35f));

        static bool IsRib(float u) => ((int)MathF.Round(u * 8) & 1) == 0;

        void AddPebble(Vector3 place, float size, Color color) => sheets.Add(5, isNear ? 2 : 1, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            var (ring, height) = MathF.SinCos(v * 1.8f);
            return place + (new Vector3(cos * ring * 1.3f, height * 0.75f, sin * ring) * size);
        }, (_, v) => color * (1.1f - (v * 0.4f)));
    }

    public static Mesh Urchin(Color color)
    {
        var sheets = new Sheets();
        const int Spines = 40;
        for (int i = 0; i < Spines; i++)
        {
            float height = 1 - (i / (float)Spines * 1.1f);
            float ring = MathF.Sqrt(1 - (height * height));
            var way = new Vector3(MathF.Cos(i * 2.39996f) * ring, height, MathF.Sin(i * 2.39996f) * ring);
            var side = Vector3.Normalize(Vector3.Cross(way, new Vector3(0.3f, 0.5f, 0.8f))) * 0.07f;
            sheets.Add(1, 1, (u, v) => (way * (0.25f + (v * 0.75f))) + (side * ((u - 0.5f) * (1 - v))) + new Vector3(0, 0.3f, 0), (_, v) => color * (0.6f + v));
        }
        return sheets.Finish("Urchin", 0.9f);
    }

    /// <summary>An eel that looks out of its hole and lets the water bring its food.</summary>
    public static Mesh Eel(float fineness, Color belly, Color back)
    {
        var sheets = new Sheets();
        bool isClose = fineness > 1, isNear = fineness > 0.5f;
        // Up out of the sand in a soft bow, then the neck, and a small blunt head that looks into the current.
        (float Ahead, float Height, float Radius)[] spine = isClose
            ? [(0, -0.05f, 0.03f), (0.03f, 0.12f, 0.03f), (0.02f, 0.28f, 0.03f), (-0.04f, 0.44f, 0.029f), (-0.08f, 0.6f, 0.027f), (-0.05f, 0.75f, 0.026f), (0.02f, 0.85f, 0.03f), (0.1f, 0.89f, 0.047f), (0.17f, 0.88f, 0.046f), (0.23f, 0.86f, 0.03f), (0.26f, 0.85f, 0)]
            : isNear ? [(0, -0.05f, 0.032f), (0.03f, 0.22f, 0.032f), (-0.07f, 0.52f, 0.03f), (-0.03f, 0.78f, 0.028f), (0.09f, 0.89f, 0.05f), (0.2f, 0.87f, 0.042f), (0.26f, 0.85f, 0)]
            : [(0.02f, -0.05f, 0.04f), (-0.06f, 0.56f, 0.04f), (0.06f, 0.88f, 0.045f), (0.26f, 0.86f, 0)];
        int last = spine.Length - 1;
        sheets.AddTube(isClose ? 8 : isNear ? 6 : 3, Array.ConvertAll(spine, static point => new Vector4(point.Ahead, point.Height, 0, point.Radius)), (u, v) =>
        {
            // Pale in front, with a saddle over every other joint.
            float behind = 0.5f + (0.5f * MathF.Sin(u * MathF.Tau));
            return Color.Lerp(belly, back, Smooth.Step(0.15f, 0.8f, behind) * ((int)MathF.Round(v * last) % 2 == 0 ? 1 : 0.3f));
        });
        for (int side = -1; isNear && side <= 1; side += 2)
        {
            var eye = new Vector3(0.15f, 0.9f, 0.04f * side);
            sheets.Add(isClose ? 8 : 5, 2, (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau * side);
                return eye + new Vector3(cos * v * 0.028f, sin * v * 0.028f, (1 - (v * v)) * 0.018f * side);
            }, (_, v) => v < 1 ? Color.Black : Color.White);
        }
        return sheets.Finish("Garden eel");
    }

    /// <summary>Two wavy shells that stand open, with a bright mantle between.</summary>
    public static Mesh Clam(float fineness, Color shell, Color mantle)
    {
        var edge = Color.Lerp(mantle, Color.Hex(0x80FFF0), 0.7f);
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        int steps = fineness > 1 ? 32 : isNear ? 16 : 8;
        sheets.Add(steps, isNear ? 3 : 2, (u, v) => At(u, v, 1), (_, v) => shell * (0.6f + (v * 0.4f)));
        sheets.Add(steps, isNear ? 3 : 2, (u, v) => At(u, v, -1), (_, v) => shell * (0.6f + (v * 0.4f)));
        // Thick lips that hang over the rims, and a dark slit between them.
        int rows = isNear ? 6 : 2;
        sheets.Add(steps, rows, (u, v) =>
        {
            float across = (v * 2) - 1;
            var place = Vector3.Lerp(At(u, 0.93f, 1), At(1 - u, 0.93f, -1), 0.04f + (v * 0.92f));
            float lip = isNear ? 0.07f * MathF.Sin(MathF.Abs(across) * MathF.PI) : 0;
            return place + new Vector3(0, (lip - (0.16f * (1 - MathF.Abs(across)))) * MathF.Sin(u * MathF.PI), 0);
        }, (_, v) =>
        {
            float outwards = MathF.Abs((v * 2) - 1);
            return Color.Lerp(Color.Lerp(mantle * 0.25f, mantle, Smooth.Step(0, 0.5f, outwards)), edge, Smooth.Step(0.6f, 1, outwards));
        });
        return sheets.Finish("Clam");

        Vector3 At(float u, float v, int sign)
        {
            float angle = u * MathF.PI;
            float wave = v * 0.1f * MathF.Cos(u * MathF.Tau * 4);
            var (sin, cos) = MathF.SinCos(sign > 0 ? angle : MathF.PI - angle);
            // Both halves meet at the ends.
            float open = (0.14f + (0.27f * MathF.Sin(v * 2.4f))) * MathF.Pow(MathF.Max(sin, 0), 0.6f) * sign;
            return new Vector3(cos * (0.25f + (v * 0.6f)), (v * 0.62f * (0.3f + (0.7f * sin))) + wave, open + (wave * 0.6f * sign * sin));
        }
    }
}
