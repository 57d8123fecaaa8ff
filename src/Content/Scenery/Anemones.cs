namespace Shoalkin.Content;

/// <summary>Flowers that are animals: a foot and a crown of arms that the current plays with.</summary>
internal static class Anemones
{
    /// <summary>Soft arms from their roots to their tips, which are swollen and round: for a look from close by, from near, and as flat leaves.</summary>
    private static readonly (float Along, float Radius)[] closeArm = [(0, 0.022f), (0.4f, 0.018f), (0.74f, 0.023f), (0.87f, 0.039f), (0.93f, 0.042f), (0.975f, 0.031f), (1, 0)];
    private static readonly (float Along, float Radius)[] nearArm = [(0, 0.021f), (0.6f, 0.019f), (0.87f, 0.042f), (0.965f, 0.034f), (1, 0)];
    private static readonly (float Along, float Radius)[] flatArm = [(0, 0.022f), (0.55f, 0.022f), (0.86f, 0.044f), (0.96f, 0.034f), (1, 0)];
    private static readonly (float Along, float Radius)[] farArm = [(0, 0.045f), (0.8f, 0.075f), (1, 0)];

    /// <summary>The foot swells into a disc, in whose middle the arms leave room for a mouth.</summary>
    private static readonly Vector4[] trunk =
        [new(0, -0.1f, 0, 0.31f), new(0, 0.1f, 0, 0.25f), new(0, 0.24f, 0, 0.29f), new(0, 0.35f, 0, 0.41f), new(0, 0.385f, 0, 0.43f), new(0, 0.41f, 0, 0.38f), new(0, 0.42f, 0, 0)];

    /// <param name="fineness">2 for looking at closely, 1.5 for what is near, 1 from some way off, 0 for the distance.</param>
    public static Mesh Crown(float fineness, Color foot, Color arms, Color tip)
    {
        var sheets = new Sheets();
        bool isFar = fineness <= 0.5f, isRound = fineness > 1, isClose = fineness > 1.5f;
        sheets.AddTube(isClose ? 16 : isFar ? 4 : 9, isClose ? trunk : isFar ? [trunk[0], trunk[4]] : [trunk[0], trunk[2], trunk[3], trunk[4], trunk[6]],
            (u, v) => v > 0.9f && !isFar ? arms * 0.4f : Color.Lerp(foot * (0.75f + (isClose ? 0.1f * MathF.Cos(u * MathF.Tau * 8) : 0)), arms * 0.7f, Smooth.Step(0.1f, 1, v)));
        var line = isClose ? closeArm : isRound ? nearArm : isFar ? farArm : flatArm;
        int last = line.Length - 1;
        int count = isFar ? 13 : 36;
        for (int i = 0; i < count; i++)
        {
            float ring = MathF.Sqrt((i + 0.5f) / count);
            float angle = i * 2.39996f;
            var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            var side = new Vector3(-outwards.Z, 0, outwards.X);
            float length = 0.4f + (0.08f * ring) + (0.1f * MathF.Sin(i * 1.7f));
            float light = 0.92f + (0.12f * MathF.Sin(i * 2.3f));
            Vector3 At(float v)
            {
                // The outer ones hang over, and each has its own way of winding.
                float droop = ring * (0.35f + (v * 0.95f));
                float wind = 0.09f * v * MathF.Sin((v * 2.6f) + (i * 1.9f));
                return (outwards * ((ring * 0.37f) + (MathF.Sin(droop) * length * v))) + new Vector3(0, 0.39f + (MathF.Cos(droop) * length * v), 0) + (side * wind);
            }
            Color Paint(float u, float v)
            {
                float along = line[(int)MathF.Round(v * last)].Along;
                var skin = Color.Lerp(arms * ((0.5f + (along * 0.6f)) * light), tip, Smooth.Step(0.5f, 0.9f, along));
                // Light shines through the very end.
                return Color.Lerp(skin, Color.White, Smooth.Step(0.85f, 1, along) * 0.25f);
            }

            // From some way off nobody sees that the arms are flat.
            if (isRound) { sheets.AddTube(isClose ? 7 : 4, Array.ConvertAll(line, point => new Vector4(At(point.Along), point.Radius)), Paint); }
            else
            {
                sheets.Add(1, last, (u, v) =>
                {
                    var (along, radius) = line[(int)MathF.Round(v * last)];
                    return At(along) + (side * ((u - 0.5f) * 2 * radius));
                }, Paint);
            }
        }
        return sheets.Finish("Anemone", isRound ? 0.25f : 0.7f);
    }
}
