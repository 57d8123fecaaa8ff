/*
 * Sorts the copies of a scattered mesh into map squares 16 units wide and picks out those an eye
 * can see. Build must run first: it places the copies in the world, orders them by square and
 * records each square's bounds and run of the array. AddVisible then rejects whole squares before
 * it tests single copies. ScatterCells links this to a renderer by passing it to Build.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>The copies of one scattered mesh, sorted into squares of the map, so that far ones cost nothing.</summary>
internal sealed class ScatterGrid : CardCopy
{
    private const float CellSize = 16;

    private Placement[] placements = [];
    private readonly List<(Bounds Bounds, int First, int Count)> cells = [];
    private float radius;

    public void Build(ScatterRenderer scatter)
    {
        var places = scatter.Places;
        var toWorld = scatter.Matrix;
        placements = new Placement[places.Length];
        long[] squares = new long[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            var place = places[i] * toWorld;
            placements[i] = new Placement(place);
            // The column goes in the high half and the row is added below it, so x = -5, z = 20
            // gives columns -1 and 1. Floor keeps squares either side of zero apart.
            squares[i] = ((long)MathF.Floor(place.M41 / CellSize) << 32) + (long)MathF.Floor(place.M43 / CellSize);
        }
        // Reorders both arrays together, so each square becomes one unbroken run that a start and
        // a count can describe.
        Array.Sort(squares, placements);

        cells.Clear();
        radius = 0;
        var mesh = scatter.Mesh.Bounds;
        for (int i = 0; i < squares.Length;)
        {
            int first = i;
            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            for (; i < squares.Length && squares[i] == squares[first]; i++)
            {
                var box = mesh.Transformed(MatrixOf(placements[i]));
                min = Vector3.Min(min, box.Min);
                max = Vector3.Max(max, box.Max);
                // One radius serves all copies: the farthest any box corner can lie from its
                // copy's origin, since sight is tested around that origin.
                radius = MathF.Max(radius, Vector3.Distance(box.Center, PlaceOf(placements[i])) + (box.Size.Length() / 2));
            }
            cells.Add((Bounds.Between(min, max), first, i - first));
        }
    }

    public void AddVisible(in Eye eye, float range, List<Placement> visible)
    {
        foreach (var (bounds, first, count) in cells)
        {
            var nearest = Vector3.Clamp(eye.Position, bounds.Min, bounds.Max);
            // An eye inside the bounds clamps to itself, so its distance is 0.
            if (Vector3.DistanceSquared(nearest, eye.Position) > range * range || !eye.Sees(bounds)) { continue; }
            foreach (ref readonly var placement in placements.AsSpan(first, count))
            {
                var place = PlaceOf(placement);
                if (Vector3.DistanceSquared(place, eye.Position) < range * range && eye.Sees(place, radius)) { visible.Add(placement); }
            }
        }
    }

    public override void Dispose() => placements = [];

    private static Vector3 PlaceOf(in Placement placement) => new(placement.X.W, placement.Y.W, placement.Z.W);

    /// <summary>
    /// Placement holds the matrix's columns, with the translation in W; this turns them back into
    /// rows.
    /// </summary>
    private static Matrix4x4 MatrixOf(in Placement p) =>
        new(p.X.X, p.Y.X, p.Z.X, 0, p.X.Y, p.Y.Y, p.Z.Y, 0, p.X.Z, p.Y.Z, p.Z.Z, 0, p.X.W, p.Y.W, p.Z.W, 1);
}

internal sealed class ScatterCells : CardCopies<ScatterRenderer, ScatterGrid>
{
    protected override int VersionOf(ScatterRenderer source) => (source.Version << 16) + source.Transform.Version;

    protected override bool IsReleased(ScatterRenderer source) => source.IsDestroyed;

    protected override void Upload(ScatterRenderer source, ScatterGrid copy) => copy.Build(source);
}
