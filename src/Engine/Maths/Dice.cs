namespace Shoalkin.Engine;

/// <summary>
/// All chance in the game. The same seed gives the same game, frame by frame; until it is seeded, the program always
/// plays out alike.
/// </summary>
public static class Dice
{
    private const int FloatSteps = 1 << 24;

    private static Random? source;

    private static Random Source => source ??= new Random(1);

    public static void Seed(int seed) => source = new Random(seed);

    /// <summary>A whole number from <paramref name="min"/> up to, but not including, <paramref name="end"/>.</summary>
    public static int Int(int min, int end) => Source.Next(min, end);

    /// <summary>Any number between two, both included.</summary>
    public static float Float(float min, float max) => min + ((max - min) * Source.Next(FloatSteps + 1) / FloatSteps);

    /// <summary>A point within the circle of radius 1, everywhere as likely.</summary>
    public static Vector2 PointInCircle()
    {
        var (sin, cos) = MathF.SinCos(Float(0, MathF.Tau));
        return new Vector2(cos, sin) * MathF.Sqrt(Float(0, 1));
    }
}
