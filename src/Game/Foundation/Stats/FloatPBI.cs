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
        float progress = (float)(level - startLevel) / (limitLevel - startLevel);
        return min + ((max - min) * (overshoot ? progress : Math.Clamp(progress, 0, 1)));
    }
}
