namespace Tovik;

/// <summary>Two whole numbers in the place of one.</summary>
public static class ConvertUtils
{
    public static long ToLong(int leftPart, int rightPart) => ((long)leftPart << 32) | (uint)rightPart;

    public static void ToInts(long value, out int leftPart, out int rightPart) => (leftPart, rightPart) = ((int)(value >> 32), (int)value);
}
