using static DamageTaker_Legacy;

/// <summary>Turns what is pressed into the steps and deeds of the older generation's player.</summary>
public sealed class PlayerInputHandler_Legacy : PlayerCommandRunner, IInitializable
{
    public readonly PlayerAttackCommand_Legacy attackCommand = new();
    public readonly PlayerJumpCommand jumpCommand = new();
    public readonly PlayerPickCommand pickCommand = new();
    public readonly PlayerDropCommand dropCommand = new();
    public readonly PlayerEatCommand_Legacy eatCommand = new();
    public readonly PlayerDrinkCommand drinkCommand = new();
    public readonly PlayerDigCommand digCommand = new();
    public readonly PlayerSleepCommand sleepCommand = new();

    /// <summary>Deeds that end as soon as the player wants to go.</summary>
    private const PlayerCommandId brokenOffBySteps = PlayerCommandId.Eat | PlayerCommandId.Drink | PlayerCommandId.Dig;

    /// <summary>Degrees by which the stick may turn and still count as pushed the same way.</summary>
    private const float steadiness = 30;

    /// <summary>Seconds for which it remembers that it is to leap: the bite that is on its way lands first.</summary>
    private const float leapMemory = 0.6f;

    /// <summary>The same for a tap to bite, which waits until the last bite is over.</summary>
    private const float biteMemory = 0.4f;

    /// <summary>The same for a meal, a drink and a dig: the last bite may still be on its way when the fight is over, and carry it off the ground.</summary>
    private const float deedMemory = 1;

    private readonly Timer leapWish = new(leapMemory, Timer.StartState.Expired);
    private readonly Timer biteWish = new(biteMemory, Timer.StartState.Expired);
    private readonly Timer deedWish = new(deedMemory, Timer.StartState.Expired);

    /// <summary>The stick as the deed began, until it was let go: whoever still pushes it has just run up.</summary>
    private Vector2 oldPush;

    private Player_Legacy player = null!;
    private DodgedBlow dodgedBlow = null!;
    private PlayerCommand? wishedDeed;
    private int lastAttackFrame;

    /// <summary>For how long the key to bite was held, seconds.</summary>
    private float attackPress;

    /// <summary>The key to bite is down.</summary>
    public bool IsAttackHeld => Time.Frame <= lastAttackFrame + 1;

    /// <summary>Whoever taps the key wants its bite, whoever holds it and lets go wants to stop.</summary>
    public bool HasLetGoOfAttack => !IsAttackHeld && attackPress > BiteKey.LongestTap;

    /// <summary>Whoever eats, drinks, digs or sleeps stays where it is.</summary>
    public bool IsBusy => IsCommandExecuting && CurCommand != attackCommand;

