/// <summary>
/// The brain of a member of the family: it decides what the member does, lets it do one errand after another, and looks
/// after its way of walking.
/// </summary>
public sealed class FamilyMemberStateController : Component
{
    private readonly Timer speedMeasureTimer = new(0.5f, Timer.StartState.Expired);
    private readonly Queue<(float Time, float Speed)> playerSpeedMeasurements = [];
    private readonly List<EatCommand> commands = [];

    /// <summary>Runs while it is glad of something that the player has not seen yet.</summary>
    private readonly Timer joyTimer = new(300, Timer.StartState.Expired);

    private EatCommand? curCommand;

    /// <summary>Seconds without a break.</summary>
    private float timeInWalkSpace;

    public delegate void ChangeStateHandler(FamilyMemberState.Id prevState, FamilyMemberState.Id nextState);

    public static event Action<FamilyMemberStateController>? commandExecutedEvent;

    public event ChangeStateHandler? changeStateEvent;

    /// <summary>It stands before the player and is glad.</summary>
    public event EventHandler? Greeted;

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    /// <summary>None before the first.</summary>
    public FamilyMemberState? CurState { get; private set; }

    public FamilyMemberState.Id CurStateId => CurState?.GetId() ?? FamilyMemberState.Id.None;

    public float CurSpeed { get; private set; }

    /// <summary>How far from the player it may stroll: the slower the player, the farther.</summary>
    public float CurWalkSpace { get; private set; }

    /// <summary>In a jump over a gap.</summary>
    public float CurVerticalSpeed => Jumper.VerticalSpeed;

    public bool IsJumping => Jumper.IsJumping;

    public bool IsTraversingNavLink => Jumper.IsTraversing;

    public float NavAgentScaledHeight => Agent.Height * Transform.Scale.Y;

    public int MoveNavAreaMask => NPCManager_Legacy.Required.AnyNavArea;

    public bool IsAsleep => CurState is FamilyMemberSleepState { IsAsleep: true };

    /// <summary>It has yet to show the player how glad it is.</summary>
    public bool IsGlad => !joyTimer.Expired;

    public bool IsNotBusy => CurStateId is FamilyMemberState.Id.Follow or FamilyMemberState.Id.Walk;

    public float AngularAcceleration => CurStateId switch
    {
        FamilyMemberState.Id.Follow => Manager.FollowAngularAcceleration,
        FamilyMemberState.Id.Combat => NPCManager_Legacy.Required.Acceleration.GetValue(PlayerManager_Legacy.Required.level),
        _ => Manager.CommonAngularAcceleration,
    };

    private static FamilyManager_Legacy Manager => FamilyManager_Legacy.Required;

    private static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    private static bool IsPlayerDigging => Player.Digger is { IsDigging: true };

    private NavAgent Agent => FamilyMember.NavMeshAgent;

    private GapJumper Jumper => field ??= new GapJumper(Agent);

    /// <summary>Nobody gets round a player who runs, nor disturbs one who is busy. It sees one after the other.</summary>
    private bool CanGreet =>
        IsGlad && MathF.Abs(FollowedPlayer.ForwardSpeed) < 1 && !Player.DamageDealer.IsInCombat && !IsPlayerDigging && !Player.WaterFinder.IsSwimming
        && (FamilySpawner_Legacy.Required.Greeter is not { } greeter || greeter == FamilyMember);

    private bool NeedToBeInCombat
    {
        get
        {
            bool isInjured = FamilyMember.DamageTaker.IsInjured;
            if (!Player.DamageDealer.IsInCombat) { return isInjured && !Player.DamageTaker.IsAlive; }
            return isInjured || !FamilyMember.Scheme.canAttack || (TargetDistributor_Legacy.Instance?.HasTarget(FamilyMember.DamageDealer) ?? false);
        }
    }

    /// <summary>Lets it come to the player as soon as both have time.</summary>
    public void BeGlad() => joyTimer.Restart();

