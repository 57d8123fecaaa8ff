/// <summary>Sleeps beside the player.</summary>
/// <param name="positionToSleep">Its own place.</param>
public sealed class FamilyMemberSleepState(Vector3 positionToSleep) : FamilyMemberState
{
    private Timer timeoutTimer = null!;
    private bool needToExitSleep;

    public bool IsAsleep { get; private set; }

    /// <summary>It is up again.</summary>
    public bool TimeToExitState { get; private set; }

    public override Id GetId() => Id.Sleep;

    /// <summary>Wakes it.</summary>
    public void ExitSleep()
    {
        needToExitSleep = true;
        Animator.StopSleepAnimation();
    }

    public override void Update(float deltaTime)
    {
        if (!needToExitSleep && Animator.IsOutOfSleep && (NavMeshAgentUtils.HasReachedDestination(Agent) || timeoutTimer.Expired))
        {
            Animator.PlaySleepAnimation();
            Agent.IsStopped = true;
        }
        else if (Animator.IsInSleepCycle) { IsAsleep = true; }
        // Also for one that was woken before it had fallen asleep.
        else if (Animator.IsOutOfSleep && (IsAsleep || needToExitSleep))
        {
            IsAsleep = false;
            TimeToExitState = true;
        }
        timeoutTimer.Tick(deltaTime);
    }

    protected override void OnEnter()
    {
        timeoutTimer = new Timer(PlayerManager_Legacy.Required.sleepTimeoutTime, Timer.StartState.Full);
        Agent.Speed = PlayerManager_Legacy.Required.SpeedMedium;
        Agent.IsStopped = false;
        int ground = NPCManager_Legacy.Required.GroundNavArea;
        Agent.AreaMask = ground;
        // Without a place it lies down where it is.
        if (NavMeshUtils.SamplePositionIterative(positionToSleep, out var place, 1, 20, 3, ground)) { Agent.SetDestination(place.Position); }
        else { StopWithoutPath(); }
    }

    /// <summary>Whatever takes it from here does not find it asleep.</summary>
    protected override void OnExit() => Animator.StopSleepAnimation();
}
