/*
 * Searches a dictionary by running a predicate over its entries in enumeration order, so the cost
 * grows with its size, unlike a lookup by key.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tovik;

public static class DictionaryExt
{
    /// <summary>The first key whose entry matches.</summary>
    public static bool FindKey<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue> dictionary,
        Func<KeyValuePair<TKey, TValue>, bool> match,
        [MaybeNullWhen(false)] out TKey key)
    {
        foreach (var entry in dictionary)
        {
            if (!match(entry)) { continue; }
            key = entry.Key;
            return true;
        }
        // For an int key this is 0, which may also be a real key, so only the returned bool tells
        // a miss.
        key = default;
        return false;
    }

    public static bool FindKeys<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue> dictionary,
        Func<KeyValuePair<TKey, TValue>, bool> match,
        out List<TKey> keys)
    {
        // A new list on each call, empty rather than null when nothing matches.
        keys = [];
        foreach (var entry in dictionary)
        {
            if (match(entry)) { keys.Add(entry.Key); }
        }
        return keys.Count > 0;
    }
}
