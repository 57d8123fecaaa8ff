/// <summary>Several lists seen as one. What is added to them shows at once.</summary>
public sealed class MultipleList<T>(params IList<T>[] lists)
{
    public int Count
    {
        get
        {
            int count = 0;
            foreach (var list in lists)
            {
                count += list.Count;
            }
            return count;
        }
    }

    public T this[int index]
    {
        get => ListOf(ref index)[index];
        set => ListOf(ref index)[index] = value;
    }

    /// <summary>Turns an index of all into one of the list that holds the element.</summary>
    private IList<T> ListOf(ref int index)
    {
        foreach (var list in lists)
        {
            if (index < list.Count) { return list; }
            index -= list.Count;
        }
        throw new ArgumentOutOfRangeException(nameof(index));
    }
}
