/// <summary>Gives everybody who goes with the older generation's player a place of its own.</summary>
public sealed class FollowPositionDistributor_Legacy : Singleton<FollowPositionDistributor_Legacy>
{
    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
