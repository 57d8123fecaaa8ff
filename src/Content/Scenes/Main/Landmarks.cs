namespace Shoalkin.Content;

/// <summary>What is seen from afar and tells where one is.</summary>
internal static class Landmarks
{
    /// <summary>The stones of the great arch, the pinnacle and the like, to be melted into the rock.</summary>
    public static IEnumerable<Stone> Stones(HeightField ground)
    {
        yield return Arch(ground, ReefMap.GreatArch, 15, 24, 5, 12);
        yield return Pinnacle(ground);
    }

    /// <param name="yaw">Where the way through it leads.</param>
    public static Stone Arch(HeightField ground, Vector2 place, float halfWidth, float height, float thickness, float yaw)
    {
        const int Parts = 14;
        var across = Vector3.Transform(Vector3.UnitX, Angles.FromEuler(0, yaw));
        var balls = new Vector4[Parts + 1];
        for (int i = 0; i <= Parts; i++)
        {
            var (rise, side) = MathF.SinCos(MathF.PI * i / Parts);
            var foot = new Vector3(place.X, 0, place.Y) + (across * (side * halfWidth));
            float ground_ = ground.HeightAt(place.X + (ReefMap.Side / 2), place.Y + (ReefMap.Side / 2));
            balls[i] = new Vector4(foot with { Y = ground_ + (MathF.Pow(MathF.Max(rise, 0), 0.8f) * (height - thickness)) }, thickness * (1.25f - (rise * 0.45f)));
        }
        return new Limb(balls);
    }

    private static Limb Pinnacle(HeightField ground)
    {
        var place = ReefMap.Pinnacle;
        float foot = ground.HeightAt(place.X + (ReefMap.Side / 2), place.Y + (ReefMap.Side / 2));
        var balls = new Vector4[7];
        for (int i = 0; i < balls.Length; i++)
        {
            float share = i / (balls.Length - 1f);
            var lean = new Vector2(MathF.Sin(share * 4) * 2, share * 3);
            balls[i] = new Vector4(place.X + lean.X, foot + (share * (ReefMap.SurfaceHeight - 6 - foot)), place.Y + lean.Y, 8 - (share * 6));
        }
        return new Limb(balls);
    }
}
