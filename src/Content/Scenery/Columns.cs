namespace Shoalkin.Content;

/// <summary>Pillars of stone with six sides, as lava leaves them when it cools.</summary>
internal static class Columns
{
    /// <summary>One pillar from the origin up, with the breaks between its drums.</summary>
    /// <param name="height">In times its width.</param>
    public static Mesh Make(float fineness, float height, Color side, Color top, int seed)
    {
        const int Sides = 6;
        var random = new Random(seed);
        var sheets = new Sheets();
        float at = -0.5f;
        while (at < height)
        {
            float end = fineness > 0.5f ? MathF.Min(at + 0.9f + (random.NextSingle() * 1.1f), height) : height;
            var shift = new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f) * 0.05f;
            float light = 0.8f + (random.NextSingle() * 0.3f);
            bool isLast = end >= height;
            // Each side has corners of its own, for its edges are sharp.
            for (int i = 0; i < Sides; i++)
            {
                var (from, to) = (Corner(i), Corner(i + 1));
                float low = at;
                sheets.Add(1, fineness > 0.5f ? 2 : 1, (u, v) => shift + (Vector3.Lerp(from, to, u) * (v is 0 or 1 ? 0.47f : 0.5f)) + new Vector3(0, low + ((end - low) * v), 0), (_, v) => side * (light * (v == 0 ? 0.6f : 1)), isSharp: true);
            }
            sheets.Add(Sides, 1, (u, v) => shift + (Corner((int)MathF.Round(u * Sides)) * (0.47f * (1 - v))) + new Vector3(0, end, 0), (_, _) => isLast ? top : side * 0.6f, isSharp: true);
            at = end;
        }
        return sheets.Finish("Column");

        static Vector3 Corner(int i) => new(MathF.Cos(i * MathF.Tau / Sides), 0, -MathF.Sin(i * MathF.Tau / Sides));
    }
}