    protected override bool CanAct => player.CanMove;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        dodgedBlow = new DodgedBlow(player);
        attackCommand.Listen(player.DamageDealer);
        Input.jumpPressedEvent += OnJumpPressed;
        Input.attackPressedEvent += OnAttackPressed;
        Input.eatPressedEvent += OnEatPressed;
        Input.drinkPressedEvent += OnDrinkPressed;
        Input.pickPressedEvent += OnPickPressed;
        Input.dropPressedEvent += OnDropPressed;
        Input.giveGiftPressedEvent += OnGiveGiftPressed;
        Input.sleepPressedEvent += OnSleepPressed;
        Input.digPressedEvent += OnDigPressed;
        Input.feedFlockPressedEvent += OnFeedFlockPressed;
        player.DamageTaker.changeLifeStateEvent += OnChangeLifeState;
        player.DamageTaker.DamageTaken += OnDamageTaken;
        player.DamageTaker.Injured += OnInjured;
        PlayerChestController.ChestLooted += OnChestLooted;
    }

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        if (!leapWish.Expired)
        {
            leapWish.Tick(Time.Delta);
            if (!attackCommand.IsBlowComing) { Leap(); }
        }
        biteWish.Tick(Time.Delta);
        if (!biteWish.Expired && player.DamageDealer.IsInCombat) { Bite(); }
        deedWish.Tick(Time.Delta);
        if (!deedWish.Expired) { TryDeed(); }
        BreakOffBySteps();
        if (sleepCommand.ManualSleepTimerExpired) { ExecuteCommand(sleepCommand); }
        if (player.DamageDealer.CanAutoAttack && attackCommand.CanBeExecuted) { ExecuteCommand(attackCommand); }
        Move();
        UpdateCommand();
    }

    protected override void OnDestroy()
    {
        if (player is null) { return; }
        CancelCommand();
        Input.jumpPressedEvent -= OnJumpPressed;
        Input.attackPressedEvent -= OnAttackPressed;
        Input.eatPressedEvent -= OnEatPressed;
        Input.drinkPressedEvent -= OnDrinkPressed;
        Input.pickPressedEvent -= OnPickPressed;
        Input.dropPressedEvent -= OnDropPressed;
        Input.giveGiftPressedEvent -= OnGiveGiftPressed;
        Input.sleepPressedEvent -= OnSleepPressed;
        Input.digPressedEvent -= OnDigPressed;
        Input.feedFlockPressedEvent -= OnFeedFlockPressed;
        player.DamageTaker.changeLifeStateEvent -= OnChangeLifeState;
        player.DamageTaker.DamageTaken -= OnDamageTaken;
        player.DamageTaker.Injured -= OnInjured;
        PlayerChestController.ChestLooted -= OnChestLooted;
    }

    private void BreakOffBySteps()
    {
        var push = Input.MoveInput;
        if (!IsCommandExecuting || (CurCommand!.Id & brokenOffBySteps) == 0 || push == Vector2.Zero) { oldPush = push; }
        else if (oldPush == Vector2.Zero || Angles.Between(push, oldPush) > steadiness) { CancelCommand(); }
    }

    private void Move()
    {
        var stick = IsBusy || !player.CanMove ? Vector2.Zero : attackCommand.Steering;
        dodgedBlow.Update(stick);
        if (player.CanMove && !dodgedBlow.IsPending && attackCommand.Approach is { } way) { stick = player.Movement.PushTowards(way); }
        player.Movement.ApplyMovement(stick.Y, stick.X, 0);
        PlayerManager_Legacy.Required.speedForwardCurrent = player.Movement.CurForwardMoveSpeed;
    }

    private void OnJumpPressed()
    {
        if (attackCommand.IsBlowComing) { leapWish.Restart(); }
        else { Leap(); }
    }

    private void Leap()
    {
        leapWish.SetToZero();
        if (CurCommand == attackCommand) { CancelCommand(); }
        ExecuteCommand(jumpCommand);
    }

    /// <summary>Comes in each frame in which the key is held.</summary>
    private void OnAttackPressed()
    {
        attackCommand.Press(isNew: !IsAttackHeld);
        attackPress = IsAttackHeld ? attackPress + Time.Delta : 0;
        lastAttackFrame = Time.Frame;
        if (attackPress <= BiteKey.LongestTap) { biteWish.Restart(); }
        Bite();
    }

    private void Bite()
    {
        if (player.Opponent.Why == PlayerOpponent_Legacy.Reason.FightOver || player.DamageDealer.IsAttackAnimationPlaying) { return; }
        ExecuteCommand(attackCommand);
    }

    private void Begin(PlayerCommand deed)
    {
        wishedDeed = deed;
        deedWish.Restart();
        TryDeed();
    }

    private void TryDeed()
    {
        ExecuteCommand(wishedDeed!);
        if (CurCommand == wishedDeed) { deedWish.SetToZero(); }
    }

    private void OnEatPressed() => Begin(eatCommand);

    private void OnDrinkPressed() => Begin(drinkCommand);

    private void OnPickPressed() => ExecuteCommand(pickCommand);

    private void OnDropPressed() => ExecuteCommand(dropCommand);

    private void OnGiveGiftPressed()
    {
        if (player.GiftGiver is { CanGiveGift: true } giver) { giver.GiveGift(); }
    }

    private void OnSleepPressed() => ExecuteCommand(sleepCommand);

    private void OnDigPressed() => Begin(digCommand);

    private void OnFeedFlockPressed() => player.FlockFeeder.FeedFlock();

    private void OnChangeLifeState(DamageTaker_Legacy taker, LifeState newState) => CancelExecutingCommand();

    private void OnDamageTaken(object? sender, DamageTakenEventArgs args)
    {
        if (args.damageCause == DamageCause.AttackedByOther && CurCommand != attackCommand) { CancelExecutingCommand(); }
    }

    private void OnInjured(DamageTaker_Legacy taker) => CancelExecutingCommand();

    private void OnChestLooted(object? sender, PlayerChestController.ChestLootedEventArgs args) => CancelExecutingCommand();
}
