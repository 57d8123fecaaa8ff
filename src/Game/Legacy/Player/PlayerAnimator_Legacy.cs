/*
 * Copies the player's movement, depth in water, health and combat state into animator parameters
 * in each late update, after the ordinary updates. Short actions come differently: digging and
 * jumping arrive through static events and set triggers, and sleep is started and stopped by calls
 * from outside. UpdateIdle picks things to do while the player stands about, led by one timer for
 * the next change and one count of the whole time. Initialize must run first; until then there is
 * no animator and nothing is set.
 */
using Shoalkin.Engine.Animation;

/// <summary>Tells the animations of the older generation's player what it does.</summary>
public sealed class PlayerAnimator_Legacy : Component, IInitializable
{
    /// <summary>From this speed on the player runs, metres per second.</summary>
    private const float runningSpeed = 5;

    /// <summary>
    /// Slower than this it neither walks nor runs, yet only a speed of exactly 0 counts as standing
    /// about in UpdateIdle.
    /// </summary>
    private const float walkingSpeed = 0.1f;

    /// <summary>How fast the smoothed speeds change, in shares of the greatest speed per second.</summary>
    private const float speedChangeRate = 3;

    /// <summary>Seconds of standing about after which it may lie down.</summary>
    private const float timeToLieDown = 60;

    /// <summary>
    /// The texts must match the parameter names in the animator, or the values do not arrive.
    /// </summary>
    private static readonly AnimatorHash movementSpeedHash = new("MovementSpeed");
    private static readonly AnimatorHash absoluteMovementSpeedHash = new("AbsoluteMovementSpeed");
    private static readonly AnimatorHash smoothNormalizedMovementSpeedHash = new("SmoothNormalizedMovementSpeed");
    private static readonly AnimatorHash smoothNormalizedRotationSpeedHash = new("SmoothNormalizedRotationSpeed");
    private static readonly AnimatorHash flyingSpeedHash = new("FlyingSpeed");
    private static readonly AnimatorHash isJumpHeightHash = new("IsJumpHeight");
    private static readonly AnimatorHash idleTypeHash = new("IdleType");
    private static readonly AnimatorHash needCombatIdleHash = new("NeedCombatIdle");
    private static readonly AnimatorHash digHash = new("Dig");
    private static readonly AnimatorHash isDiggingHash = new("IsDigging");
    private static readonly AnimatorHash isSwimmingHash = new("IsSwimming");
    private static readonly AnimatorHash isDyingHash = new("IsDying");
    private static readonly AnimatorHash isLameHash = new("IsLame");
    private static readonly AnimatorHash waterDepthHash = new("WaterDepth");
    /// <summary>
    /// Used in three ways: as the trigger that begins sleep, as the name of the state in
    /// IsInSleepCycle and as the tag in IsOutOfSleep. All three must keep this name in the
    /// animator.
    /// </summary>
    private static readonly AnimatorHash sleepHash = new("Sleep");
    private static readonly AnimatorHash isSleepingHash = new("IsSleeping");
    private static readonly AnimatorHash jumpHash = new("Jump");
    private static readonly AnimatorHash isStunnedHash = new("IsStunned");

    /// <summary>Seconds between two things that it does out of boredom, and how long each lasts.</summary>
    private static readonly FloatRange extraIdleTime = new(6, 12);

    /// <summary>What it does on its feet or sitting.</summary>
    private static readonly IdleType[] pastimes = [IdleType.LookAround, IdleType.Stretch, IdleType.Lick, IdleType.Sitting];

    /// <summary>
    /// Chosen only after timeToLieDown, and then in half of the cases.
    /// </summary>
    private static readonly IdleType[] rests = [IdleType.LyingSide, IdleType.LyingBelly, IdleType.Sleep];

    private readonly Timer startExtraIdleTimer = new(0, Timer.StartState.Full);
    private Player_Legacy player = null!;

    /// <summary>Seconds for which it has stood about.</summary>
    private float idleTime;

    public enum IdleType
    {
        /// <summary>
        /// These numbers are written to the IdleType parameter as they are, so a changed number
        /// would choose something else in the animator.
        /// </summary>
        Standing = 0,
        Default = Standing,
        LyingSide = 1,
        LyingBelly = 2,
        Sitting = 3,
        LookAround = 4,
        Sleep = 5,
        Stretch = 6,
        Lick = 7,
    }

    /// <summary>
    /// Speed has no sign, so walking backwards counts too: -2 gives 2 and walks, while 5 already
    /// runs.
    /// </summary>
    public bool IsWalking => Speed is >= walkingSpeed and < runningSpeed;

    public bool IsRunning => Speed >= runningSpeed;

    /// <summary>How fast the steps follow each other.</summary>
    public float MoveAnimationSpeed => 1;

    /// <summary>Lies and breathes.</summary>
    public bool IsInSleepCycle => IsNowOrNext(sleepHash, AnimatorCheckObject.State);

    /// <summary>Neither lies down, nor sleeps, nor gets up.</summary>
    public bool IsOutOfSleep => !IsNowOrNext(sleepHash, AnimatorCheckObject.Tag);

    /// <summary>
    /// Looked up at each use and null before Initialize, so that the calls with ?. then do nothing.
    /// </summary>
    private Animator? Animator => player.OrNull()?.Animator;

    private float Speed => MathF.Abs(player.Movement.CurForwardMoveSpeed);

    public void Initialize()
    {
        // A second call must not subscribe again, or each jump would be handled twice.
        if (player is not null) { return; }
        player = SceneObject.Get<Player_Legacy>();
        PlayerDigger.Digging += OnDigging;
        PlayerDigger.Dug += OnDug;
        PlayerMovement.jumpEvent += OnJump;
        startExtraIdleTimer.Restart(PlayerManager_Legacy.Required.extraIdleStartDelay);
    }

