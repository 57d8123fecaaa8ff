using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Interface;

/// <summary>What was painted, in drawing order, in as few batches as possible.</summary>
internal sealed class QuadList
{
    private readonly List<CanvasBatch> batches = [];
    private CanvasVertex[] vertices = new CanvasVertex[4096];
    private int count;
    private Texture? picture;
    private int batchStart;

    public ReadOnlySpan<CanvasVertex> Vertices => vertices.AsSpan(0, count);

    public IReadOnlyList<CanvasBatch> Batches => batches;

    public void Clear()
    {
        (count, batchStart, picture) = (0, 0, null);
        batches.Clear();
    }

    /// <summary>What comes next is from a picture, or else from distance fields.</summary>
    public void Use(Texture? wanted)
    {
        if (picture == wanted) { return; }
        Finish();
        picture = wanted;
    }

    /// <summary>Takes a convex polygon; one with more than four corners is spread out into quads that share its first.</summary>
    public void Add(ReadOnlySpan<CanvasVertex> polygon)
    {
        for (int i = 1; i < polygon.Length - 1; i += 2)
        {
            if (count + 4 > vertices.Length) { Array.Resize(ref vertices, vertices.Length * 2); }
            vertices[count++] = polygon[0];
            vertices[count++] = polygon[i];
            vertices[count++] = polygon[i + 1];
            vertices[count++] = polygon[Math.Min(i + 2, polygon.Length - 1)];
        }
    }

    public void Finish()
    {
        int quads = count / 4;
        if (quads > batchStart) { batches.Add(new CanvasBatch(picture, batchStart, quads - batchStart)); }
        batchStart = quads;
    }
}
