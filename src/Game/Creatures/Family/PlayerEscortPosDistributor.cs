using Tovik;

/// <summary>Tells each member of the family where it should be around the player.</summary>
public sealed class PlayerEscortPosDistributor : Component
{
    private PlayerModel playerModel = null!;
    private NpcSystemModel npcSystemModel = null!;

    /// <summary>Somebody has changed cells.</summary>
    public event EventHandler? MapUpdated
    {
        add => Grid.Changed += value;
        remove => Grid.Changed -= value;
    }

    /// <summary>Along the player's way; the first row is behind the player.</summary>
    public int Rows { get; init; } = 3;

    /// <summary>Across it, from left to right.</summary>
    public int Columns { get; init; } = 7;

    /// <summary>Where nobody may swim.</summary>
    public List<CellPosition> ExcludedCells { get; init; } = [];

    /// <summary>By row and column.</summary>
    public FollowGrid<IMovementModel>.Cell[,] Map => Grid.Map;

    /// <summary>In metres.</summary>
    public float CellSize => playerModel.navigation.NavObstacleRadius * 2;

    public FamilyModel FamilyModel => playerModel.family;

    /// <summary>Where each member should be now.</summary>
    public Dictionary<IMovementModel, Vector3> EscortToPos => npcSystemModel.PlayerEscortToEscortPos;

    private FollowGrid<IMovementModel> Grid => field ??= new FollowGrid<IMovementModel>(
        Rows, Columns, ExcludedCells, () => CellSize, () => (playerModel.movement.Position, playerModel.movement.Rotation));

    /// <summary>Around a player at rest the members rest, too.</summary>
    private bool NeedToUpdatePositions => playerModel.movement.TargetSpeed != 0 || EscortToPos.Count < Grid.Followers.Count;

    public void Construct(PlayerModel playerModel, NpcSystemModel npcSystemModel)
    {
        this.playerModel = playerModel;
        this.npcSystemModel = npcSystemModel;
    }

    /// <summary>Where a follower should be now. For some there may be no cell left.</summary>
    public Vector3 GetFollowPosition(IMovementModel follower) =>
        Grid.FindPosition(follower) ?? (Grid.Followers.Contains(follower) ? playerModel.movement.Position : follower.Position);

    protected override void OnStart()
    {
        FamilyModel.FamilyMemberSpawned += OnFamilyMemberSpawned;
        FamilyModel.FamilyMemberDespawned += OnFamilyMemberDespawned;
        PlayerMovement.teleportEvent += OnPlayerTeleported;
        foreach (var member in FamilyModel.spawnedMembers)
        {
            Add(member);
        }
    }

    protected override void OnUpdate()
    {
        if (Grid.Followers.Count == 0 || !NeedToUpdatePositions) { return; }
        Grid.Update(Time.Delta);
        foreach (var follower in Grid.Followers)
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

    private void Add(FamilyMemberModel member)
    {
        var movement = FamilyModel.familyMemberToNpcModel[member].movement;
        Grid.Add(movement, movement.Position);
    }

    private void OnFamilyMemberSpawned(object? sender, FamilyModel.FamilyMemberSpawnedArgs args) => Add(args.familyMember);

    private void OnFamilyMemberDespawned(object? sender, FamilyModel.FamilyMemberDespawnedArgs args)
    {
        var movement = FamilyModel.familyMemberToNpcModel[args.familyMember].movement;
        Grid.Remove(movement);
        EscortToPos.Remove(movement);
    }

    /// <summary>Nobody stays behind, even if the player does not move on.</summary>
    private void OnPlayerTeleported() => EscortToPos.Clear();
}
