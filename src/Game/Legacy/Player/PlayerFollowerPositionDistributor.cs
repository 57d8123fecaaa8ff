/// <summary>Gives everybody who goes with the player a fixed place around it.</summary>
public sealed class PlayerFollowerPositionDistributor : Component, IInitializable
{
    public void Initialize() => throw new NotImplementedException();

    /// <summary>Where the follower should be; with the player if it has no place of its own.</summary>
    public Vector3 GetFollowPosition(Transform follower) => throw new NotImplementedException();

    public void DistributeFollowPositions() => throw new NotImplementedException();
}
