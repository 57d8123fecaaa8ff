public static class FloatExt
{
    /// <summary>Equal but for the rounding of a few sums.</summary>
    public static bool NearlyEqual(this float value, float otherValue) =>
        Math.Abs(value - otherValue) < Math.Max(1e-6f * Math.Max(Math.Abs(value), Math.Abs(otherValue)), float.Epsilon * 8);

    /// <summary>Rounded to so many decimal places, halves to the even digit.</summary>
    public static float Cutoff(this float value, int digits) => (float)Math.Round((double)value, digits);
}
