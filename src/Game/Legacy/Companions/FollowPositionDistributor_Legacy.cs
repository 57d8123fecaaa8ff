/// <summary>Gives everybody who goes with the older generation's player a place of its own: the family, and companions.</summary>
public sealed class FollowPositionDistributor_Legacy : Singleton<FollowPositionDistributor_Legacy>
{
    private FollowGrid<NavAgent> grid = null!;

    /// <summary>Along the player's way.</summary>
    public int Rows { get; init; } = 3;

    /// <summary>Across it.</summary>
    public int Columns { get; init; } = 7;

    /// <summary>In metres.</summary>
    public float CellSize { get; init; } = 0.8f;

    public List<CellPosition> ExcludedCells { get; init; } = [];

    /// <summary>Seconds from one change of places to the next.</summary>
    public float DistributionInterval { get; init; } = 2;

    /// <summary>Whoever digs needs more room.</summary>
    private static float Room => PlayerSpawner_Legacy.Player is { Digger.IsDigging: true } ? 1.3f : 1;

    /// <summary>Around a player at rest all keep their places.</summary>
    private static bool NeedToUpdatePositions => PlayerSpawner_Legacy.IsPlayerSpawned && PlayerManager_Legacy.Required.speedForwardCurrent != 0;

    /// <summary>Where somebody should be just now. Whoever has no place stays where it is.</summary>
    public Vector3 GetFollowPosition(NavAgent follower) => grid.FindPosition(follower) ?? follower.Transform.Position;

    protected override void OnSingletonInitialize()
    {
        grid = new FollowGrid<NavAgent>(Rows, Columns, ExcludedCells, () => CellSize * Room, static () =>
            PlayerSpawner_Legacy.IsPlayerSpawned ? (FollowedPlayer.Position, FollowedPlayer.Rotation) : (Vector3.Zero, Quaternion.Identity));
        grid.DistributionTimer.Interval = DistributionInterval;
        if (FamilySpawner_Legacy.Instance is { } family)
        {
            foreach (var member in family.SaveDataToFamilyMember.Values) { Add(member); }
        }
        FamilySpawner_Legacy.spawnEvent += Add;
        FamilySpawner_Legacy.unspawnEvent += Remove;
        AllySpawner.CompanionJoined += OnCompanionJoined;
        AllySpawner.CompanionLeft += OnCompanionLeft;
    }

    protected override void OnSingletonDestroy()
    {
        FamilySpawner_Legacy.spawnEvent -= Add;
        FamilySpawner_Legacy.unspawnEvent -= Remove;
        AllySpawner.CompanionJoined -= OnCompanionJoined;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
    }

    protected override void OnUpdate()
    {
        if (grid.Followers.Count > 0 && NeedToUpdatePositions) { grid.Update(Time.Delta); }
    }

    private void Add(FamilyMember member) => grid.Add(member.SceneObject.Get<NavAgent>(), member.Position);

    private void Remove(FamilyMember member) => grid.Remove(member.SceneObject.Get<NavAgent>());

    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args)
    {
        foreach (var companion in args.squad.AliveMembers)
        {
            grid.Add(companion.NavMeshAgent_Legacy, companion.Position, isNear: false);
        }
    }

    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args)
    {
        foreach (var companion in args.squad.SquadMembers)
        {
            grid.Remove(companion.NavMeshAgent_Legacy);
        }
    }
}
