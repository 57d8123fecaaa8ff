using System.Runtime.InteropServices;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>The distant trees, drawn as impostors, without those that hardly show between the others.</summary>
internal sealed class DistantTrees : IDisposable
{
    /// <summary>Metres from which a tree hides about as much as its picture would; one looks in under the crowns of nearer ones.</summary>
    private const float CoverFrom = 12;

    private readonly Cards cards = new();
    private readonly TreeOcclusion occlusion = new();
    private readonly List<Impostor> views = [];
    private readonly List<(Impostor View, Placement Sheet, bool IsSeen)> trees = [];
    private readonly List<float> distances = [];

    /// <summary>All that may be seen of the trees, from all sides.</summary>
    public IReadOnlyList<Impostor> Views => views;

    public void Clear()
    {
        cards.FreeUnused();
        views.Clear();
        trees.Clear();
        distances.Clear();
    }

    public void Add(ScatterRenderer kind, in ViewFrustum eye)
    {
        var copies = cards.Of(kind);
        views.AddRange(copies.Views);
        copies.AddVisible(kind, eye, CoverFrom, this);
    }

    /// <param name="isShown">Otherwise it is drawn by somebody else, and only in the way.</param>
    public void Add(Impostor view, in Placement sheet, float distance, bool isShown)
    {
        trees.Add((view, sheet, isShown));
        distances.Add(distance);
    }

    /// <summary>Leaves out what nobody would see, and brings the rest into the order of its distance.</summary>
    public void Thin(in ViewFrustum eye)
    {
        CollectionsMarshal.AsSpan(distances).Sort(CollectionsMarshal.AsSpan(trees));
        occlusion.Clear();
        foreach (ref var tree in CollectionsMarshal.AsSpan(trees)) { tree.IsSeen &= occlusion.Add(tree.Sheet, tree.View, eye); }
    }

    /// <summary>Gives out the trees with one view, the nearest first.</summary>
    public void Take(Impostor view, List<Placement> sheets, List<float> far)
    {
        for (int i = 0; i < trees.Count; i++)
        {
            if (!trees[i].IsSeen || trees[i].View != view) { continue; }
            sheets.Add(trees[i].Sheet);
            far.Add(distances[i]);
        }
    }

    public void Dispose() => cards.Dispose();

    private sealed class Cards : RenderCache<ScatterRenderer, ImpostorCopies>
    {
        protected override int VersionOf(ScatterRenderer source) => ScatterGrids.Version(source);

        protected override bool IsReleased(ScatterRenderer source) => source.IsDestroyed;

        protected override void Upload(ScatterRenderer source, ImpostorCopies copy) => copy.Build(source);
    }
}
