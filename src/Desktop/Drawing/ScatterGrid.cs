using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>The copies of one scattered mesh, sorted into squares of the map, so that far ones cost nothing.</summary>
internal sealed class ScatterGrid : CardCopy
{
    private const float CellSize = 16;

    private Placement[] placements = [];
    private readonly List<(Bounds Bounds, int First, int Count)> cells = [];
    private float radius;
    private Bounds mesh;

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
            squares[i] = ((long)MathF.Floor(place.M41 / CellSize) << 32) + (long)MathF.Floor(place.M43 / CellSize);
        }
        Array.Sort(squares, placements);

        cells.Clear();
        radius = 0;
        mesh = scatter.Mesh.Bounds;
        for (int i = 0; i < squares.Length;)
        {
            int first = i;
            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            for (; i < squares.Length && squares[i] == squares[first]; i++)
            {
                var box = mesh.Transformed(MatrixOf(placements[i]));
                min = Vector3.Min(min, box.Min);
                max = Vector3.Max(max, box.Max);
                radius = MathF.Max(radius, Vector3.Distance(box.Center, PlaceOf(placements[i])) + (box.Size.Length() / 2));
            }
            cells.Add((Bounds.Between(min, max), first, i - first));
        }
    }

    /// <summary>Adds the copies in sight whose distance from the eye lies within two bounds.</summary>
    /// <returns>The distance of the nearest one.</returns>
    public float AddVisible(in Eye eye, float from, float to, List<Placement> visible)
    {
        float least = float.MaxValue;
        foreach (var (bounds, first, count) in cells)
        {
            var nearest = Vector3.Clamp(eye.Position, bounds.Min, bounds.Max);
            if (Vector3.DistanceSquared(nearest, eye.Position) > to * to || !eye.Sees(bounds)) { continue; }
            foreach (ref readonly var placement in placements.AsSpan(first, count))
            {
                var place = PlaceOf(placement);
                float distance = Vector3.DistanceSquared(place, eye.Position);
                if (distance < from * from || distance >= to * to || !eye.Sees(place, radius)) { continue; }
                visible.Add(placement);
                least = MathF.Min(least, distance);
            }
        }
        return MathF.Sqrt(least);
    }

    /// <summary>A shadow at the foot of each copy within a square of the map.</summary>
    public void AddShadows(Vector2 middle, float reach, List<Blob> blobs)
    {
        foreach (var (bounds, first, count) in cells)
        {
            if (bounds.Min.X > middle.X + reach || bounds.Max.X < middle.X - reach || bounds.Min.Z > middle.Y + reach || bounds.Max.Z < middle.Y - reach) { continue; }
            foreach (ref readonly var p in placements.AsSpan(first, count))
            {
                var foot = new Vector4(mesh.Center.X, mesh.Min.Y, mesh.Center.Z, 1);
                var side = new Vector2(p.X.X, p.Z.X) * (mesh.Extents.X * 1.25f);
                var length = new Vector2(p.X.Z, p.Z.Z) * (mesh.Extents.Z * 1.25f);
                blobs.Add(new Blob(new Vector2(Vector4.Dot(p.X, foot), Vector4.Dot(p.Z, foot)), side, length, 0.6f));
            }
        }
    }

    public override void Dispose() => placements = [];

    private static Vector3 PlaceOf(in Placement placement) => new(placement.X.W, placement.Y.W, placement.Z.W);

    private static Matrix4x4 MatrixOf(in Placement p) =>
        new(p.X.X, p.Y.X, p.Z.X, 0, p.X.Y, p.Y.Y, p.Z.Y, 0, p.X.Z, p.Y.Z, p.Z.Z, 0, p.X.W, p.Y.W, p.Z.W, 1);
}
