/// <summary>A whole number that grows with the player's level, in steps of equal length.</summary>
public sealed class IntPBI(int minimum, int maximum)
{
    /// <summary>The level at which all such numbers reach their maximum.</summary>
    public static int limitLevel = 100;

    public int Min { get; } = minimum;

    public int Max { get; } = maximum;

    /// <param name="level">The player's level. Beyond the last one the number goes on growing in any case.</param>
    /// <param name="startLevel">Up to this level the number is at its minimum.</param>
    /// <param name="overshoot">Go on at the same slope below the start level, too.</param>
    public int GetValue(int level, int startLevel = 1, bool overshoot = false) => GetValue(level, limitLevel, startLevel, overshoot);

    public int GetValue(int level, int limitLevel, int startLevel, bool overshoot) =>
        Calculate(level, limitLevel, Min, Max, startLevel, overshoot);

    public static int Calculate(int level, int limitLevel, int minimum, int maximum, int startLevel, bool overshoot)
    {
        int range = maximum - minimum;
        int steps = Math.Abs(range);
        float progress = startLevel == limitLevel ? 0 : Math.Clamp((float)(level - startLevel) / (limitLevel - startLevel), 0, 1);
        int step = Math.Clamp((int)(progress / (1f / (steps + 1))), 0, steps);
        int value = minimum + (Math.Sign(range) * step);

        int levelsBeyond = level > limitLevel ? level - limitLevel : overshoot && level < startLevel ? level - startLevel : 0;
        if (levelsBeyond == 0) { return value; }
        return value + (int)MathF.Round((float)range / (limitLevel - startLevel) * levelsBeyond);
    }
}
