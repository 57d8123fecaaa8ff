/// <summary>Gives every member of the family a place to sleep around the player.</summary>
public sealed class FamilySleepPositionsDistributor : Component, IInitializable
{
    private readonly List<Transform> sleepers = [];
    private PlacesAroundPlayer places = null!;

    /// <summary>The first is close to the player: a family of two lies there.</summary>
    public List<Transform> SleepAnchors { get; init; } = [];

    public void Initialize() => places = new PlacesAroundPlayer(SleepAnchors);

    public Dictionary<FamilyMember, Vector3> DistributeSleepPositions()
    {
        var family = FamilySpawner_Legacy.Required.SpawnedFamily;
        sleepers.Clear();
        foreach (var member in family)
        {
            sleepers.Add(member.Transform);
        }
        int count = SleepAnchors.Count * 2;
        places.Distribute(sleepers, sleepers.Count * count >= 3 ? count : 2);
        var positions = new Dictionary<FamilyMember, Vector3>();
        foreach (var member in family)
        {
            positions.Add(member, GetSleepPosition(member));
        }
        return positions;
    }

    /// <summary>With the player, if the member has no place of its own.</summary>
    public Vector3 GetSleepPosition(FamilyMember familyMember) => places.GetPosition(familyMember.Transform);
}
