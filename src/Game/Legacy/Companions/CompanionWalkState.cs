/// <summary>Strolls around a player who stays in one place.</summary>
public sealed class CompanionWalkState : CompanionState
{
    /// <summary>
    /// Drawn once for each state object and not refilled in OnBegin.
    /// </summary>
    private readonly Timer startTimer = new(Dice.Float(0, 3), Timer.StartState.Full);
    private PlayerStroller stroller = null!;

    /// <summary>How long it stays where it has gone.</summary>
    public Timer IdleTimer { get; } = new(0, Timer.StartState.Expired);

    public override Id GetId() => Id.WalkAroundPlayer;

    protected override void OnBegin(DefaultStateEnterArgs enterArgs)
    {
        stroller = new PlayerStroller(Agent, Companion.NavAgentScaledRadius, static () => FollowedPlayer.WalkSpace);
        // With radii of 0.5 for the companion and 0.4 for the player, LeastDistance is 1 and the
        // agent stops 1.5 m before its destination.
        Agent.StoppingDistance = 1.5f * stroller.LeastDistance;
        Agent.AreaMask = Squad.MoveNavAreaMask;
        // A static event: without the removal in OnExit it would go on calling a state that has
        // been left.
        PlayerDigger.Digging += OnDigging;
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (!startTimer.Expired)
        {
            startTimer.Tick(deltaTime);
            if (!startTimer.Expired) { return; }
            stroller.GoOn();
        }

        if (NavMeshAgentUtils.HasReachedDestination(Agent)) { Rest(deltaTime); }
        else { stroller.FreeIfStuck(deltaTime); }

        // Asked again because Rest may just have sent the companion on its way.
        if (NavMeshAgentUtils.HasReachedDestination(Agent) || Companion.AnimatorController.IsInExtraIdle) { Agent.Speed = 0; }
        else
        {
            var family = FamilyManager_Legacy.Required;
            NavMeshAgentUtils.UpdateSpeedCustom(Agent, Companion.SpeedMinimum, family.Acceleration, family.Deceleration, deltaTime);
        }
    }

    protected override void OnExit()
    {
        PlayerDigger.Digging -= OnDigging;
        Agent.StoppingDistance = 0;
    }

    private void OnDigging()
    {
        // An expired timer lets a resting companion set off at its next update, and GoOn then
        // picks a place beside the digger.
        if (RoomToDig.IsTakenBy(Companion.Position)) { IdleTimer.SetToZero(); }
    }

    private void Rest(float deltaTime)
    {
        // The stopped agent marks a rest that has already begun, so the idle time is drawn once
        // for each. GoOn clears the mark.
        if (!Agent.IsStopped)
        {
            StopWithoutPath();
            IdleTimer.Restart(Dice.Float(NPCManager_Legacy.Required.IdleTimeMin, NPCManager_Legacy.Required.IdleTimeMax));
        }
        IdleTimer.Tick(deltaTime);
        if (IdleTimer.Expired) { stroller.GoOn(); }
    }
}
