using System.Runtime.InteropServices;

namespace Shoalkin.Engine.Animation;

/// <summary>
/// Keeps the frames of each way to move a bone once: many bones of many animals do the same, most often nothing, and without
/// this the forest would have six megabytes of copies.
/// </summary>
[OutlivesWorld]
internal sealed class SharedFrames<T> : IEqualityComparer<T[]>
    where T : struct
{
    private static readonly HashSet<T[]> known = new(new SharedFrames<T>());

    /// <returns>The same frames, from whoever had them first.</returns>
    public static T[] Of(T[] frames)
    {
        lock (known)
        {
            if (known.TryGetValue(frames, out var first)) { return first; }
            known.Add(frames);
            return frames;
        }
    }

    public bool Equals(T[]? one, T[]? other) => MemoryMarshal.AsBytes<T>(one).SequenceEqual(MemoryMarshal.AsBytes<T>(other));

    public int GetHashCode(T[] frames)
    {
        var hash = new HashCode();
        hash.AddBytes(MemoryMarshal.AsBytes<T>(frames));
        return hash.ToHashCode();
    }
}
