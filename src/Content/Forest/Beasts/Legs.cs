namespace Shoalkin.Content;

/// <summary>Legs as all four-legged animals have them, from a few numbers. Sizes are in hundredths of the body's length.</summary>
internal static class Legs
{
    /// <param name="at">Where it stands.</param>
    /// <param name="shoulder">Height of its uppermost joint.</param>
    /// <param name="aside">From the middle of the body.</param>
    /// <param name="stout">1 for a wolf's.</param>
    /// <param name="foot">Size of the paw, again as of a wolf's; a hoof when it is negative.</param>
    public static BeastLimb Fore(float at, float shoulder, float aside, float stout, float foot, Color color, params Mark[] marks)
    {
        float size = shoulder / 50, thick = size * stout;
        return new BeastLimb(
            "Fore",
            "Chest",
            [
                // The muscles of the shoulder stand out, and the elbow lies behind them.
                new(at - (3.2f * size), shoulder, aside * 0.9f, 7.4f * thick, 5.4f * thick, "Fore"),
                new(at - (1.6f * size), shoulder * 0.84f, aside * 1.02f, 7.6f * thick, 5.7f * thick),
                new(at + (3 * size), shoulder * 0.665f, aside, 5.2f * thick, 4 * thick, "ForeShin"),
                .. foot < 0 ? (Knot[])
                [
                    // From there on it is all sinew, with a knob for a wrist.
                    new(at + (2.2f * size), shoulder * 0.55f, aside * 0.97f, 4 * thick, 3.1f * thick),
                    new(at + (0.9f * size), shoulder * 0.38f, aside * 0.93f, 2 * thick, 1.65f * thick),
                    new(at + (0.2f * size), shoulder * 0.28f, aside * 0.92f, 2.45f * thick, 2.1f * thick, "ForeFoot"),
                    new(at + (0.1f * size), shoulder * 0.17f, aside * 0.95f, 1.75f * thick, 1.6f * thick),
                ]
                :
                [
                    // Under the fur there are muscles almost to the wrist, below which the foot slopes ahead.
                    new(at + (2.8f * size), shoulder * 0.54f, aside * 0.98f, 4.3f * thick, 3.5f * thick),
                    new(at + (2 * size), shoulder * 0.38f, aside * 0.95f, 2.9f * thick, 2.4f * thick),
                    new(at + (1.5f * size), shoulder * 0.27f, aside * 0.94f, 2.75f * thick, 2.45f * thick, "ForeFoot"),
                    new(at - (0.1f * size), shoulder * 0.165f, aside * 0.97f, 2.1f * thick, 2.05f * thick),
                ],
                .. Foot(foot < 0 ? at : at - (2.3f * size), aside, foot, "ForeToes"),
            ])
        { Merge = 4 * size, Color = color, Marks = foot < 0 ? [.. marks, Horn(-foot)] : marks, Toes = MathF.Max(foot, 0), Hoof = MathF.Max(-foot, 0) };
    }

    /// <param name="at">Where its uppermost joint is; it stands further back.</param>
    public static BeastLimb Hind(float at, float hip, float aside, float stout, float foot, Color color, params Mark[] marks)
    {
        // Above a hoof there is nothing but sinew, above a paw there is fur.
        float size = hip / 51, thick = size * stout, lower = thick * (foot < 0 ? 1 : 1.3f);
        return new BeastLimb(
            "Hind",
            "Hips",
            [
                new(at, hip, aside * 0.78f, 9.6f * thick, 4.8f * thick, "Hind"),
                // Its rear runs down to the heel in one line: seen from behind, a thigh that ends above the knee is a pair of trousers.
                new(at - (2 * size), hip * 0.82f, aside, 9 * thick, 5.6f * thick),
                new(at - (2.6f * size), hip * 0.67f, aside * 1.01f, 7.5f * thick, 4.8f * thick, "HindShin"),
                new(at + (0.8f * size), hip * 0.52f, aside, 4.6f * thick, 3.2f * thick),
                new(at + (4.8f * size), hip * 0.41f, aside * 0.97f, 2.3f * lower, 1.7f * lower),
                new(at + (7.5f * size), hip * 0.34f, aside * 0.96f, 1.3f * (thick + lower), 0.95f * (thick + lower), "HindFoot"),
                new(at + (6.6f * size), hip * 0.2f, aside * 0.97f, 1.75f * lower, 1.55f * lower),
                .. Foot(at + (4.8f * size), aside, foot, "HindToes"),
            ])
        { Merge = 4 * size, Color = color, Marks = foot < 0 ? [.. marks, Horn(-foot)] : marks, Toes = MathF.Max(foot, 0), Hoof = MathF.Max(-foot, 0) };
    }

    /// <summary>A child's: soft from the shoulder to the paw, with hardly a joint to be seen.</summary>
    /// <param name="name">"Fore" or "Hind".</param>
    /// <param name="thick">Half of what it measures across.</param>
    public static BeastLimb Short(string name, float at, float height, float aside, float thick, float foot, Color color, params Mark[] marks)
    {
        // Elbows point back, knees ahead.
        var (elbow, heel, thigh) = name == "Fore" ? (1.8f, 0.4f, 1f) : (-1.8f, 2f, 1.35f);
        return new BeastLimb(
            name,
            name == "Fore" ? "Chest" : "Hips",
            [
                new(at, height, aside * 0.8f, 1.3f * thick * thigh, thick, name),
                new(at + (0.5f * elbow), height * 0.76f, aside * 0.94f, 1.3f * thick * thigh, 1.1f * thick),
                new(at + elbow, height * 0.56f, aside, 0.9f * thick * thigh, thick, $"{name}Shin"),
                new(at + ((elbow + heel) / 2) + 0.4f, height * 0.42f, aside, 0.9f * thick, 0.93f * thick),
                new(at + heel + 1, height * 0.28f, aside, 0.66f * thick, 0.9f * thick, $"{name}Foot"),
                .. Foot(at + heel - 1.4f, aside, foot, $"{name}Toes"),
            ])
        { Merge = 4, Color = color, Marks = marks, Toes = foot, Claws = 0 };
    }

    /// <summary>What one sees of a hoof from afar.</summary>
    private static Mark Horn(float size) => (in SkinPoint point, Color under) => Marks.Over(under, BeastBuilder.Horn, Smooth.Step(2.5f, 2.2f, point.Place.Y / size));

    private static Knot[] Foot(float at, float aside, float size, string joint)
    {
        if (size < 0)
        {
            return
            [
                new(at + (0.4f * size), -3.6f * size, aside, -1.8f * size, -1.7f * size, joint),
                new(at + (1.1f * size), -1.6f * size, aside, -1.8f * size, -1.7f * size),
                new(at + (1.6f * size), -0.5f * size, aside, 0.1f, 0.1f),
            ];
        }
        return
        [
            new(at, 2.8f * size, aside, 2.5f * size, 2.2f * size, joint),
            new(at - (1.8f * size), 1.8f * size, aside, 1.6f * size, 2.2f * size),
            new(at - (3.4f * size), 1.3f * size, aside, 1.1f * size, 1.9f * size),
            new(at - (5 * size), 1 * size, aside, 0.1f, 0.1f),
        ];
    }
}
