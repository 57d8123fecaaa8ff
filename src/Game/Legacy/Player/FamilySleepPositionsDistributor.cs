/// <summary>Gives every member of the family a place to sleep around the player.</summary>
public sealed class FamilySleepPositionsDistributor : Component, IInitializable
{
    public void Initialize() => throw new NotImplementedException();

    public Dictionary<FamilyMember, Vector3> DistributeSleepPositions() => throw new NotImplementedException();

    /// <summary>With the player, if the member has no place of its own.</summary>
    public Vector3 GetSleepPosition(FamilyMember familyMember) => throw new NotImplementedException();
}
