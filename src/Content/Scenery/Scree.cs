namespace Shoalkin.Content;

/// <summary>What has fallen off a wall.</summary>
internal static class Scree
{
    /// <summary>What covers the stones in patches.</summary>
    private static readonly Color[] crusts = [Color.Hex(0xF08AA0), Color.Hex(0x9CB868)];

    /// <summary>The less, the rounder the sea has worn their edges.</summary>
    private const float Wear = 4.5f;

    /// <summary>A large stone and smaller ones around it, worn round by the sea and half sunk into the sand.</summary>
    /// <param name="sand">What the swell has banked up against them.</param>
    public static Mesh Stones(float fineness, Color top, Color foot, Color sand, int seed = 6)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between;
        for (int i = 0; i < (isClose ? 7 : isNear ? 5 : 2); i++)
        {
            float size = 0.46f / (1 + (i * 0.42f));
            float far = i == 0 ? 0 : 0.42f + (0.52f * random.NextSingle());
            var middle = new Vector3(MathF.Cos(i * 2.4f) * far, size * 0.25f, MathF.Sin(i * 2.4f) * far);
            var sides = new Vector4[7];
            for (int j = 0; j < sides.Length; j++)
            {
                var way = Corals.Direction((j * 2.4f) + random.NextSingle(), 0.25f + (1.5f * j / sides.Length));
                sides[j] = new Vector4(way, 0.6f + (0.35f * random.NextSingle()));
            }
            float light = 0.85f + (0.3f * random.NextSingle());
            bool isLarge = i < (isClose ? 3 : 1);
            var (around, up) = isClose ? (isLarge ? (11, 5) : (7, 3)) : isNear ? (isLarge ? (8, 3) : (6, 3)) : (6, 2);
            if (fineness > 1) { (around, up) = (around * 2, up * 2); }
            sheets.Add(around, up, (u, v) =>
            {
                // Corners that stood above each other would make straight sides, as if it had been sawn.
                var (sin, cos) = MathF.SinCos((u + (v * up / (2f * around))) * MathF.Tau);
                var (ring, height) = MathF.SinCos((1 - v) * 2.1f);
                var way = new Vector3(cos * ring, height, -sin * ring);
                // It broke along these, and has lost its edges since.
                float near = 1;
                foreach (var side in sides) { near += MathF.Pow(MathF.Max(Vector3.Dot(way, side.AsVector3()), 0) / side.W, Wear); }
                // The ground is not even.
                float depth = v == 0 ? 0.2f : 0;
                return middle + (way * (size * MathF.Pow(near, -1 / Wear)) * new Vector3(1.2f, 0.85f, 1.05f)) - new Vector3(0, depth, 0);
            }, (u, v) =>
            {
                var stone = Color.Lerp(foot, top, v) * light;
                float patch = Smooth.Step(0.1f, 0.8f, MathF.Sin((u * MathF.Tau) + (i * 2.1f)) * v * 1.3f);
                return v == 0 ? sand : Color.Lerp(stone, crusts[i % crusts.Length], patch * 0.6f);
            });
        }
        return sheets.Finish("Scree");
    }
}
