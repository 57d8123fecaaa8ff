using Tovik;

/// <summary>A place in the formation. Rows go along its way, the first one behind; columns go across it, from left to right.</summary>
public readonly record struct CellPosition(int Row, int Column)
{
    public static CellPosition operator +(CellPosition one, CellPosition other) => new(one.Row + other.Row, one.Column + other.Column);
}

/// <summary>
/// Gives everybody who follows somebody a cell of its own in a grid around that one, and tells it where that is at the
/// moment. Every few seconds they change cells, with regard for each other, so that they move like a family and not like
/// soldiers.
/// </summary>
/// <param name="excludedCells">Where nobody may go.</param>
/// <param name="getCellSize">In metres.</param>
/// <param name="getCenter">Where the one is who is followed, and where it looks.</param>
public sealed class FollowGrid<T>(
    int rows, int columns, List<CellPosition> excludedCells, Func<float> getCellSize, Func<(Vector3 Position, Quaternion Rotation)> getCenter)
    where T : class
{
    private const float ownerWeight = 1;
    private const float weightDecreasePerCell = 0.5f;
    private const int emptyOwnerId = -1;

    private static readonly CellPosition emptyCellPosition = new(-1, -1);
    private static readonly CellPosition[] sides = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];
    private static readonly CellPosition[] surroundings = [.. sides, new(-1, -1), new(-1, 1), new(1, -1), new(1, 1)];

    private readonly Dictionary<T, Owner> owners = [];

    /// <summary>Those of followers that left, to be given to the next ones.</summary>
    private readonly Queue<int> ownerIdPool = new();

    private readonly List<Owner> tempOwners = [];
    private readonly Lowest<CellPosition> tempCellPositions = new();
    private int freeOwnerId;

    /// <summary>Somebody has changed cells.</summary>
    public event EventHandler? Changed;

    /// <summary>Its interval is the time from one change of cells to the next, in which the followers glide over.</summary>
    public Timer DistributionTimer { get; } = new(2, Timer.StartState.Expired);

    public List<T> Followers { get; } = [];

    /// <summary>By row and column.</summary>
    public Cell[,] Map { get; } = MakeMap(rows, columns, excludedCells);

    /// <param name="follower">Whoever is there already stays where it is.</param>
    /// <param name="isNear">It takes the cell nearest to where it is, else one with the most room around it.</param>
    public void Add(T follower, Vector3 position, bool isNear = true)
    {
        if (owners.ContainsKey(follower)) { return; }
        var owner = new Owner(ownerIdPool.TryDequeue(out int id) ? id : freeOwnerId++);
        owners.Add(follower, owner);
        Followers.Add(follower);
        if ((isNear ? FindNearestFreeCell(position) : FindMostFreeCell()) is { } cell) { Place(owner, cell); }
    }

    public void Remove(T follower)
    {
        if (!owners.Remove(follower, out var owner)) { return; }
        Followers.Remove(follower);
        ownerIdPool.Enqueue(owner.Id);
        if (owner.IsPlaced) { Clear(owner); }
    }

    /// <summary>Where a follower should be now: on the way from its last cell to its present one. None for whoever has no cell.</summary>
    public Vector3? FindPosition(T follower)
    {
        if (!owners.TryGetValue(follower, out var owner) || !owner.IsPlaced) { return null; }
        float part = Math.Clamp(DistributionTimer.TimePassedNormalized, 0, 1);
        return Vector3.Lerp(CellToWorldPosition(owner.PrevPosition), CellToWorldPosition(owner.Position), part);
    }

    /// <summary>To be called every frame in which they may change cells.</summary>
    public void Update(float deltaTime)
    {
        DistributionTimer.Tick(deltaTime);
        if (!DistributionTimer.Expired) { return; }
        DistributionTimer.Restart();
        Distribute();
    }

    /// <summary>Any of the free cells with the most room around them.</summary>
    public CellPosition? FindMostFreeCell()
    {
        tempCellPositions.Clear();
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                OfferIfFree(new CellPosition(row, column));
            }
        }
        return tempCellPositions.Items.Count == 0 ? null : tempCellPositions.Items.Random();
    }

    private static Cell[,] MakeMap(int rows, int columns, List<CellPosition> excludedCells)
    {
        var map = new Cell[rows, columns];
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                map[row, column] = new Cell { IsExcluded = excludedCells.Contains(new CellPosition(row, column)) };
            }
        }
        return map;
    }

    private CellPosition? FindNearestFreeCell(Vector3 position)
    {
        CellPosition? nearest = null;
        float least = float.MaxValue;
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                var cell = new CellPosition(row, column);
                float distance = Vector3.DistanceSquared(CellToWorldPosition(cell), position);
                if (!IsFree(cell) || distance >= least) { continue; }
                (nearest, least) = (cell, distance);
            }
        }
        return nearest;
    }

    private void Distribute()
    {
        if (ChooseOwnerToMove() is not { } first) { return; }
        OfferSides(first.Position, byWeight: false);
        if (tempCellPositions.Items.Count == 0) { return; }
        Move(first, tempCellPositions.Items.Random());

        // The others make room.
        foreach (var (_, owner) in owners)
        {
            if (owner == first || !owner.IsPlaced) { continue; }
            OfferSides(owner.Position, byWeight: true);
            if (tempCellPositions.Items.Count > 0) { Move(owner, tempCellPositions.Items.Random()); }
        }
        Changed?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>Anybody with a free cell beside it, be it only diagonally.</summary>
    private Owner? ChooseOwnerToMove()
    {
        tempOwners.Clear();
        foreach (var (_, owner) in owners)
        {
            if (owner.IsPlaced && HasFreeCellAround(owner.Position)) { tempOwners.Add(owner); }
        }
        return tempOwners.Random();
    }

    private bool HasFreeCellAround(CellPosition cell)
    {
        foreach (var step in surroundings)
        {
            if (IsFree(cell + step)) { return true; }
        }
        return false;
    }

    private void OfferSides(CellPosition cell, bool byWeight)
    {
        tempCellPositions.Clear();
        foreach (var step in sides)
        {
            OfferIfFree(cell + step, byWeight);
        }
    }

    private void OfferIfFree(CellPosition cell, bool byWeight = true)
    {
        if (IsFree(cell)) { tempCellPositions.Offer(cell, byWeight ? Map[cell.Row, cell.Column].Weight : 0); }
    }

    private bool IsFree(CellPosition cell) =>
        cell.Row >= 0 && cell.Row < rows && cell.Column >= 0 && cell.Column < columns
        && Map[cell.Row, cell.Column] is { IsOwned: false, IsExcluded: false };

    private void Move(Owner owner, CellPosition cell)
    {
        Clear(owner);
        Place(owner, cell);
    }

    private void Place(Owner owner, CellPosition cell)
    {
        Map[cell.Row, cell.Column].OwnerId = owner.Id;
        owner.Position = cell;
        // Who has just come does not glide.
        if (owner.PrevPosition == emptyCellPosition) { owner.PrevPosition = cell; }
        ChangeWeights(cell, 1);
    }

    private void Clear(Owner owner)
    {
        var cell = owner.Position;
        owner.PrevPosition = cell;
        owner.Position = emptyCellPosition;
        Map[cell.Row, cell.Column].OwnerId = emptyOwnerId;
        ChangeWeights(cell, -1);
    }

    /// <summary>A cell weighs more, the more crowded it and the cells around it are.</summary>
    private void ChangeWeights(CellPosition center, int sign)
    {
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int distance = Math.Max(Math.Abs(row - center.Row), Math.Abs(column - center.Column));
                float weight = ownerWeight - Math.Min(distance * weightDecreasePerCell, ownerWeight);
                Map[row, column].Weight = Math.Max(Map[row, column].Weight + (sign * weight), 0);
            }
        }
    }

    private Vector3 CellToWorldPosition(CellPosition cell)
    {
        var offset = new Vector3(cell.Column - ((columns - 1) / 2), 0, cell.Row - ((rows - 1) / 2)) * getCellSize();
        var (position, rotation) = getCenter();
        return position + Vector3.Transform(offset, Angles.FromEuler(0, Angles.ToEuler(rotation).Y));
    }

    public sealed class Cell
    {
        /// <summary>-1 while the cell is free.</summary>
        public int OwnerId { get; internal set; } = emptyOwnerId;

        public float Weight { get; internal set; }

        public bool IsExcluded { get; internal init; }

        public bool IsOwned => OwnerId != emptyOwnerId;
    }

    /// <summary>A follower, as far as the grid is concerned.</summary>
    private sealed class Owner(int id)
    {
        public int Id => id;

        public CellPosition Position { get; set; } = emptyCellPosition;

        /// <summary>Where it glides from.</summary>
        public CellPosition PrevPosition { get; set; } = emptyCellPosition;

        public bool IsPlaced => Position != emptyCellPosition;
    }
}
