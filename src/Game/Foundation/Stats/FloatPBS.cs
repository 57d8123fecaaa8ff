/// <summary>A number that grows by the same percentage of its base with every level.</summary>
public sealed class FloatPBS(float baseValue, float incPercent = 10)
{
    public float IncPercent { get; } = incPercent;

    public float GetValue(int level, int startLevel = 1) =>
        baseValue + (baseValue / 100 * IncPercent * (Math.Max(level, startLevel) - startLevel));
}
