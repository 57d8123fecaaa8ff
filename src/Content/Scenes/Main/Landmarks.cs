namespace Shoalkin.Content;

/// <summary>What is seen from afar and tells where one is.</summary>
internal static class Landmarks
{
    /// <summary>The stones of the great arch, the pinnacle and the like, to be melted into the rock.</summary>
    public static IEnumerable<Stone> Stones(HeightField ground)
    {
        yield return Arch(ground, ReefMap.GreatArch, 16, 25, 5, 96);
        foreach (var stone in Pinnacles(ground)) { yield return stone; }
    }

    /// <param name="yaw">Where the way through it leads.</param>
    private static Limb Arch(HeightField ground, Vector2 place, float halfWidth, float height, float thickness, float yaw)
    {
        const int Parts = 14;
        var across = Vector3.Transform(Vector3.UnitX, Angles.FromEuler(0, yaw));
        var balls = new Vector4[Parts + 1];
        for (int i = 0; i <= Parts; i++)
        {
            var (rise, side) = MathF.SinCos(MathF.PI * i / Parts);
            var foot = ReefMap.OnGround(ground, place) + (across * (side * halfWidth));
            balls[i] = new Vector4(foot + new Vector3(0, MathF.Pow(MathF.Max(rise, 0), 0.8f) * (height - thickness), 0), thickness * (1.25f - (rise * 0.45f)));
        }
        return new Limb(balls);
    }

    /// <summary>Three needles on one foot, of which the greatest almost reaches the surface and has an eye to swim through.</summary>
    private static IEnumerable<Stone> Pinnacles(HeightField ground)
    {
        var foot = ReefMap.OnGround(ground, ReefMap.Pinnacle);
        float top = ReefMap.SurfaceHeight - 4;
        yield return Needle(foot, 7, top, new Vector2(3, 5));
        yield return Needle(foot + new Vector3(-8, 0, 5), 4.2f, foot.Y + ((top - foot.Y) * 0.72f), new Vector2(-4, 2));
        yield return Needle(foot + new Vector3(7, 0, -7), 3.6f, foot.Y + ((top - foot.Y) * 0.5f), new Vector2(5, -3));
        yield return new Limb(new Vector4(foot + new Vector3(-12, 1.5f, -13), 3.2f), new Vector4(foot + new Vector3(1, 2.2f, 0), 3), new Vector4(foot + new Vector3(12, 1.5f, 13), 3.2f)) { IsHollow = true };
    }

    private static Limb Needle(Vector3 foot, float width, float top, Vector2 lean)
    {
        var balls = new Vector4[8];
        for (int i = 0; i < balls.Length; i++)
        {
            float share = i / (balls.Length - 1f);
            var aside = (lean * share * share) + new Vector2(MathF.Sin(share * 5), MathF.Cos(share * 4) - 1);
            // Waisted, and thick again where the sea no longer reaches.
            float thickness = width * (1.1f - share) * (1 + (0.16f * MathF.Cos(share * 12)));
            balls[i] = new Vector4(foot.X + aside.X, foot.Y + (share * (top - foot.Y)), foot.Z + aside.Y, thickness);
        }
        return new Limb(balls);
    }
}
