using System.Collections;

/// <summary>Walks several sequences one after another.</summary>
public class MultipleIterator<T> : IEnumerator<T>
{
    private readonly List<IEnumerator<T>> enumerators = [];
    private int curIndex;

    public MultipleIterator(params IEnumerable<IEnumerable<T>?> collections)
    {
        foreach (var collection in collections)
        {
            if (collection is null) { Log.Error("Have null collection"); }
            else { enumerators.Add(collection.GetEnumerator()); }
        }
    }

    public T Current => enumerators[curIndex].Current;

    object? IEnumerator.Current => Current;

    public bool MoveNext()
    {
        while (curIndex < enumerators.Count)
        {
            if (enumerators[curIndex].MoveNext()) { return true; }
            curIndex++;
        }
        return false;
    }

    public void Reset()
    {
        curIndex = 0;
        enumerators.ForEach(enumerator => enumerator.Reset());
    }

    public void Dispose()
    {
        enumerators.ForEach(enumerator => enumerator.Dispose());
        GC.SuppressFinalize(this);
    }
}
