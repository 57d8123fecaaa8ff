/// <summary>Gives everybody who goes with the older generation's player a place of its own.</summary>
public sealed class FollowPositionDistributor_Legacy : Singleton<FollowPositionDistributor_Legacy>
{
    /// <summary>Where somebody should be just now. Whoever has no place stays where it is.</summary>
    public Vector3 GetFollowPosition(NavAgent follower) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
