using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Copies of one thing that are shown by pictures of it, each by the one that suits the side it is seen from.</summary>
internal sealed class ImpostorCopies : RenderCopy
{
    private Placement[] copies = [];
    private float[] reaches = [];
    private Bounds bounds;

    /// <summary>The view that each copy keeps for as long as it is in the picture, where a change would be seen.</summary>
    private int?[] kept = [];

    public Impostor[] Views { get; private set; } = [];

    public void Build(ScatterRenderer scatter)
    {
        var toWorld = scatter.Matrix;
        copies = Array.ConvertAll(scatter.Places, place => new Placement(place * toWorld));
        reaches = ScatterGrid.ReachesOf(copies).Reaches;
        kept = new int?[copies.Length];
        bounds = scatter.Mesh.Bounds;
        byte[] pixels = scatter.Material.Texture!.CopyPixels();
        Views = [.. scatter.Views.Select(view => new Impostor(view, scatter.Material, pixels))];
    }

    /// <param name="from">Metres from which on copies are in the way of others, though something else may still show them.</param>
    public void AddVisible(ScatterRenderer scatter, in ViewFrustum eye, float from, DistantTrees woods)
    {
        for (int i = 0; i < copies.Length; i++)
        {
            ref readonly var copy = ref copies[i];
            float distance = Vector3.Distance(copy.Place, eye.Position);
            float end = scatter.VisibleRange * reaches[i];
            if (distance < from || distance >= end || !eye.Sees(copy, bounds, 0))
            {
                kept[i] = null;
                continue;
            }
            bool isShown = distance >= scatter.VisibleFrom * reaches[i];
            if (!isShown) { kept[i] = null; }
            int view = kept[i] ?? FindView(copy, eye.Position);
            if (isShown) { kept[i] = view; }
            // Its back is the same picture, mirrored.
            var sheet = copy.Facing(eye.Position, isMirrored: view >= Views.Length).Scaled(ScatterGrid.SizeAt(distance, end));
            woods.Add(Views[view % Views.Length], sheet, distance, isShown);
        }
    }

    public override void Dispose() => copies = [];

    /// <summary>The view that comes nearest to what the eye would see; the second half of the numbers stands for their backs.</summary>
    private int FindView(in Placement copy, Vector3 eye)
    {
        var ahead = copy.Place - eye;
        // Where the right of the picture is, as the copy sees it.
        float angle = MathF.Atan2((ahead.Z * copy.X.Z) - (ahead.X * copy.Z.Z), (ahead.Z * copy.X.X) - (ahead.X * copy.Z.X));
        int views = Views.Length;
        return ((int)MathF.Round(angle / MathF.PI * views) + (views * 2)) % (views * 2);
    }
}
