namespace Shoalkin.Content;

/// <summary>Soft ways from one value to another.</summary>
internal static class Smooth
{
    /// <summary>0 up to one value, 1 from another one on, and gently between.</summary>
    public static float Step(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - (2 * t));
    }

    /// <summary>The smaller of two values, with a round corner where they meet.</summary>
    public static float Min(float a, float b, float roundness)
    {
        float near = MathF.Max(roundness - MathF.Abs(a - b), 0) / roundness;
        return MathF.Min(a, b) - (near * near * roundness / 4);
    }
}
