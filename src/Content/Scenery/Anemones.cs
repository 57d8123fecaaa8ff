namespace Shoalkin.Content;

/// <summary>Flowers that are animals: a foot and a crown of arms that the current plays with.</summary>
internal static class Anemones
{
    /// <summary>Soft arms that taper from their roots and swell into round tips: for a look from close by, from near, from some way off, and for the distance.</summary>
    private static readonly (float Along, float Radius)[] closeArm = [(0, 0.05f), (0.24f, 0.042f), (0.45f, 0.036f), (0.64f, 0.033f), (0.81f, 0.037f), (0.93f, 0.041f), (0.967f, 0.035f), (0.989f, 0.021f), (1, 0)];
    private static readonly (float Along, float Radius)[] nearArm = [(0, 0.05f), (0.27f, 0.041f), (0.51f, 0.034f), (0.74f, 0.035f), (0.92f, 0.041f), (0.978f, 0.028f), (1, 0)];
    private static readonly (float Along, float Radius)[] middleArm = [(0, 0.05f), (0.5f, 0.036f), (0.92f, 0.041f), (1, 0)];
    private static readonly (float Along, float Radius)[] farArm = [(0, 0.07f), (0.88f, 0.052f), (1, 0)];

    /// <summary>The foot spreads over the ground that it clings to. Its shoulder is round, so that the arms grow out of flesh on all sides.</summary>
    private static readonly Vector4[] trunk =
        [new(0, -0.16f, 0, 0.68f), new(0, -0.02f, 0, 0.55f), new(0, 0.05f, 0, 0.48f), new(0, 0.1f, 0, 0.43f), new(0, 0.14f, 0, 0.39f), new(0, 0.175f, 0, 0.35f), new(0, 0.195f, 0, 0.29f), new(0, 0.2f, 0, 0.2f), new(0, 0.17f, 0, 0)];

    /// <param name="fineness">2 for looking at closely, 1.5 for what is near, 1 and <see cref="Plant.Between"/> from some way off, 0 for the distance.</param>
    public static Mesh Crown(float fineness, Color foot, Color arms, Color tip)
    {
        var sheets = new Sheets();
        bool isFar = fineness <= 0.5f, isSmall = fineness <= Plant.Between, isRound = fineness > 1, isClose = fineness > 1.5f;
        int sides = isClose ? 30 : isRound ? 20 : isFar ? 6 : 12;
        var body = isClose ? trunk : isFar ? [trunk[0], trunk[5], trunk[8]] : isRound ? [trunk[0], trunk[2], trunk[4], trunk[6], trunk[8]] : [trunk[0], trunk[2], trunk[5], trunk[8]];
        int top = body.Length - 1;
        // The hem lies in soft folds, which run out on the way up.
        float FoldAt(float u, float height) => isRound ? MathF.Sin((u * MathF.Tau * 3) + (0.8f * MathF.Sin(u * MathF.Tau))) * Smooth.Step(0.16f, 0, height) : 0;
        // Its grain is as fine as that of the arms.
        sheets.ColumnAt = static (u, _) => u * 6;
        sheets.Add(sides, top, (u, v) =>
        {
            var ring = body[(int)MathF.Round(v * top)];
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            float fold = ring.W == 0 ? 0 : FoldAt(u, ring.Y);
            return new Vector3(cos, 0, -sin) * (ring.W * (1 + (0.1f * fold))) + new Vector3(0, ring.Y + (0.02f * fold), 0);
        }, (u, v) =>
        {
            int ring = (int)MathF.Round(v * top);
            float height = body[ring].Y;
            // Between the arms it is dark.
            if (body[ring].W < 0.36f) { return arms * 0.25f; }
            var skin = Color.Lerp(foot * 0.45f, Color.Lerp(foot, arms, 0.25f), Smooth.Step(0.05f, 0.2f, height));
            // Sand clings to the hem.
            skin = Color.Lerp(Color.Hex(0x8A8474), skin, Smooth.Step(0, 0.11f, height));
            return skin * (1 + (0.22f * FoldAt(u, height)));
        });
        sheets.ColumnAt = static (u, _) => u;
        var (armSides, line) = isClose ? (8, closeArm) : isRound ? (5, nearArm) : isFar ? (3, farArm) : (isSmall ? 3 : 5, middleArm);
        int last = line.Length - 1;
        const int Count = 30;
        // The innermost would only hide the mouth.
        for (int i = 3; i < Count; i++)
        {
            // The farther off, the fewer are left, each where it was.
            if (isSmall ? i % 2 == 0 : !isRound && i % 3 == 0) { continue; }
            float ring = MathF.Sqrt((i + 0.5f) / Count);
            float angle = i * 2.39996f;
            var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            var side = new Vector3(-outwards.Z, 0, outwards.X);
            float length = 0.55f + (0.14f * ring) + (0.1f * MathF.Sin(i * 1.7f));
            float light = 0.92f + (0.12f * MathF.Sin(i * 2.3f));
            // The outer ones hang over the foot in a wide bow, and the last of them hide it.
            float hang = ring * ring * ring;
            float start = (ring * 0.5f) + (hang * 0.45f), bow = 0.25f + (ring * 1.7f) - (hang * 0.3f);
            Vector3 At(float v)
            {
                float droop = start + (bow * v);
                // Each has its own way of winding, and lifts its tip.
                float wind = 0.13f * v * MathF.Sin((v * 2.6f) + (i * 1.9f));
                float lift = 0.1f * ring * v * v * v;
                return (outwards * ((ring * 0.37f) - (0.06f * hang) + ((MathF.Cos(start) - MathF.Cos(droop)) * length / bow))) + new Vector3(0, 0.2f - (0.1f * hang) + ((MathF.Sin(droop) - MathF.Sin(start)) * length / bow) + lift, 0) + (side * wind);
            }
            sheets.AddTube(armSides, Array.ConvertAll(line, point => new Vector4(At(point.Along), point.Radius)), (_, v) =>
            {
                float along = line[(int)MathF.Round(v * last)].Along;
                // Dark at the roots, and full of light where the flesh is soft.
                return Color.Lerp(arms * ((0.3f + (0.9f * Smooth.Step(0, 0.65f, along))) * light), tip * 1.05f, Smooth.Step(0.5f, 0.92f, along));
            });
        }
        return sheets.Finish("Anemone", isRound ? 0.1f : 0.5f);
    }
}
