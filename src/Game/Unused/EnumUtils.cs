namespace Tovik;

public static class EnumUtils
{
    /// <summary>A new array of all values, the smallest first.</summary>
    public static T[] GetValues<T>() where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        // Left alone, negative values would come last.
        Array.Sort(values);
        return values;
    }
}
