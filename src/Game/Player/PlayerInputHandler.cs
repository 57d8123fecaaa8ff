/// <summary>Turns what the player does with the controls into movement and commands.</summary>
public sealed class PlayerInputHandler : PlayerCommandRunner
{
    /// <summary>Seconds for which a press to eat waits until the last bite is over.</summary>
    private const float patience = 1;

    private readonly AboutFace aboutFace = new();
    /// <summary>
    /// Starts expired, so that no meal begins before a press has asked for one.
    /// </summary>
    private readonly Timer appetite = new(patience, Timer.StartState.Expired);
    private PlayerModel playerModel = null!;
    private PlayerMovementConfig movementConfig = null!;
    private NpcRegistry npcRegistry = null!;
    private PlayerCommandFactory commandFactory = null!;
    private Player player = null!;
    private PlayerAttackCommand attackCommand = null!;
    private PlayerEatCommand eatCommand = null!;
    private AlongRock alongRock = null!;

    /// <summary>The key that eats and bites was last pressed or had its meal then.</summary>
    private float lastUse = float.NegativeInfinity;

    /// <summary>
    /// Set by presses only, whereas lastUse is also renewed by a running meal. Negative infinity
    /// makes the time since then infinite, so the key does not count as held before the first
    /// press.
    /// </summary>
    private float lastPress = float.NegativeInfinity;

    /// <summary>
    /// What the press that began the current use was for. Presses that follow while the key is in
    /// use do not change it: eat and then attack in quick succession still counts as held to eat.
    /// </summary>
    private bool wasPressedToEat;
    private bool isHeldOn;

    /// <summary>
    /// There is no release event here: the key counts as held for this many seconds after the
    /// latest press, and longer only if further presses arrive.
    /// </summary>
    public bool IsKeyHeld => Time.Now - lastPress <= BiteKey.ChangeOfButtons;

    /// <summary>The body follows its opponent, and not the stick.</summary>
    public bool IsLed => attackCommand is { Pursuit.IsLeading: true };

    /// <summary>The key has been held since it was pressed to eat, and begins no fight.</summary>
    public bool IsHeldToEat => IsInUse && wasPressedToEat;

    public bool IsHeldToBite => IsInUse && !wasPressedToEat;

    /// <summary>The key went down before a meal or a fight.</summary>
    public bool IsHeldOn => IsInUse && isHeldOn;

    /// <inheritdoc cref="AboutFace.Rest"/>
    public float? TurnLeft => aboutFace.Rest;

    private bool IsInUse => Time.Now - lastUse <= BiteKey.ChangeOfButtons;

    /// <summary>
    /// Stricter than being alive: a stunned player cannot act either.
    /// </summary>
    protected override bool CanAct => IsActive && !IsStunned;

    private PlayerMovement Movement => player.Movement;

    private bool IsActive => playerModel.combat.damageTaker.IsAlive;

    private bool IsHavingMeal => IsCommandExecuting && CurCommand == eatCommand;

    /// <summary>The player no longer wants to be led to food far away.</summary>
    private bool HasLetGo =>
        IsHavingMeal && !IsKeyHeld && eatCommand.WayToFood is { } way && way.IsLonger(PlayerFoodFinder.LongestReach);

    private bool IsStunned => playerModel.combat.stun.IsStunned;

    public void Construct(PlayerModel playerModel, PlayerCommandFactory commandFactory, NpcRegistry npcRegistry, PlayerMovementConfig movementConfig)
    {
        this.movementConfig = movementConfig;
        this.npcRegistry = npcRegistry;
        this.playerModel = playerModel;
        this.commandFactory = commandFactory;
    }

    protected override void OnStart()
    {
        player = SceneObject.Get<Player>();
        attackCommand = commandFactory.Create<PlayerAttackCommand>(player);
        attackCommand.Listen();
        eatCommand = commandFactory.Create<PlayerEatCommand>(player);
        alongRock = new AlongRock(player, playerModel, movementConfig);
        playerModel.combat.damageTaker.LifeStateChanged += OnLifeStateChanged;
        Input.attackPressedEvent += OnAttackPressed;
        Input.eatPressedEvent += OnEatPressed;
    }

