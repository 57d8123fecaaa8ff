namespace Shoalkin.Engine;

/// <summary>
/// When a component type has its turn among the callbacks of one frame or one new object tree: lower first, 0 unless
/// told otherwise. The game sets the whole order in one table at its start; a derived type shares its base's place.
/// </summary>
public static class ExecutionOrder
{
    [OutlivesWorld]
    private static readonly Dictionary<Type, int> orders = [];

    // For long lists.
    private static long[] keys = [];
    private static Component[] sorted = [];

    /// <summary>Set this before components of the type are made: they look their order up once.</summary>
    public static void Set(Type type, int order) => orders[type] = order;

    public static int Of(Type type)
    {
        for (var candidate = type; candidate is not null; candidate = candidate.BaseType)
        {
            if (orders.TryGetValue(candidate, out int order)) { return order; }
            if (candidate.IsGenericType && orders.TryGetValue(candidate.GetGenericTypeDefinition(), out order)) { return order; }
        }
        return 0;
    }

    /// <summary>Sorts by execution order and leaves equals as they stand. Quick for the usual case of a list nearly in order.</summary>
    internal static void Sort(List<Component> components)
    {
        if (components.Count > 100)
        {
            SortLarge(components);
            return;
        }
        for (int i = 1; i < components.Count; i++)
        {
            var component = components[i];
            int place = i;
            while (place > 0 && components[place - 1].Order > component.Order)
            {
                components[place] = components[place - 1];
                place--;
            }
            components[place] = component;
        }
    }

    private static void SortLarge(List<Component> components)
    {
        int count = components.Count;
        if (keys.Length < count) { (keys, sorted) = (new long[count * 2], new Component[count * 2]); }
        for (int i = 0; i < count; i++)
        {
            keys[i] = ((long)components[i].Order << 32) + i;
            sorted[i] = components[i];
        }
        Array.Sort(keys, sorted, 0, count);
        components.Clear();
        components.AddRange(sorted.AsSpan(0, count));
        Array.Clear(sorted, 0, count);
    }
}
