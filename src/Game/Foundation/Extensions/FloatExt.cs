public static class FloatExt
{
    /// <summary>Equal but for the rounding of a few sums.</summary>
    public static bool NearlyEqual(this float value, float otherValue) =>
        Math.Abs(value - otherValue) < Math.Max(1e-6f * Math.Max(Math.Abs(value), Math.Abs(otherValue)), float.Epsilon * 8);
}
