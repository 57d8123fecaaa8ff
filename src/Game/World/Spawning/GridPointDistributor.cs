/// <summary>
/// Hands out points so that those in use spread evenly over the map. The map is divided into quarters, these into quarters
/// again and so on; each request goes to the emptiest quarter at every step, and takes any free point at the end.
/// </summary>
public sealed class GridPointDistributor<TPoint> where TPoint : class, IDistributablePoint
{
    /// <summary>The free points of each of the smallest cells.</summary>
    private readonly WorldSpaceGrid<HashSet<TPoint>> grid;

    /// <summary>Points in use by cell, from the four quarters of the map to the smallest cells.</summary>
    private readonly int[][,] occupancyGrids;

    /// <summary>The cells that a request still has to try, for each step of the division.</summary>
    private readonly List<Vector2Int>[] levelToCells;

    private readonly List<TPoint> suitablePoints = [];

    /// <param name="points">All points, free at first.</param>
    /// <param name="maxBusyPointsCount">The division is as fine as this many points need to have a cell each.</param>
    /// <param name="mapBounds">What lies outside belongs to the cells at the edge.</param>
    public GridPointDistributor(IReadOnlyList<TPoint> points, int maxBusyPointsCount, Bounds mapBounds)
    {
        int detailLevelsCount = 1;
        while (1 << detailLevelsCount < Math.Ceiling(Math.Sqrt(maxBusyPointsCount)))
        {
            detailLevelsCount++;
        }

        int size = 1 << detailLevelsCount;
        grid = new WorldSpaceGrid<HashSet<TPoint>>(size, size, mapBounds);
        for (int x = 0; x < size; x++)
        {
            for (int z = 0; z < size; z++)
            {
                grid[x, z] = [];
            }
        }
        foreach (var point in points)
        {
            FreePointsAt(CellOf(point)).Add(point);
        }

        occupancyGrids = new int[detailLevelsCount][,];
        levelToCells = new List<Vector2Int>[detailLevelsCount];
        for (int level = 0; level < detailLevelsCount; level++)
        {
            occupancyGrids[level] = new int[2 << level, 2 << level];
            levelToCells[level] = new List<Vector2Int>(4);
        }
    }

    /// <summary>A free point that suits the caller, now in use; null when there is none anywhere.</summary>
    public TPoint? GetPoint(Func<TPoint, bool>? predicate = null) => GetPoint(0, new Vector2Int(0, 0), predicate);

    /// <summary>Says whether the point was in use.</summary>
    public bool FreePoint(TPoint point)
    {
        var cell = CellOf(point);
        if (!FreePointsAt(cell).Add(point)) { return false; }
        ChangeOccupancy(cell, -1);
        return true;
    }

    /// <summary>Takes a certain point. Says whether it was free.</summary>
    public bool OccupyPoint(TPoint point)
    {
        var cell = CellOf(point);
        if (!FreePointsAt(cell).Remove(point)) { return false; }
        ChangeOccupancy(cell, 1);
        return true;
    }

    /// <summary>Looks in the quarters of a cell of the level above, the least occupied first; equals have the same chance.</summary>
    private TPoint? GetPoint(int level, Vector2Int parent, Func<TPoint, bool>? predicate)
    {
        if (level == occupancyGrids.Length) { return TakePoint(parent, predicate); }

        var cells = levelToCells[level];
        cells.Clear();
        for (int quarter = 0; quarter < 4; quarter++)
        {
            cells.Add(new Vector2Int((parent.X * 2) + (quarter / 2), (parent.Y * 2) + (quarter % 2)));
        }
        while (cells.Count > 0)
        {
            var cell = PullLeastOccupied(cells, occupancyGrids[level]);
            if (GetPoint(level + 1, cell, predicate) is { } point) { return point; }
        }
        return null;
    }

    private static Vector2Int PullLeastOccupied(List<Vector2Int> cells, int[,] occupancy)
    {
        int best = 0, equals = 1;
        for (int i = 1; i < cells.Count; i++)
        {
            int difference = occupancy[cells[i].X, cells[i].Y] - occupancy[cells[best].X, cells[best].Y];
            if (difference > 0) { continue; }
            equals = difference < 0 ? 1 : equals + 1;
            if (Dice.Int(0, equals) == 0) { best = i; }
        }
        var cell = cells[best];
        cells.RemoveAt(best);
        return cell;
    }

    private TPoint? TakePoint(Vector2Int cell, Func<TPoint, bool>? predicate)
    {
        suitablePoints.Clear();
        foreach (var point in FreePointsAt(cell))
        {
            if (predicate?.Invoke(point) != false) { suitablePoints.Add(point); }
        }
        if (suitablePoints.Random() is not { } chosen) { return null; }
        OccupyPoint(chosen);
        return chosen;
    }

    private void ChangeOccupancy(Vector2Int cell, int change)
    {
        for (int level = occupancyGrids.Length - 1; level >= 0; level--)
        {
            occupancyGrids[level][cell.X, cell.Y] += change;
            cell = new Vector2Int(cell.X / 2, cell.Y / 2);
        }
    }

    private HashSet<TPoint> FreePointsAt(Vector2Int cell) => grid[cell.X, cell.Y];

    private Vector2Int CellOf(TPoint point) => grid.ClampLocalPosition(grid.WorldToLocal(point.Position));
}
