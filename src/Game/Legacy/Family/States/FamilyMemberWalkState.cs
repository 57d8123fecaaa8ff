/// <summary>Strolls around a player who stays in one place, and finds something to do there.</summary>
public sealed class FamilyMemberWalkState : FamilyMemberState
{
    /// <summary>Degrees a second.</summary>
    private const float turnSpeed = 140;

    private readonly Timer idleTimer = new(0, Timer.StartState.Expired);
    private readonly Timer startTimer = new(Dice.Float(0, 3), Timer.StartState.Full);
    private PlayerStroller stroller = null!;
    private NPCAnimator_Legacy.IdleAnimation? prevIdle;

    /// <summary>What it is about to do, as soon as it has turned to where it looks.</summary>
    private int? nextIdle;

    private Vector3 sight;

    /// <summary>There is something else to do, and the last game is over.</summary>
    public bool ReadyToExit => NeedToExit && !Animator.IsInExtraIdle;

    private bool NeedToExit =>
        !FamilyMember.StateController.IsInWalkSpace() || FamilyMember.DamageDealer.IsInCombat || Squad_Legacy.IsPlayerBeingWatched;

    private List<NPCAnimator_Legacy.IdleAnimation> IdleAnimations =>
        FamilyMember.Scheme.IsAdult ? Manager.AdultIdleAnimations : Manager.ChildIdleAnimations;

    public override Id GetId() => Id.Walk;

    public override void Update(float deltaTime)
    {
        if (!startTimer.Expired)
        {
            startTimer.Tick(deltaTime);
            if (!startTimer.Expired) { return; }
            GoOn();
        }
        if (NavMeshAgentUtils.HasReachedDestination(Agent))
        {
            if (!Agent.IsStopped) { StartIdle(); }
            if (nextIdle is { } idle && IsAtRest && NavMeshAgentUtils.LookAt(Agent, sight, turnSpeed * deltaTime))
            {
                Animator.SetIdleAnimation(idle);
                nextIdle = null;
            }
            idleTimer.Tick(deltaTime);
            if (idleTimer.Expired) { GoOn(); }
        }
        else { stroller.FreeIfStuck(deltaTime); }
        if (NeedToExit) { StopIdle(); }

        if (NavMeshAgentUtils.HasReachedDestination(Agent)) { Agent.Speed = 0; }
        else { UpdateSpeed(Manager.WalkSpeed, deltaTime); }
    }

    protected override void OnEnter()
    {
        stroller = new PlayerStroller(Agent, FamilyMember.NavAgentScaledRadius, () => FamilyMember.StateController.CurWalkSpace);
        Agent.StoppingDistance = stroller.LeastDistance;
        Agent.AreaMask = FamilyMember.StateController.MoveNavAreaMask;
        PlayerDigger.Digging += OnDigging;
    }

    protected override void OnExit()
    {
        PlayerDigger.Digging -= OnDigging;
        Animator.SetIdleAnimation(0);
        Agent.StoppingDistance = 0;
    }

    private void OnDigging()
    {
        if (RoomToDig.IsTakenBy(Position)) { idleTimer.SetToZero(); }
    }

    /// <summary>A game is finished first.</summary>
    private void GoOn()
    {
        StopIdle();
        if (!Animator.IsInExtraIdle) { stroller.GoOn(); }
    }

    private void StopIdle()
    {
        nextIdle = null;
        Animator.SetIdleAnimation(0);
    }

    private void StartIdle()
    {
        StopWithoutPath();
        var idles = IdleAnimations;
        if (idles.Count == 0)
        {
            idleTimer.Restart(1);
            return;
        }
        // In the water there is only one thing to do, and on land never the same twice.
        var idle = FamilyMember.WaterFinder.IsInWater ? idles[0] : idles.Random(idle => idle == prevIdle ? 0 : Math.Max(idle.priority, 0)) ?? idles[0];
        prevIdle = idle;
        idleTimer.Restart(Dice.Float(idle.minDuration, idle.maxDuration));
        nextIdle = idles.IndexOf(idle);
        // Towards the player's eyes, more or less: one would rather see faces than rumps.
        sight = FollowedPlayer.Position - (FollowedPlayer.View * 7) + new Vector3(Dice.Float(-1.5f, 1.5f), 0, Dice.Float(-1.5f, 1.5f));
    }
}
