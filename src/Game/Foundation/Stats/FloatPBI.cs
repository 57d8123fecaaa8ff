/// <summary>A number that grows with the player's level, from a minimum to a maximum at the last level.</summary>
public sealed class FloatPBI(float min, float max)
{
    /// <summary>The level at which all such numbers reach their maximum.</summary>
    public static int limitLevel = 100;

    public FloatPBI() : this(0, 1) { }

    public float Minimum { get; } = min;

    public float Maximum { get; } = max;

    /// <param name="level">The player's level.</param>
    /// <param name="startLevel">Up to this level the number is at its minimum.</param>
    /// <param name="overshoot">Go on at the same slope beyond both ends.</param>
    public float GetValue(int level, int startLevel = 1, bool overshoot = false) => GetValue(level, limitLevel, startLevel, overshoot);

    public float GetValue(int level, int limitLevel, int startLevel, bool overshoot) =>
        Calculate(level, limitLevel, Minimum, Maximum, startLevel, overshoot);

    public static float Calculate(int level, int limitLevel, float min, float max, int startLevel, bool overshoot)
    {
        int span = limitLevel - startLevel;
        int progress = level < startLevel ? 0 : Math.Min(level, limitLevel) - startLevel;
        float value = ((max - min) * Math.Clamp((float)progress / span, 0, 1)) + min;
        if (!overshoot) { return value; }
        int levelsBeyond = level < startLevel ? level - startLevel : Math.Max(level - limitLevel, 0);
        return value + ((max - min) / span * levelsBeyond);
    }
}
