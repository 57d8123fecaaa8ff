/// <summary>Gives everybody who goes with the player a fixed place around it.</summary>
public sealed class PlayerFollowerPositionDistributor : Component, IInitializable
{
    private readonly List<Transform> followers = [];
    private PlacesAroundPlayer? places;

    /// <summary>Places behind the player, the best first.</summary>
    public List<Transform> FollowerAnchors { get; init; } = [];

    public void Initialize()
    {
        places = new PlacesAroundPlayer(FollowerAnchors);
        DistributeFollowPositions();
    }

    /// <summary>Where the follower should be; with the player if it has no place of its own.</summary>
    public Vector3 GetFollowPosition(Transform follower) => places!.GetPosition(follower);

    public void DistributeFollowPositions()
    {
        followers.Clear();
        if (FamilySpawner_Legacy.Instance is { } family)
        {
            foreach (var member in family.SpawnedFamily)
            {
                followers.Add(member.Transform);
            }
        }
        if (AllySpawner.Instance is { } allies)
        {
            foreach (var squad in allies.CompanionSquadTimers.Keys)
            {
                foreach (var companion in squad.AliveMembers)
                {
                    followers.Add(companion.Transform);
                }
            }
        }
        places!.Distribute(followers, followers.Count);
    }

    protected override void OnUpdate()
    {
        if (places is not null) { DistributeFollowPositions(); }
    }
}
