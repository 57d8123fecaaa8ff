/// <summary>Goes with the player.</summary>
public sealed class CompanionFollowState_Legacy : CompanionState
{
    private PlayerFollower follower = null!;
    private float startAcceleration;

    public override Id GetId() => Id.FollowPlayer;

    protected override void OnBegin(DefaultStateEnterArgs enterArgs)
    {
        // A new follower at each entry looks for its way in the first update in which it is free
        // to.
        follower = new PlayerFollower(Agent);
        startAcceleration = Agent.Acceleration;
        Agent.AreaMask = Squad.MoveNavAreaMask;
        Agent.Acceleration = FamilyManager_Legacy.Required.FollowAngularAcceleration;
    }

    /// <summary>
    /// The speed given here is only a lower bound: with 10 here and a player running at 9, the
    /// follower uses 11.
    /// </summary>
    protected override void OnUpdate(float deltaTime) => follower.Update(
        deltaTime, Squad.MoveNavAreaMask, PlayerManager_Legacy.Required.speedMaximum, Companion.NavAgentScaledRadius, Companion.IsSetPathAndWarpAllowed);

    protected override void OnExit() => Agent.Acceleration = startAcceleration;
}
