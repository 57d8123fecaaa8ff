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

    /// <summary>How often each cell was found without a free point. It then counts as if that many were in use.</summary>
    private readonly int[][,]? fakeOccupancyGrids;

    /// <summary>The cells that a request still has to try, for each step of the division.</summary>
    private readonly List<Vector2Int>[] levelToCells;

    private readonly List<TPoint> suitablePoints = [];
    private readonly Random? random;

    /// <param name="points">All points, free at first.</param>
    /// <param name="maxBusyPointsCount">The division is as fine as this many points need to have a cell each.</param>
    /// <param name="mapBounds">What lies outside belongs to the cells at the edge. Without it the map is the terrain.</param>
    /// <param name="random">Without it the game's own chance decides.</param>
    /// <param name="useFakeOccupancy">Parts of the map where points have run out are asked less and less.</param>
    public GridPointDistributor(
        IReadOnlyList<TPoint> points, int maxBusyPointsCount, Bounds? mapBounds = null, Random? random = null, bool useFakeOccupancy = false)
    {
        this.random = random;
        int detailLevelsCount = 1;
        while (1 << detailLevelsCount < Math.Ceiling(Math.Sqrt(maxBusyPointsCount)))
        {
            detailLevelsCount++;
        }

        int size = 1 << detailLevelsCount;
        grid = new WorldSpaceGrid<HashSet<TPoint>>(size, size, mapBounds ?? Terrain.Active.Current?.WorldBounds ?? default);
        grid.Fill(static () => []);
        foreach (var point in points)
        {
            FreePointsAt(CellOf(point)).Add(point);
        }

        occupancyGrids = MakeOccupancyGrids(detailLevelsCount);
        if (useFakeOccupancy) { fakeOccupancyGrids = MakeOccupancyGrids(detailLevelsCount); }
        levelToCells = new List<Vector2Int>[detailLevelsCount];
        for (int level = 0; level < detailLevelsCount; level++)
        {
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
        ChangeOccupancy(occupancyGrids, cell, -1);
        return true;
    }

    /// <summary>Takes a certain point. Says whether it was free.</summary>
    public bool OccupyPoint(TPoint point)
    {
        var cell = CellOf(point);
        if (!FreePointsAt(cell).Remove(point)) { return false; }
        ChangeOccupancy(occupancyGrids, cell, 1);
        return true;
    }

    private static int[][,] MakeOccupancyGrids(int levels)
    {
        var grids = new int[levels][,];
        for (int level = 0; level < levels; level++)
        {
            grids[level] = new int[2 << level, 2 << level];
        }
        return grids;
    }

    private static void ChangeOccupancy(int[][,] grids, Vector2Int cell, int change)
    {
        for (int level = grids.Length - 1; level >= 0; level--)
        {
            grids[level][cell.X, cell.Y] += change;
            cell = new Vector2Int(cell.X / 2, cell.Y / 2);
        }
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
            var cell = PullLeastOccupied(cells, level);
            if (GetPoint(level + 1, cell, predicate) is { } point) { return point; }
        }
        return null;
    }

    private Vector2Int PullLeastOccupied(List<Vector2Int> cells, int level)
    {
        int best = 0, equals = 1;
        for (int i = 1; i < cells.Count; i++)
        {
            int difference = GetOccupancy(cells[i], level) - GetOccupancy(cells[best], level);
            if (difference > 0) { continue; }
            equals = difference < 0 ? 1 : equals + 1;
            if (Draw(equals) == 0) { best = i; }
        }
        var cell = cells[best];
        cells.RemoveAt(best);
        return cell;
    }

    private TPoint? TakePoint(Vector2Int cell, Func<TPoint, bool>? predicate)
    {
        var freePoints = FreePointsAt(cell);
        if (fakeOccupancyGrids is not null && freePoints.Count == 0) { ChangeOccupancy(fakeOccupancyGrids, cell, 1); }
        suitablePoints.Clear();
        foreach (var point in freePoints)
        {
            if (predicate?.Invoke(point) != false) { suitablePoints.Add(point); }
        }
        if (suitablePoints.Count == 0) { return null; }
        var chosen = suitablePoints[Draw(suitablePoints.Count)];
        OccupyPoint(chosen);
        return chosen;
    }

    private int GetOccupancy(Vector2Int cell, int level) =>
        occupancyGrids[level][cell.X, cell.Y] + (fakeOccupancyGrids?[level][cell.X, cell.Y] ?? 0);

    private int Draw(int count) => random?.Next(count) ?? Dice.Int(0, count);

    private HashSet<TPoint> FreePointsAt(Vector2Int cell) => grid[cell.X, cell.Y];

    private Vector2Int CellOf(TPoint point) => grid.NearestCell(point.Position);
}
