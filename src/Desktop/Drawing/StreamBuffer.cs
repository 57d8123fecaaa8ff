using System.Runtime.InteropServices;
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Things that are written anew for the card in every frame.</summary>
internal sealed unsafe class StreamBuffer<T> : IDisposable where T : unmanaged
{
    // The card may still read what the last frames wrote.
    private readonly (uint Id, int Capacity)[] buffers = new (uint, int)[3];
    private int current;

    public List<T> Items { get; } = [];

    /// <summary>The buffer that <see cref="Upload"/> filled last.</summary>
    public uint Id => buffers[current].Id;

    public void Upload()
    {
        current = (current + 1) % buffers.Length;
        ref var buffer = ref buffers[current];
        var items = CollectionsMarshal.AsSpan(Items);
        if (items.Length > buffer.Capacity || buffer.Id == 0)
        {
            if (buffer.Id != 0) { Rlgl.UnloadVertexBuffer(buffer.Id); }
            buffer.Capacity = Math.Max(1024, items.Length * 3 / 2);
            buffer.Id = Rlgl.LoadVertexBuffer(null, buffer.Capacity * sizeof(T), true);
        }
        if (items.Length == 0) { return; }
        fixed (T* first = items) { Rlgl.UpdateVertexBuffer(buffer.Id, first, items.Length * sizeof(T), 0); }
    }

    public void Dispose()
    {
        foreach (var (id, _) in buffers)
        {
            if (id != 0) { Rlgl.UnloadVertexBuffer(id); }
        }
    }
}
