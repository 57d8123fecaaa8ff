/// <summary>Of all things offered, those that measure least: several where they are equal.</summary>
public sealed class Lowest<T>
{
    private readonly List<T> items = [];
    private float least;

    public IReadOnlyList<T> Items => items;

    public void Clear() => items.Clear();

    public void Offer(T item, float measure)
    {
        if (items.Count > 0 && !measure.NearlyEqual(least))
        {
            if (measure > least) { return; }
            items.Clear();
        }
        if (items.Count == 0) { least = measure; }
        items.Add(item);
    }
}
