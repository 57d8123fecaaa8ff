using System.Linq;

namespace Shoalkin.Content;

/// <summary>Flowers that are animals: a foot and a crown of arms that the current plays with.</summary>
internal static class Anemones
{
    /// <summary>Soft arms that taper from their roots and swell before their round tips: for a look from close by, from near, from some way off, and for the distance.</summary>
    private static readonly (float Along, float Radius)[] closeArm = [(0, 0.044f), (0.2f, 0.04f), (0.38f, 0.035f), (0.55f, 0.031f), (0.71f, 0.028f), (0.86f, 0.029f), (0.95f, 0.03f), (0.988f, 0.018f), (1, 0)];
    private static readonly (float Along, float Radius)[] nearArm = [(0, 0.046f), (0.4f, 0.036f), (0.76f, 0.031f), (0.94f, 0.028f), (1.01f, 0.008f)];
    private static readonly (float Along, float Radius)[] middleArm = [(0, 0.05f), (0.86f, 0.038f), (1, 0)];
    private static readonly (float Along, float Radius)[] farArm = [(0, 0.085f), (0.8f, 0.055f)];

    /// <summary>The foot clings to the ground, and swells into a disc, in whose middle the arms leave room for a mouth.</summary>
    private static readonly Vector4[] trunk =
        [new(0, -0.1f, 0, 0.47f), new(0, 0.03f, 0, 0.37f), new(0, 0.12f, 0, 0.31f), new(0, 0.21f, 0, 0.35f), new(0, 0.27f, 0, 0.4f), new(0, 0.3f, 0, 0.36f), new(0, 0.31f, 0, 0)];

    /// <param name="fineness">2 for looking at closely, 1.5 for what is near, 1 from some way off, 0 for the distance.</param>
    public static Mesh Crown(float fineness, Color foot, Color arms, Color tip)
    {
        var sheets = new Sheets();
        bool isFar = fineness <= 0.5f, isRound = fineness > 1, isClose = fineness > 1.5f;
        int sides = isClose ? 18 : isFar ? 5 : isRound ? 14 : 12;
        var body = isClose ? trunk : isFar ? [trunk[0], trunk[3], trunk[6]] : isRound ? [trunk[0], trunk[1], trunk[3], trunk[4], trunk[6]] : [trunk[0], trunk[2], trunk[4], trunk[6]];
        int top = body.Length - 1;
        // A fold stands between two furrows.
        float FoldAt(float u, float furrow, float fold) => isFar ? 1 : (int)MathF.Round(u * sides) % 2 == 0 ? furrow : fold;
        sheets.Add(sides, top, (u, v) =>
        {
            var ring = body[(int)MathF.Round(v * top)];
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            return new Vector3(cos, 0, -sin) * (ring.W * FoldAt(u, 1 - (0.07f * v), 1 + (0.04f * v))) + new Vector3(0, ring.Y, 0);
        }, (u, v) =>
        {
            float height = body[(int)MathF.Round(v * top)].Y;
            var skin = Color.Lerp(foot * 0.5f, Color.Lerp(foot * 1.3f, tip, 0.2f), Smooth.Step(-0.04f, 0.31f, height));
            return height > 0.29f ? arms * 0.4f : skin * FoldAt(u, 0.6f, 1.1f);
        });
        var (armSides, line) = isClose ? (5, closeArm) : isRound ? (4, nearArm) : isFar ? (3, farArm) : (3, middleArm);
        int last = line.Length - 1;
        const int Count = 30;
        // The innermost would only hide the mouth.
        for (int i = 3; i < Count; i++)
        {
            // The farther off, the fewer are left, each where it was.
            if (isFar ? i % 3 != 2 : !isRound && i % 3 == 0) { continue; }
            float ring = MathF.Sqrt((i + 0.5f) / Count);
            float angle = i * 2.39996f;
            var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
            var side = new Vector3(-outwards.Z, 0, outwards.X);
            float length = 0.55f + (0.14f * ring) + (0.1f * MathF.Sin(i * 1.7f));
            float light = 0.92f + (0.12f * MathF.Sin(i * 2.3f));
            // The outer ones hang over the foot in a wide bow.
            float start = ring * 0.5f, bow = 0.25f + (ring * 1.7f);
            Vector3 At(float v)
            {
                float droop = start + (bow * v);
                // Each has its own way of winding, and lifts its tip.
                float wind = 0.13f * v * MathF.Sin((v * 2.6f) + (i * 1.9f));
                float lift = 0.1f * ring * v * v * v;
                return (outwards * ((ring * 0.37f) + ((MathF.Cos(start) - MathF.Cos(droop)) * length / bow))) + new Vector3(0, 0.28f + ((MathF.Sin(droop) - MathF.Sin(start)) * length / bow) + lift, 0) + (side * wind);
            }
            sheets.AddTube(armSides, Array.ConvertAll(line, point => new Vector4(At(point.Along), point.Radius)), (_, v) =>
            {
                float along = line[(int)MathF.Round(v * last)].Along;
                var skin = Color.Lerp(arms * ((0.42f + (along * 0.6f)) * light), tip, Smooth.Step(0.4f, 0.95f, along) * 0.9f);
                return Color.Lerp(skin, Color.White, 0.3f * Smooth.Step(0.8f, 1, along));
            });
        }
        var mesh = sheets.Finish("Anemone", isRound ? 0.1f : 0.7f);
        // Its flesh lets so much light through that nothing but paint tells how round the arms are.
        if (isRound) { mesh.Colors = [.. mesh.Colors.Zip(mesh.Normals, static (color, way) => (FourBytes)((Color)color * (0.84f + (0.26f * way.Y))))]; }
        return mesh;
    }
}
