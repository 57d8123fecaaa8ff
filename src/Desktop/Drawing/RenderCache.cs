namespace Shoalkin.Desktop.Drawing;

/// <summary>What drawing keeps of one mesh, texture or the like, mostly on the GPU.</summary>
internal abstract class RenderCopy : IDisposable
{
    public int Version { get; set; } = -1;

    public int LastUse { get; set; }

    public abstract void Dispose();
}

/// <summary>
/// What drawing keeps of things that the game made: uploaded to the GPU when first seen, renewed when their version grows, freed
/// when they are released or have not been seen for a minute or so.
/// </summary>
internal abstract class RenderCache<TSource, TCopy> : IDisposable
    where TSource : class
    where TCopy : RenderCopy, new()
{
    private const int FramesKept = 3000;

    private readonly Dictionary<TSource, TCopy> copies = [];
    private readonly List<TSource> sources = [];
    private int frame;
    private int next;

    public TCopy Of(TSource source)
    {
        if (!copies.TryGetValue(source, out var copy))
        {
            copy = new TCopy();
            copies.Add(source, copy);
            sources.Add(source);
        }
        copy.LastUse = frame;
        int version = VersionOf(source);
        if (copy.Version != version)
        {
            Upload(source, copy);
            copy.Version = version;
        }
        return copy;
    }

    /// <summary>Looks at a few copies each frame.</summary>
    public void FreeUnused()
    {
        frame++;
        for (int i = 0; i < 8 && sources.Count > 0; i++)
        {
            next = (next + 1) % sources.Count;
            var source = sources[next];
            if (!IsReleased(source) && frame - copies[source].LastUse < FramesKept) { continue; }
            copies.Remove(source, out var copy);
            copy!.Dispose();
            sources[next] = sources[^1];
            sources.RemoveAt(sources.Count - 1);
        }
    }

    public void Dispose()
    {
        foreach (var copy in copies.Values)
        {
            copy.Dispose();
        }
        copies.Clear();
        sources.Clear();
    }

    /// <summary>Grows with each change. Pictures, for one, never do.</summary>
    protected virtual int VersionOf(TSource source) => 0;

    protected abstract bool IsReleased(TSource source);

    protected abstract void Upload(TSource source, TCopy copy);
}
