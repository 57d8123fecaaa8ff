/// <summary>
/// The first way to spread points over the map: cells of one size, of which the one with the fewest points in use is next.
/// Some requests are left to chance instead.
/// </summary>
public sealed class GridPointDistributor_Old<TPoint> where TPoint : class, IDistributablePoint
{
    private const int maxRandomDraws = 20;

    private readonly IReadOnlyList<TPoint> points;
    private readonly WorldSpaceGrid<Cell> grid;
    private readonly List<TPoint> suitablePoints = [];
    private readonly Lowest<Cell> mostFreeCells = new();

    /// <param name="points">All points, free at first.</param>
    /// <param name="maxBusyPointsCount">There are as many cells, or a few less.</param>
    /// <param name="mapBounds">What lies outside belongs to the cells at the edge. Without it the map is the terrain.</param>
    public GridPointDistributor_Old(IReadOnlyList<TPoint> points, int maxBusyPointsCount, Bounds? mapBounds = null)
    {
        this.points = points;
        int gridSize = Math.Max((int)Math.Sqrt(maxBusyPointsCount), 1);
        grid = new WorldSpaceGrid<Cell>(gridSize, gridSize, mapBounds ?? Terrain.Active.Current?.WorldBounds ?? default);
        grid.Fill(() => new Cell(points.Count));
        foreach (var point in points)
        {
            CellOf(point).FreePoints.Add(point);
        }
    }

    /// <param name="randomPointChance">How likely, 0..1, <see cref="GetRandomPoint"/> answers.</param>
    /// <param name="predicate">Which points suit the caller; without it all do.</param>
    public TPoint? GetPoint(float randomPointChance, Func<TPoint, bool>? predicate = null) =>
        IsLeftToChance(randomPointChance) ? GetRandomPoint(predicate) : TakeFromMostFreeCell(predicate);

    /// <summary>Several, one at a time. Those left to chance may be null; it ends when there is no free point any more.</summary>
    public IEnumerable<TPoint?> GetPoints(int pointsCount, float randomPointChance, Func<TPoint, bool>? predicate = null)
    {
        for (int i = 0; i < pointsCount; i++)
        {
            bool isRandom = IsLeftToChance(randomPointChance);
            var point = isRandom ? GetRandomPoint(predicate) : TakeFromMostFreeCell(predicate);
            if (point is null && !isRandom) { yield break; }
            yield return point;
        }
    }

    /// <summary>Any point, in use or not, and not in use because of this. Null when a few draws find none that suits.</summary>
    public TPoint? GetRandomPoint(Func<TPoint, bool>? predicate = null)
    {
        for (int i = Math.Min(points.Count, maxRandomDraws); i > 0; i--)
        {
            var point = points[Dice.Int(0, points.Count)];
            if (predicate?.Invoke(point) != false) { return point; }
        }
        return null;
    }

    public void FreePoint(TPoint point)
    {
        var cell = CellOf(point);
        if (cell.FreePoints.Add(point)) { cell.BusyCount--; }
    }

    public void OccupyPoint(TPoint point)
    {
        var cell = CellOf(point);
        if (cell.FreePoints.Remove(point)) { cell.BusyCount++; }
    }

    private static bool IsLeftToChance(float chance) => Dice.Float(0, 1) < chance;

    private TPoint? TakeFromMostFreeCell(Func<TPoint, bool>? predicate)
    {
        if (FindMostFreeCell(predicate) is not { } cell) { return null; }
        FindSuitablePoints(cell, predicate);
        var point = suitablePoints.Random()!;
        OccupyPoint(point);
        return point;
    }

    private Cell? FindMostFreeCell(Func<TPoint, bool>? predicate)
    {
        mostFreeCells.Clear();
        foreach (var cell in grid.Grid)
        {
            FindSuitablePoints(cell, predicate);
            if (suitablePoints.Count > 0) { mostFreeCells.Offer(cell, cell.Occupancy); }
        }
        return mostFreeCells.Items.Random();
    }

    private void FindSuitablePoints(Cell cell, Func<TPoint, bool>? predicate)
    {
        suitablePoints.Clear();
        foreach (var point in cell.FreePoints)
        {
            if (predicate?.Invoke(point) != false) { suitablePoints.Add(point); }
        }
    }

    private Cell CellOf(TPoint point)
    {
        var cell = grid.NearestCell(point.Position);
        return grid[cell.X, cell.Y];
    }

    private sealed class Cell(int totalPointsCount)
    {
        public HashSet<TPoint> FreePoints { get; } = [];

        public int BusyCount { get; set; }

        /// <summary>Points in use here, as a part of all points of the map.</summary>
        public float Occupancy => (float)BusyCount / totalPointsCount;
    }
}
