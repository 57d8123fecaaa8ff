/// <summary>Picks one element out of many. Without any element the result is the default value.</summary>
public static class IEnumerableExt
{
    public static T? Max<T>(this IEnumerable<T>? items, Func<T, float> selector, Func<T, bool>? predicate = null) => throw new NotImplementedException();

    public static T? Min<T>(this IEnumerable<T>? items, Func<T, float> selector, Func<T, bool>? predicate = null) => throw new NotImplementedException();

    /// <summary>Each element is as likely as the others.</summary>
    public static T? Random<T>(this IEnumerable<T>? items) => throw new NotImplementedException();

    /// <summary>Each element is as likely as its weight says.</summary>
    public static T? Random<T>(this IEnumerable<T>? items, Func<T, float> getItemChanceCallback, Random? random = null) => throw new NotImplementedException();
}
