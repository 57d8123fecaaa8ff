using System.Linq;

/// <summary>Picks one element out of many. Without any element the result is the default value.</summary>
public static class IEnumerableExt
{
    /// <summary>The earliest of those with the greatest value. The first element sets the bar even if the predicate turns it down.</summary>
    public static T? Max<T>(this IEnumerable<T>? items, Func<T, float> selector, Func<T, bool>? predicate = null)
    {
        var list = ListOf(items);
        if (list.Count == 0) { return default; }
        var best = list[0];
        float bar = list.Count > 1 ? selector(best) : 0;
        for (int i = 1; i < list.Count; i++)
        {
            var item = list[i];
            if (predicate?.Invoke(item) == false) { continue; }
            float value = selector(item);
            if (value > bar || IsAbsent(best)) { (best, bar) = (item, value); }
        }
        return predicate?.Invoke(best) == false ? default : best;
    }

    /// <summary>The earliest of those with the smallest value.</summary>
    public static T? Min<T>(this IEnumerable<T>? items, Func<T, float> selector, Func<T, bool>? predicate = null)
    {
        var list = ListOf(items);
        if (list.Count == 1) { return predicate?.Invoke(list[0]) == false ? default : list[0]; }
        T? best = default;
        float bar = float.MaxValue;
        for (int i = 0; i < list.Count; i++)
        {
            var item = list[i];
            if (predicate?.Invoke(item) == false) { continue; }
            float value = selector(item);
            if (value < bar || IsAbsent(best)) { (best, bar) = (item, value); }
        }
        return best;
    }

    /// <summary>Each element is as likely as the others.</summary>
    public static T? Random<T>(this IEnumerable<T>? items)
    {
        var list = ListOf(items);
        return list.Count == 0 ? default : list[Dice.Int(0, list.Count)];
    }

    /// <summary>Each element is as likely as its weight says; a negative weight counts as 0.</summary>
    public static T? Random<T>(this IEnumerable<T>? items, Func<T, float> getItemChanceCallback, Random? random = null)
    {
        var list = ListOf(items);
        int index = Draw(list, getItemChanceCallback, 0, random);
        return index < 0 ? default : list[index];
    }

    /// <summary>The place of an element drawn by its weight; 0 when there is none. Negative weights count as they are.</summary>
    public static int RandomIndex<T>(this IEnumerable<T>? items, Func<T, float> getItemChanceCallback, Random? random = null) =>
        Math.Max(Draw(ListOf(items), getItemChanceCallback, float.NegativeInfinity, random), 0);

    private static int Draw<T>(IReadOnlyList<T> list, Func<T, float> weigh, float leastWeight, Random? random)
    {
        float total = 0;
        for (int i = 0; i < list.Count; i++)
        {
            total += Math.Max(weigh(list[i]), leastWeight);
        }
        float draw = random is null ? Dice.Float(0, total) : (float)(random.NextDouble() * total);

        float end = 0;
        for (int i = 0; i < list.Count; i++)
        {
            float start = end;
            end += Math.Max(weigh(list[i]), leastWeight);
            if (start <= draw && draw <= end) { return i; }
        }
        return -1;
    }

    /// <summary>Lists are read in place, so that picking from them costs no memory.</summary>
    private static IReadOnlyList<T> ListOf<T>(IEnumerable<T>? items) => items as IReadOnlyList<T> ?? items?.ToArray() ?? [];

    // Values are asked about by their type first, which spares them the boxing.
    private static bool IsAbsent<T>(T? item) => !typeof(T).IsValueType && !item.Exists();
}
