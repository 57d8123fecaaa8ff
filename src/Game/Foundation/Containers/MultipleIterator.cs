/*
 * Chains the iterators of several sequences: MoveNext drains the one at curIndex, then steps on,
 * and Current reads from that same one. The lists that hold them come from a static stack, one for
 * each T, and Dispose puts them back emptied.
 */
using System.Collections;

/// <summary>Walks several sequences one after another.</summary>
public class MultipleIterator<T> : IEnumerator<T>
{
    /// <summary>Lists of iterators that were disposed of, for the next ones.</summary>
    private static readonly Stack<List<IEnumerator<T>>> enumeratorsPool = [];

    private List<IEnumerator<T>> enumerators;
    private int curIndex;

    public MultipleIterator(params IEnumerable<IEnumerable<T>?> collections)
    {
        enumerators = enumeratorsPool.TryPop(out var pooled) ? pooled : [];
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
        // A loop, so that empty sequences are passed over: with [] and [7], the first call moves
        // on to index 1 and returns true.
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
        if (enumerators.Count > 0)
        {
            enumerators.Clear();
            enumeratorsPool.Push(enumerators);
            // A fresh list keeps a second Dispose from pushing the same one twice.
            enumerators = [];
        }
        GC.SuppressFinalize(this);
    }
}
