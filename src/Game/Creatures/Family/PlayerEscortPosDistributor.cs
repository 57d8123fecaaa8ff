using Tovik;

/// <summary>
/// Gives each member of the family a cell of its own in a grid around the player, and tells it where that is at the moment.
/// Every few seconds they change cells, with regard for each other, so that the family swims like a family and not like
/// soldiers.
/// </summary>
public sealed class PlayerEscortPosDistributor : Component
{
    private const float ownerWeight = 1;
    private const float weightDecreasePerCell = 0.5f;
    private const int emptyOwnerId = -1;

    private static readonly CellPosition emptyCellPosition = new(-1, -1);
    private static readonly CellPosition[] sides = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];
    private static readonly CellPosition[] surroundings = [.. sides, new(-1, -1), new(-1, 1), new(1, -1), new(1, 1)];

    private readonly Timer distributionTimer = new(2, Timer.StartState.Expired);
    private readonly Dictionary<IMovementModel, Owner> owners = [];

    /// <summary>Those of members that left, to be given to the next ones.</summary>
    private readonly Queue<int> ownerIdPool = new();

    private readonly List<Owner> tempOwners = [];
    private readonly Lowest<CellPosition> tempCellPositions = new();
    private PlayerModel playerModel = null!;
    private NpcSystemModel npcSystemModel = null!;
    private int freeOwnerId;

    /// <summary>Somebody has changed cells.</summary>
    public event EventHandler? MapUpdated;

    /// <summary>Along the player's way; the first row is behind the player.</summary>
    public int Rows { get; init; } = 3;

    /// <summary>Across it, from left to right.</summary>
    public int Columns { get; init; } = 7;

    /// <summary>Where nobody may swim.</summary>
    public List<CellPosition> ExcludedCells { get; init; } = [];

    /// <summary>Seconds from one change of cells to the next, in which the members glide over.</summary>
    public float DistributionInterval
    {
        get => distributionTimer.Interval;
        init => distributionTimer.Interval = value;
    }

    /// <summary>By row and column.</summary>
    public Cell[,] Map { get; private set; } = new Cell[0, 0];

    /// <summary>In metres.</summary>
    public float CellSize => playerModel.navigation.NavObstacleRadius * 2;

    public FamilyModel FamilyModel => playerModel.family;

    /// <summary>Where each member should be now.</summary>
    public Dictionary<IMovementModel, Vector3> EscortToPos => npcSystemModel.PlayerEscortToEscortPos;

    /// <summary>Around a player at rest the members rest, too.</summary>
    private bool NeedToUpdatePositions => playerModel.movement.TargetSpeed != 0 || EscortToPos.Count < owners.Count;

    public void Construct(PlayerModel playerModel, NpcSystemModel npcSystemModel)
    {
        this.playerModel = playerModel;
        this.npcSystemModel = npcSystemModel;
    }

    /// <summary>Where a follower should be now: on the way from its last cell to its present one.</summary>
    public Vector3 GetFollowPosition(IMovementModel follower)
    {
        if (!owners.TryGetValue(follower, out var owner)) { return follower.Position; }
        // There was no cell left for it.
        if (!owner.IsPlaced) { return playerModel.movement.Position; }
        float part = Math.Clamp(distributionTimer.TimePassedNormalized, 0, 1);
        return Vector3.Lerp(CellToWorldPosition(owner.PrevPosition), CellToWorldPosition(owner.Position), part);
    }

    /// <summary>Any of the free cells with the most room around them.</summary>
    public CellPosition GetMostFreeCell()
    {
        tempCellPositions.Clear();
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                OfferIfFree(new CellPosition(row, column));
            }
        }
        return tempCellPositions.Items.Random();
    }

    protected override void OnStart()
    {
        BuildMap();
        FamilyModel.FamilyMemberSpawned += OnFamilyMemberSpawned;
        FamilyModel.FamilyMemberDespawned += OnFamilyMemberDespawned;
        PlayerMovement.teleportEvent += OnPlayerTeleported;
        foreach (var member in FamilyModel.spawnedMembers)
        {
            Add(FamilyModel.familyMemberToNpcModel[member].movement);
        }
    }

    protected override void OnUpdate()
    {
        if (owners.Count == 0 || !NeedToUpdatePositions) { return; }
        distributionTimer.Tick(Time.Delta);
        if (distributionTimer.Expired)
        {
            distributionTimer.Restart();
            Distribute();
        }
        foreach (var (follower, _) in owners)
        {
            EscortToPos[follower] = GetFollowPosition(follower);
        }
    }

    protected override void OnDestroy()
    {
        FamilyModel.FamilyMemberSpawned -= OnFamilyMemberSpawned;
        FamilyModel.FamilyMemberDespawned -= OnFamilyMemberDespawned;
        PlayerMovement.teleportEvent -= OnPlayerTeleported;
        EscortToPos.Clear();
    }

    private void BuildMap()
    {
        Map = new Cell[Rows, Columns];
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                Map[row, column] = new Cell { IsExcluded = ExcludedCells.Contains(new CellPosition(row, column)) };
            }
        }
    }

    private void OnFamilyMemberSpawned(object? sender, FamilyModel.FamilyMemberSpawnedArgs args) =>
        Add(FamilyModel.familyMemberToNpcModel[args.familyMember].movement);

    private void OnFamilyMemberDespawned(object? sender, FamilyModel.FamilyMemberDespawnedArgs args) =>
        Remove(FamilyModel.familyMemberToNpcModel[args.familyMember].movement);

    /// <summary>Nobody stays behind, even if the player does not move on.</summary>
    private void OnPlayerTeleported() => EscortToPos.Clear();

    private void Add(IMovementModel follower)
    {
        if (owners.ContainsKey(follower)) { return; }
        var owner = new Owner(ownerIdPool.TryDequeue(out int id) ? id : freeOwnerId++);
        owners.Add(follower, owner);
        if (FindNearestFreeCell(follower.Position) is { } cell) { Place(owner, cell); }
    }

    private void Remove(IMovementModel follower)
    {
        if (!owners.Remove(follower, out var owner)) { return; }
        ownerIdPool.Enqueue(owner.Id);
        if (owner.IsPlaced) { Clear(owner); }
        EscortToPos.Remove(follower);
    }

    private CellPosition? FindNearestFreeCell(Vector3 position)
    {
        CellPosition? nearest = null;
        float least = float.MaxValue;
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++)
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
        MapUpdated?.Invoke(this, EventArgs.Empty);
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
        cell.Row >= 0 && cell.Row < Rows && cell.Column >= 0 && cell.Column < Columns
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
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                int distance = Math.Max(Math.Abs(row - center.Row), Math.Abs(column - center.Column));
                float weight = ownerWeight - Math.Min(distance * weightDecreasePerCell, ownerWeight);
                Map[row, column].Weight = Math.Max(Map[row, column].Weight + (sign * weight), 0);
            }
        }
    }

    private Vector3 CellToWorldPosition(CellPosition cell)
    {
        var offset = new Vector3(cell.Column - ((Columns - 1) / 2), 0, cell.Row - ((Rows - 1) / 2)) * CellSize;
        float yaw = Angles.ToEuler(playerModel.movement.Rotation).Y;
        return playerModel.movement.Position + Vector3.Transform(offset, Angles.FromEuler(0, yaw));
    }

    public readonly record struct CellPosition(int Row, int Column)
    {
        public static CellPosition operator +(CellPosition one, CellPosition other) => new(one.Row + other.Row, one.Column + other.Column);
    }

    public sealed class Cell
    {
        /// <summary>-1 while the cell is free.</summary>
        public int OwnerId { get; internal set; } = emptyOwnerId;

        public float Weight { get; internal set; }

        public bool IsExcluded { get; internal init; }

        public bool IsOwned => OwnerId != emptyOwnerId;
    }

    /// <summary>A member of the family, as far as the grid is concerned.</summary>
    private sealed class Owner(int id)
    {
        public int Id => id;

        public CellPosition Position { get; set; } = emptyCellPosition;

        /// <summary>Where it glides from.</summary>
        public CellPosition PrevPosition { get; set; } = emptyCellPosition;

        public bool IsPlaced => Position != emptyCellPosition;
    }
}
