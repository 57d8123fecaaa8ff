namespace Shoalkin.Engine;

/// <summary>Where a moving body meets another: how far it came, and the point and outward direction on the other.</summary>
internal struct Impact
{
    public float Distance;
    public Vector3 Point;
    public Vector3 Normal;
}

/// <summary>Moves a convex body along a line until it meets another.</summary>
internal static class Sweep
{
    private const int MaxSteps = 40;

    /// <summary>Bodies this near touch. Positions far from the origin are not told apart any finer.</summary>
    public const float Touching = 1e-4f;

    /// <summary>
    /// Finds the first contact within a distance. Bodies that do not come nearer to each other never meet, also when
    /// they touch already.
    /// </summary>
    /// <param name="direction">Of length 1.</param>
    public static bool TryMeet<T>(RoundedBox body, Vector3 direction, float length, in T other, out Impact impact) where T : struct, IConvex
    {
        impact = default;
        float radii = body.Radius + other.Radius;
        var start = body.Center;

        // The space between convex bodies shrinks ever more slowly, so that going on as fast as now never goes too far.
        for (int step = 0; step < MaxSteps; step++)
        {
            var way = Separation.Between(body, other, out impact.Point);
            float gap = way.Length();
            // Too short a way has no direction: the one before it still holds.
            if (gap > Touching) { impact.Normal = way / -gap; }

            float approach = -Vector3.Dot(direction, impact.Normal);
            if (approach <= 1e-4f) { return false; }

            impact.Distance += MathF.Max(gap - radii, 0) / approach;
            if (impact.Distance > length) { return false; }
            if (gap - radii <= Touching) { break; }
            body.Center = start + (direction * impact.Distance);
        }
        impact.Point += impact.Normal * other.Radius;
        return true;
    }
}
