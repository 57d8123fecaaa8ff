/// <summary>Goes with the player.</summary>
public sealed class FamilyMemberFollowState : FamilyMemberState
{
    /// <summary>
    /// Made anew in OnEnter, so Update must not run before Enter.
    /// </summary>
    private PlayerFollower follower = null!;

    public override Id GetId() => Id.Follow;

    public override void Update(float deltaTime) => follower.Update(
        deltaTime,
        FamilyMember.StateController.MoveNavAreaMask,
        PlayerManager_Legacy.Required.SpeedMedium,
        FamilyMember.NavAgentScaledRadius,
        FamilyMember.IsSetPathAndWarpAllowed);

    protected override void OnEnter()
    {
        follower = new PlayerFollower(Agent);
        Agent.AutoBraking = false;
        Agent.AreaMask = FamilyMember.StateController.MoveNavAreaMask;
    }

    protected override void OnExit()
    {
        // The agent outlives this state, so braking and stopping distance are set back here for
        // whichever state comes next; the area mask stays as it was set.
        Agent.AutoBraking = true;
        Agent.StoppingDistance = 0;
    }
}