    public void PlaySleepAnimation()
    {
        Animator?.SetTrigger(sleepHash);
        // The trigger only begins the sleep; this flag stays set until StopSleepAnimation clears
        // it.
        Animator?.SetBool(isSleepingHash, true);
    }

    public void StopSleepAnimation() => Animator?.SetBool(isSleepingHash, false);

    protected override void OnLateUpdate()
    {
        // Nothing is written while time stands still.
        if (Animator is not { } animator || Time.Delta == 0) { return; }
        var movement = player.Movement;
        var health = player.DamageTaker;
        animator.SetFloat(movementSpeedHash, movement.CurForwardMoveSpeed);
        animator.SetFloat(absoluteMovementSpeedHash, Speed);
        animator.SetFloat(flyingSpeedHash, movement.CurVerticalSpeed);
        SetAnimationSmoothSpeed(movement.CurNormalizedMovementSpeed, smoothNormalizedMovementSpeedHash);
        SetAnimationSmoothSpeed(player.Graphic.NormalizedTurnSpeed, smoothNormalizedRotationSpeedHash);
        // True on the ground and also while swimming; false only in the air outside water deep
        // enough to swim in.
        animator.SetBool(isJumpHeightHash, movement.IsGrounded || player.WaterFinder.IsSwimming);
        // Whoever walks on water over a deep place counts as swimming for the water finder, but
        // must not look like it.
        animator.SetBool(isSwimmingHash, player.WaterFinder.IsSwimming && !player.WaterFinder.IsWalkingOnWater);
        animator.SetFloat(waterDepthHash, player.WaterFinder.NormalizedDepth);
        animator.SetBool(isDyingHash, health.IsBeaten);
        animator.SetBool(isLameHash, health.IsInjured);
        animator.SetBool(isStunnedHash, player.StunController.IsStunned);
        animator.SetBool(needCombatIdleHash, player.DamageDealer.IsInCombat);
        UpdateIdle(animator);
    }

    protected override void OnDestroy()
    {
        // The events are static and would go on calling a destroyed component.
        PlayerDigger.Digging -= OnDigging;
        PlayerDigger.Dug -= OnDug;
        PlayerMovement.jumpEvent -= OnJump;
    }

    private void SetAnimationSmoothSpeed(float normalizedSpeed, AnimatorHash smoothSpeedHash)
    {
        // The last smoothed value is read back from the animator, so none is kept here.
        float current = Animator!.GetFloat(smoothSpeedHash);
        float reach = speedChangeRate * Time.Delta;
        // With a step of 0.02 seconds the reach is 0.06: from 0.2 towards 1 it goes to 0.26, and
        // from 0.97 straight to 1. The clamp keeps it from overshooting.
        Animator.SetFloat(smoothSpeedHash, current + Math.Clamp(normalizedSpeed - current, -reach, reach));
    }

    /// <summary>Whoever stands about for a while looks around, stretches or sits down.</summary>
    private void UpdateIdle(Animator animator)
    {
        // All of this must hold in the same frame; a single break goes back to standing and starts
        // both counts anew.
        bool isIdle = player.CanMove && Speed == 0 && player.Movement.IsGrounded && !player.DamageDealer.IsInCombat && !player.InputHandler.HasActiveCommand;
        if (!isIdle)
        {
            animator.SetInt(idleTypeHash, (int)IdleType.Standing);
            startExtraIdleTimer.Restart(PlayerManager_Legacy.Required.extraIdleStartDelay);
            idleTime = 0;
            return;
        }
        // Runs on through the pastimes, unlike the timer below, which starts again with each
        // change.
        idleTime += Time.Delta;
        startExtraIdleTimer.Tick(Time.Delta);
        if (!startExtraIdleTimer.Expired) { return; }
        // Standing and doing something take turns: after Lick comes Standing, and only then the
        // next choice.
        bool wasStanding = animator.GetInt(idleTypeHash) == (int)IdleType.Standing;
        animator.SetInt(idleTypeHash, (int)(wasStanding ? ChoosePastime() : IdleType.Standing));
        // The same range serves for the pause and for the pastime, drawn anew each time.
        startExtraIdleTimer.Restart(Dice.Float(extraIdleTime.min, extraIdleTime.max));
    }

    private IdleType ChoosePastime()
    {
        // Up to 60 seconds only pastimes; after that the dice give 0 or 1, and 0 means lying down.
        // The upper bound is not included, which also keeps the index below within the array.
        var kinds = idleTime > timeToLieDown && Dice.Int(0, 2) == 0 ? rests : pastimes;
        return kinds[Dice.Int(0, kinds.Length)];
    }

    /// <summary>
    /// The next state counts during a transition as well. So IsInSleepCycle is true as soon as the
    /// change to sleep begins, and IsOutOfSleep only once the change out of it is over.
    /// </summary>
    private bool IsNowOrNext(AnimatorHash hash, AnimatorCheckObject what) =>
        Animator is { } animator && (animator.IsPlaying(hash, what) || animator.IsPlayingNext(hash, what));

    private void OnDigging()
    {
        Animator?.SetTrigger(digHash);
        Animator?.SetBool(isDiggingHash, true);
    }

    /// <summary>
    /// Digging ends in the same way whether or not the heap is dug out.
    /// </summary>
    private void OnDug(Heap heap, bool isDugOut) => Animator?.SetBool(isDiggingHash, false);

    private void OnJump() => Animator?.SetTrigger(jumpHash);
}