    protected override void OnUpdate()
    {
        // A tap that came a little before the last bite was over still holds the key.
        bool isToldToBite = player.Opponent.IsKeyHeld && playerModel.combat.IsInCombat;
        if ((isToldToBite || player.DamageDealer.CanAutoAttack) && attackCommand.CanBeExecuted) { ExecuteCommand(attackCommand); }
        appetite.Tick(Time.Delta);
        // Serves a press that came during an attack, in the first frame in which no command runs,
        // provided that the timer has not run out.
        if (!appetite.Expired && !IsCommandExecuting) { Eat(); }
        if (HasLetGo) { CancelCommand(); }
        // A meal keeps the key in use without further presses. A press soon after it therefore
        // continues the old use and does not start a new one.
        if (IsHavingMeal) { lastUse = Time.Now; }
        // Once set, this stays until Use sees a new use begin, even when the meal or fight is
        // over.
        isHeldOn |= IsHavingMeal || playerModel.combat.IsInCombat;
        Move();
        // Runs after Move and whatever Move decided, so a stunned or eating player is pushed aside
        // as well.
        MakeWay(Time.Delta);
        UpdateCommand();
    }

    protected override void OnDestroy()
    {
        CancelCommand();
        // The command is null if the component is destroyed before OnStart.
        attackCommand?.StopListening();
        playerModel.combat.damageTaker.LifeStateChanged -= OnLifeStateChanged;
        Input.attackPressedEvent -= OnAttackPressed;
        Input.eatPressedEvent -= OnEatPressed;
    }

    private void Move()
    {
        // An attack does not count as busy, because the player may go on steering during it. Any
        // other command takes the stick away.
        bool isBusy = !IsActive || IsStunned || (IsCommandExecuting && CurCommand != attackCommand);
        var stick = Input.MoveInput;
        // Called while busy too, with the flag passed on, and its result replaces the raw stick in
        // all that follows.
        if (Movement.IsSteeredByCamera) { stick = aboutFace.Steer(stick, Movement.CameraForward, isBusy, player.HasOpponent, Time.Delta); }
        // Must stand before the check for isBusy: a meal makes the player busy, and would stop it
        // on its way to the food.
        if (CanAct && IsHavingMeal && eatCommand.WayToFood is { } way)
        {
            // The second value is the distance over ground: a way of 3 in X and 4 in Z gives 5,
            // whatever the height.
            attackCommand.Pursuit.SwimAlong(way, (way with { Y = 0 }).Length());
            return;
        }
        if (isBusy)
        {
            Movement.ApplyMovement(0, 0, 0);
            return;
        }
        // Ascending wins when both are pressed.
        float depth = Input.isAscending ? 1 : Input.isDescending ? -1 : 0;
        // The pursuit is asked first and gets the stick as it is. Only if it declines is the stick
        // bent along the rock.
        if (attackCommand.Pursuit.TryMove(stick, depth)) { return; }
        stick = alongRock.Steer(stick);
        Movement.ApplyMovement(stick.Y, stick.X, depth);
    }

    /// <summary>Nobody swims through a shark.</summary>
    private void MakeWay(float deltaTime)
    {
        if (deltaTime == 0 || player.MeshRenderer is not { } skin) { return; }
        // The height is dropped, so the player is pushed aside but not up or down.
        var way = npcRegistry.FindWayOut(new BodyShape(skin), player.Transform.Position, owner: null) with { Y = 0 };
        // Covers a part of the way per frame, at most all of it, so a long frame cannot overshoot:
        // if rate times time is 0.25, a way of 2 gives a step of 0.5.
        if (way != Vector3.Zero) { Movement.Step(way * MathF.Min(BodyShape.PushRate * deltaTime, 1)); }
    }

    private void OnAttackPressed()
    {
        // Noted before the check for a meal, so the key counts as held even if no attack follows.
        Use(isToEat: false);
        if (playerModel.combat.opponentReason == PlayerOpponent.Reason.Meal) { return; }
        player.Opponent.Press();
        ExecuteCommand(attackCommand);
    }

    private void OnEatPressed()
    {
        Use(isToEat: true);
        // An attack is not broken off for food; the press is remembered for as long as patience
        // lasts.
        if (IsCommandExecuting && CurCommand == attackCommand) { appetite.Restart(); }
        else { Eat(); }
    }

    private void Use(bool isToEat)
    {
        // Has to be read before lastUse is renewed below, or no press would ever count as a new
        // use.
        if (!IsInUse) { (wasPressedToEat, isHeldOn) = (isToEat, false); }
        lastUse = lastPress = Time.Now;
    }

    private void Eat()
    {
        // Uses up the waiting press, so that OnUpdate does not start another meal for it.
        appetite.SetToZero();
        ExecuteCommand(eatCommand);
    }

    /// <summary>
    /// Applies to a change into any state, so a command begun in one state of life is not carried
    /// into the next.
    /// </summary>
    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args) => CancelExecutingCommand();
}
