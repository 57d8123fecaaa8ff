/// <summary>Thanks the player, and waits a moment.</summary>
public sealed class ExpressGratitudeState : SquadState_Legacy
{
    /// <summary>
    /// Runs only while no gratitude is being transferred, so the full wait follows the arrival of
    /// the gift.
    /// </summary>
    private readonly Timer endWaitTimer = new(AllyManager.Required.gratitudeEndWait, Timer.StartState.Full);

    /// <summary>
    /// SquadChoice polls this for an ally and lets the squad disappear once it is true.
    /// </summary>
    public override bool IsOver => endWaitTimer.Expired;

    public override void Update(float deltaTime, float time)
    {
        foreach (var member in Squad.AliveMembers)
        {
            member.StateController.LookAt(FollowedPlayer.Position, deltaTime);
        }
        // It sees to it that its thanks arrive.
        if (!Squad.IsTransferingGratitude) { endWaitTimer.Tick(deltaTime); }
    }

    public override Id GetId() => Id.ExpressGratitudeState;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs)
    {
        foreach (var member in Squad.AliveMembers)
        {
            member.NavMeshAgent_Legacy.IsStopped = true;
        }
        // Set at entry, so the mark holds even if the state is left before the wait is over.
        Squad.SquadSpawnData.needDestroy = true;
    }

    protected override void OnExit() { }
}
