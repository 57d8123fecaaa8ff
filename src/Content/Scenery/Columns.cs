namespace Shoalkin.Content;

/// <summary>Pillars of stone with six sides, as lava leaves them when it cools, worn and broken by the sea.</summary>
internal static class Columns
{
    private const int Corners = 6;

    /// <summary>One pillar from the origin up, a metre across.</summary>
    /// <param name="height">In times its width.</param>
    /// <param name="crust">Covers what faces up.</param>
    /// <param name="isFallen">It lies on its +Z side, and is broken at both ends.</param>
    public static Mesh Make(float fineness, float height, Color side, Color crust, int seed, bool isFallen = false)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f;
        var rings = FindRings(height, isFallen, random);
        if (!isNear) { rings = [rings[0], rings[^1]]; }
        int sides = isNear ? Corners * 2 : Corners;
        int last = rings.Count - 1;
        float slant = random.NextSingle() * MathF.Tau;

        sheets.Add(sides, last, (u, v) => PlaceAt((int)MathF.Round(u * sides) % sides, (int)MathF.Round(v * last)), (u, v) =>
        {
            int ring = (int)MathF.Round(v * last);
            return PaintAt(PlaceAt((int)MathF.Round(u * sides) % sides, ring), rings[ring].Light);
        });
        AddEnd(last, 1);
        if (isFallen) { AddEnd(0, -1); }
        return sheets.Finish("Column");

        // Edges are worn round: each corner is two, close together.
        Vector3 PlaceAt(int number, int ring)
        {
            int corner = isNear ? number / 2 : number;
            float angle = ((corner + (isNear ? ((number % 2) - 0.5f) * 0.3f : 0)) * MathF.Tau) / Corners;
            var (height, reach, shift, _) = rings[ring];
            float worn = Noise.At(new Vector3(corner * 3.1f, height * 0.9f, seed * 7));
            float far = 0.5f * reach * (1.02f - (Smooth.Step(0.55f, 1, worn) * 0.24f));
            // Broken ends are slanted and jagged.
            bool isEnd = ring == last || (ring == 0 && isFallen);
            float jag = isEnd ? (0.22f * MathF.Cos(angle - slant)) + (0.3f * (Noise.At(new Vector3(corner * 5.3f, ring, seed)) - 0.5f)) : 0;
            return shift + new Vector3(MathF.Cos(angle) * far, height + jag, -MathF.Sin(angle) * far);
        }

        Color PaintAt(Vector3 place, float light)
        {
            float patches = Noise.Rough((place * 0.9f) + new Vector3(seed * 3));
            float up = isFallen ? -place.Z * 2 : Smooth.Step(height - 1.6f, height, place.Y);
            return Color.Lerp(side * light, crust, Smooth.Step(0.45f, 0.75f, (patches * 0.8f) + (up * 0.35f)));
        }

        void AddEnd(int ring, int way) => sheets.Add(sides, 1, (u, v) =>
        {
            int number = (int)MathF.Round(u * sides) % sides;
            var rim = PlaceAt(way > 0 ? number : (sides - number) % sides, ring);
            return Vector3.Lerp(rim, rings[ring].Shift + new Vector3(0.08f, rings[ring].Height - (way * 0.08f), 0.06f), v);
        }, (_, v) => Color.Lerp(crust, side, (v * 0.5f) + 0.2f), isSharp: true);
    }

    /// <summary>Cracks run through it at uneven distances: some are hardly seen, at others the stone above has slid a little.</summary>
    private static List<(float Height, float Reach, Vector3 Shift, float Light)> FindRings(float height, bool isFallen, Random random)
    {
        var rings = new List<(float, float, Vector3, float)>();
        var shift = Vector3.Zero;
        float at = isFallen ? 0 : -0.5f, light = 0.9f;
        rings.Add((at, 1, shift, light));
        while (true)
        {
            at += 0.7f + (random.NextSingle() * 1.9f);
            if (at > height - 0.6f) { break; }
            float crack = random.NextSingle();
            float next = 0.82f + (random.NextSingle() * 0.3f);
            if (crack < 0.5f)
            {
                rings.Add((at, 1, shift, (light + next) / 2));
            }
            else
            {
                rings.Add((at - 0.06f, 0.99f, shift, light));
                rings.Add((at, 0.9f, shift, 0.45f));
                shift += new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f) * 0.12f;
                rings.Add((at + 0.05f, 0.99f, shift, next));
            }
            light = next;
        }
        rings.Add((height, 0.94f, shift, light));
        return rings;
    }
}