    public void NotifyGreeted()
    {
        joyTimer.SetToZero();
        Greeted?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>Sets all parts of the member up.</summary>
    public void Spawn()
    {
        foreach (var part in SceneObject.FindAllInChildren<IInitializable>(inactive: true))
        {
            part.Initialize();
        }
    }

    /// <param name="food">Is reserved at once, and eaten when its turn comes.</param>
    /// <param name="endCallback">Hears whether it was eaten.</param>
    public void Eat(IFood food, Action<bool, IFood>? endCallback)
    {
        FamilyMember.Holder.Hold(food);
        commands.Add(new EatCommand(food, endCallback));
        TryExecuteNextCommand();
    }

    public bool HasEatInQueue() => CurStateId == FamilyMemberState.Id.Eat || commands.Count > 0;

    public bool HasFoodInEatQueue(ItemTypeId foodId)
    {
        foreach (var command in commands)
        {
            if (command.Food.Id == foodId) { return true; }
        }
        return curCommand?.Food.Id == foodId;
    }

    public IEnumerable<IFood> GetEatQueue()
    {
        if (curCommand is not null) { yield return curCommand.Food; }
        foreach (var command in commands)
        {
            yield return command.Food;
        }
    }

    public float GetQueuedFoodTotalHealth()
    {
        float health = curCommand?.Food.Health ?? 0;
        foreach (var command in commands)
        {
            health += command.Food.Health;
        }
        return health * FoodManager_Legacy.Required.NPCSatietyMult;
    }

    /// <summary>There is a fight. All that was to be eaten counts as eaten.</summary>
    public void FinishEatingInstantly()
    {
        (CurState as FamilyMemberEatState)?.CompleteEatingInstantly();
        var rest = commands.ToArray();
        commands.Clear();
        foreach (var command in rest)
        {
            FamilyMember.Holder.Unhold(command.Food);
            command.Food.CountAsEaten();
            command.EndCallback?.Invoke(true, command.Food);
        }
    }

    public void Drink(Vector3 drinkPosition, FamilyMemberDrinkState.DrinkEndHandler? drinkEndCallback) =>
        ChangeState(new FamilyMemberDrinkState(drinkPosition, drinkEndCallback));

    public void Sleep(Vector3 positionToSleep) => ChangeState(new FamilyMemberSleepState(positionToSleep));

    public void ExitSleep() => (CurState as FamilyMemberSleepState)?.ExitSleep();

    public void TeleportToPlayer()
    {
        ClearCommands();
        ChangeState(new FamilyMemberTeleportState(isTeleportToFollowPosition: true));
    }

    /// <summary>It leaves the world, and its food to others.</summary>
    public void Unspawn()
    {
        commands.Clear();
        curCommand = null;
        CurState?.Exit();
        CurState = null;
        FamilyMember.Holder.UnholdAll();
    }

    public void StopTraverseNavLink() => Jumper.Stop();

    /// <summary>Near enough to the player to stroll, or on the way to such a place.</summary>
    public bool IsInWalkSpace()
    {
        bool isUnderWay = CurStateId == FamilyMemberState.Id.Walk && !NavMeshAgentUtils.HasReachedDestination(Agent);
        return ((isUnderWay ? Agent.Destination : Transform.Position) - Player.Transform.Position).IsShorter(CurWalkSpace);
    }

    public bool HasCommands() => curCommand is not null;

    public bool CanSleep() => curCommand is null;

    protected override void OnStart()
    {
        Agent.CrossesLinks = false;
        TeleportToPlayer();
        FamilyMember.DamageTaker.Injured += OnInjured;
        Player.DamageTaker.respawnEvent += TeleportToPlayer;
    }

    protected override void OnUpdate()
    {
        float deltaTime = Time.Delta;
        if (deltaTime == 0) { return; }
        joyTimer.Tick(deltaTime);
        UpdateState(deltaTime);
        CurSpeed = Agent.Velocity.Length();
        Agent.Acceleration = AngularAcceleration;
        NavMeshAgentUtils.SlowDown(Agent, Manager.stopDeceleration, deltaTime);
        Jumper.Update(deltaTime, MoveNavAreaMask, NPCManager_Legacy.Required.jumpExtraHeight);
        UpdateWalkSpace(deltaTime);
        if (curCommand is not null && IsCommandEnded) { CompleteCommand(); }
        else if (IsNotBusy) { TryExecuteNextCommand(); }
    }

    protected override void OnDestroy()
    {
        FamilyMember.DamageTaker.Injured -= OnInjured;
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { Player.DamageTaker.respawnEvent -= TeleportToPlayer; }
    }

    private void ChangeState(FamilyMemberState nextState)
    {
        var prevId = CurStateId;
        CurState?.Exit();
        CurState = nextState;
        nextState.Enter(FamilyMember);
        changeStateEvent?.Invoke(prevId, nextState.GetId());
    }

    private void UpdateState(float deltaTime)
    {
        if (Player.DamageDealer.IsInCombat && HasEatInQueue()) { FinishEatingInstantly(); }
        if (FamilyMember.StunController.IsStunned)
        {
            if (Agent.HasPath) { Agent.ResetPath(); }
            return;
        }
        if (ChooseState() is { } nextState) { ChangeState(nextState); }
        CurState?.Update(deltaTime);
    }

    /// <summary>The first rule that holds counts; without one the member goes on.</summary>
    private FamilyMemberState? ChooseState()
    {
        switch (CurState)
        {
            case FamilyMemberFollowState when NeedToBeInCombat && Squad_Legacy.IsAnyEnemySquadInCombat:
                return new FamilyMemberCombatState();

            case FamilyMemberInjuredState or FamilyMemberCombatState when !NeedToBeInCombat:
                FamilyMember.DamageDealer.CancelDelayedHit();
                return new FamilyMemberFollowState();

            // A cub would miss the lesson while it runs up to greet.
            case FamilyMemberFollowState or FamilyMemberWalkState or FamilyMemberGreetState when IsPlayerDigging && !FamilyMember.Scheme.IsAdult:
                return new FamilyMemberLearnDigState();

            case FamilyMemberFollowState or FamilyMemberWalkState when CanGreet:
                return new FamilyMemberGreetState();

            // Nobody strolls off in a fight, only to turn back at once.
            case FamilyMemberFollowState when timeInWalkSpace > Manager.followPauseTime && !FamilyMember.DamageDealer.IsInCombat && !Squad_Legacy.IsPlayerBeingWatched:
                return new FamilyMemberWalkState();

            case FamilyMemberGreetState { IsOver: true }:
            case FamilyMemberGreetState when Player.DamageDealer.IsInCombat:
            // The player has gone on: there will be another moment.
            case FamilyMemberGreetState { HasBegun: false } when !CanGreet:
            case FamilyMemberLearnDigState when !IsPlayerDigging:
            case FamilyMemberDrinkState { IsDrinkEnded: true }:
            case FamilyMemberSleepState { TimeToExitState: true }:
            case FamilyMemberTeleportState { TeleportEnded: true }:
            case FamilyMemberWalkState { ReadyToExit: true }:
            case FamilyMemberInjuredState when !FamilyMember.DamageTaker.IsInjured:
                return new FamilyMemberFollowState();

            default:
                return null;
        }
    }

    private void UpdateWalkSpace(float deltaTime)
    {
        speedMeasureTimer.Tick(deltaTime);
        if (speedMeasureTimer.Expired)
        {
            speedMeasureTimer.Restart();
            playerSpeedMeasurements.Enqueue((Time.Now, FollowedPlayer.ForwardSpeed));
            while (playerSpeedMeasurements.Peek().Time < Time.Now - Manager.followTimer) { playerSpeedMeasurements.Dequeue(); }
            float sum = 0;
            foreach (var (_, speed) in playerSpeedMeasurements)
            {
                sum += speed;
            }
            float average = MathF.Abs(sum / playerSpeedMeasurements.Count);
            float maximum = FamilyMember.Scheme.IsAdult ? Manager.walkSpaceMaximum : Manager.childWalkSpaceMaximum;
            CurWalkSpace = average == 0 ? maximum : Math.Min(Manager.followAverageSpeed / average * Manager.walkSpaceMaximum, maximum);
        }
        timeInWalkSpace = IsInWalkSpace() ? timeInWalkSpace + deltaTime : 0;
    }

    // Errands.

    /// <summary>Done, or pushed aside by something more important.</summary>
    private bool IsCommandEnded => CurState is not FamilyMemberEatState { IsEatEnded: false };

    private bool TryExecuteNextCommand()
    {
        if (curCommand is not null || commands.Count == 0) { return false; }
        curCommand = commands[0];
        commands.RemoveAt(0);
        ChangeState(new FamilyMemberEatState(curCommand.Food, curCommand.EndCallback));
        return true;
    }

    private void CompleteCommand()
    {
        curCommand = null;
        commandExecutedEvent?.Invoke(this);
        // What has pushed the errand aside goes on.
        if (CurState is FamilyMemberEatState && !TryExecuteNextCommand()) { ChangeState(new FamilyMemberFollowState()); }
    }

    /// <summary>Leaves all food to others.</summary>
    private void ClearCommands()
    {
        commands.Clear();
        if (curCommand is not null) { CompleteCommand(); }
        FamilyMember.Holder.UnholdAll();
    }

    private void OnInjured(DamageTaker_Legacy taker)
    {
        FamilyMember.DamageDealer.CancelDelayedHit();
        ChangeState(new FamilyMemberInjuredState());
    }

    /// <param name="Food">Is reserved.</param>
    /// <param name="EndCallback">Hears whether it was eaten.</param>
    private sealed record EatCommand(IFood Food, Action<bool, IFood>? EndCallback);
}
