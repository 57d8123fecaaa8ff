/*
 * Translates what a family member is doing into parameters of the Animator of its present age,
 * frame by frame. OnUpdate reads the stun, health, water and state components and either puts the
 * body to rest or lets Move work out speed, turning and steps, after which a jump overrides the
 * speeds. Other code starts and ends actions through the Play and Stop methods, and asks the Is
 * properties what the body is really showing, which can lag behind the request. Initialize comes
 * first, so that the first turn is not measured from yaw 0.
 */
using Shoalkin.Engine.Animation;

/// <summary>Moves the body of a member of the family, be it the grown-up one or the cub's.</summary>
public sealed class FamilyMemberAnimator : Component, IInitializable
{
    // Slower steps would look like slow motion.
    public float adultMinMoveSpeed = 2;
    public float cubMinMoveSpeed = 2;

    private static readonly AnimatorHash movementSpeedHash = new("MovementSpeed");
    private static readonly AnimatorHash absoluteMovementSpeedHash = new("AbsoluteMovementSpeed");
    private static readonly AnimatorHash smoothMovementSpeedHash = new("SmoothNormalizedMovementSpeed");
    private static readonly AnimatorHash smoothRotationSpeedHash = new("SmoothNormalizedRotationSpeed");
    private static readonly AnimatorHash idleTypeHash = new("IdleType");
    private static readonly AnimatorHash needCombatIdleHash = new("NeedCombatIdle");
    /// <summary>
    /// Serves both as the trigger that starts the action and as the tag by which IsIn recognises
    /// its states, so trigger and tag must share this name in the animator. The same goes for
    /// Drink.
    /// </summary>
    private static readonly AnimatorHash eatHash = new("Eat");
    private static readonly AnimatorHash isEatingHash = new("IsEating");
    private static readonly AnimatorHash drinkHash = new("Drink");
    private static readonly AnimatorHash isDrinkingHash = new("IsDrinking");
    private static readonly AnimatorHash sleepHash = new("Sleep");
    private static readonly AnimatorHash isSleepingHash = new("IsSleeping");
    private static readonly AnimatorHash isJumpHeightHash = new("IsJumpHeight");
    private static readonly AnimatorHash flyingSpeedHash = new("FlyingSpeed");
    private static readonly AnimatorHash rotationMaxMultiplierHash = new("RotationMaxMultiplier");
    private static readonly AnimatorHash walkMultiplierHash = new("WalkMultiplier");
    private static readonly AnimatorHash absoluteWalkMultiplierHash = new("AbsoluteWalkMultiplier");
    private static readonly AnimatorHash isSwimmingHash = new("IsSwimming");
    private static readonly AnimatorHash isLameHash = new("IsLame");
    private static readonly AnimatorHash isStunnedHash = new("IsStunned");
    private static readonly AnimatorHash waterDepthHash = new("WaterDepth");
    private static readonly AnimatorHash idleHash = new("Idle");
    private static readonly AnimatorHash greetHash = new("Greet");
    private static readonly AnimatorHash howlHash = new("Howl");
    /// <summary>
    /// Compared with state names, whereas IsIn compares tags.
    /// </summary>
    private static readonly AnimatorHash[] lyingHashes = [new("LieSide"), new("LieBelly"), new("LieYawn"), new("Doze"), new("Sleep")];

    /// <summary>
    /// Yaw at the last Move, from which the next one measures its turn.
    /// </summary>
    private float prevYaw;

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    public bool IsEatingAnimation => IsIn(eatHash);

    public bool IsDrinkingAnimation => IsIn(drinkHash);

    public bool IsInIdle => IsIn(idleHash);

    /// <summary>Lies and breathes.</summary>
    public bool IsInSleepCycle => Animator.Exists() && (Animator.IsPlaying(sleepHash) || Animator.IsPlayingNext(sleepHash));

    /// <summary>Asleep or awake.</summary>
    public bool IsLying
    {
        get
        {
            // Asks for the current state only, so a body still blending into lying down does not
            // count yet.
            if (Animator is not { } animator) { return false; }
            foreach (var state in lyingHashes)
            {
                if (animator.IsPlaying(state)) { return true; }
            }
            return false;
        }
    }

    /// <summary>Neither lies down, nor sleeps, nor gets up.</summary>
    public bool IsOutOfSleep => !IsIn(sleepHash);

    public bool IsInExtraIdle => IsInIdle && ExtraIdleChecker.ExtraIdleAnimators.Contains(Animator!);

    /// <summary>
    /// Not cached, because growing up swaps the cub's Animator for the adult's; a kept reference
    /// would go on moving the old body.
    /// </summary>
    private Animator? Animator => FamilyMember.Animator;

    private FamilyMemberStateController Controller => FamilyMember.StateController;

    /// <summary>Short legs step faster.</summary>
    private float AnimationSpeedMult =>
        PlayerSpawner_Legacy.Player!.Graphic.DefaultScale.Length() / MathF.Max(Transform.LocalScale.Length(), 0.01f);

    public void Initialize() => prevYaw = Transform.Yaw;

    public void PlayEatAnimation() => Begin(eatHash, isEatingHash);

    public void StopEatAnimation() => End(eatHash, isEatingHash);

    public void PlayDrinkAnimation() => Begin(drinkHash, isDrinkingHash);

    public void StopDrinkAnimation() => End(drinkHash, isDrinkingHash);

    /// <summary>
    /// Unlike Begin, this does not ask whether the sleep is already showing, so each call sets the
    /// trigger again.
    /// </summary>
    public void PlaySleepAnimation()
    {
        Animator?.SetTrigger(sleepHash);
        Animator?.SetBool(isSleepingHash, true);
    }

    /// <summary>
    /// Clears the flag whatever is showing, even before a sleeping state has been entered.
    /// </summary>
    public void StopSleepAnimation() => Animator?.SetBool(isSleepingHash, false);

    public void SetIdleAnimation(int idleType) => Animator?.SetInt(idleTypeHash, idleType);

    /// <summary>A cub wags its tail. Whoever has grown up is heard in the whole forest.</summary>
    public void PlayGreeting() => Animator?.SetTrigger(FamilyMember.SaveData.IsAdult ? howlHash : greetHash);

    /// <summary>A child growls at its parents' prey.</summary>
    public void PlayChildWarning() => Animator?.SetTrigger(FamilyManager_Legacy.Required.DangerGrowlTrigger);

    protected override void OnUpdate()
    {
        if (Animator is not { } animator) { return; }
        bool isStunned = FamilyMember.StunController.IsStunned;
        // Written before the early return, so that the flag is set on stunned frames and cleared
        // on the first frame after them.
        animator.SetBool(isStunnedHash, isStunned);
        if (isStunned || !FamilyMember.DamageTaker.IsAlive)
        {
            Rest(animator);
            return;
        }
        // Move divides the turn by the frame time, so a frame without time, as in a pause, has to
        // stop here.
        if (Time.Delta.NearlyEqual(0)) { return; }
        Move(animator, Time.Delta);
        animator.SetBool(needCombatIdleHash, Controller.CurStateId == FamilyMemberState.Id.Combat);
        animator.SetBool(isSwimmingHash, FamilyMember.WaterFinder.IsSwimming);
        animator.SetFloat(waterDepthHash, FamilyMember.WaterFinder.Depth);
        animator.SetBool(isLameHash, FamilyMember.DamageTaker.IsInjured);
        animator.SetBool(isJumpHeightHash, !Controller.IsJumping);
        if (!Controller.IsJumping) { return; }
        animator.SetFloat(flyingSpeedHash, Controller.CurVerticalSpeed);
        float speed = NPCManager_Legacy.Required.jumpAnimationSpeedMult * AnimationSpeedMult;
        // Has to follow Move, whose speeds it replaces: in the air the steps keep a fixed pace,
        // adapted to body size only, whatever the ground speed.
        ShowSpeed(animator, speed, speed);
    }

    /// <summary>
    /// Sets everything at once instead of gliding. The smoothed values are zeroed too, since
    /// Approach continues from what the animator holds and would otherwise resume at the old pace.
    /// </summary>
    private static void Rest(Animator animator)
    {
        animator.SetInt(idleTypeHash, 0);
        ShowSpeed(animator, 0, 0);
        animator.SetFloat(smoothMovementSpeedHash, 0);
        animator.SetFloat(smoothRotationSpeedHash, 0);
        animator.SetBool(isSwimmingHash, false);
        animator.SetFloat(waterDepthHash, 0);
    }

    private static void ShowSpeed(Animator animator, float speed, float steps)
    {
        animator.SetFloat(movementSpeedHash, speed);
        animator.SetFloat(absoluteMovementSpeedHash, MathF.Abs(speed));
        animator.SetFloat(walkMultiplierHash, steps);
        animator.SetFloat(absoluteWalkMultiplierHash, MathF.Abs(steps));
    }

    private void Move(Animator animator, float deltaTime)
    {
        // With the player at scale 1 and a cub at 0.5 the multiplier is 2, so a speed of 3 is
        // shown as 6.
        float speed = Controller.CurSpeed * AnimationSpeedMult;
        // The share of medium speed moves by at most 1 per second: half of medium speed, from
        // rest, takes half a second to show. Backward movement counts as 0 here.
        Approach(animator, smoothMovementSpeedHash, Math.Clamp(speed / PlayerManager_Legacy.Required.SpeedMedium, 0, 1), deltaTime);

        float yaw = Transform.Yaw;
        float turn = Angles.Delta(prevYaw, yaw);
        // Kept up in every state, not just while following; otherwise the first frame of Follow
        // would show all the turning done before it as one jerk.
        prevYaw = yaw;
        bool isTurningShown = Controller.CurStateId == FamilyMemberState.Id.Follow;
        // A turn of 3 within 0.02 seconds at a GraphicRotationSpeed of 300 gives 3 / 0.02 / 300 =
        // 0.5. The sign tells the direction.
        float turning = isTurningShown ? turn / deltaTime / FamilyManager_Legacy.Required.GraphicRotationSpeed : 0;
        // Three times as quick as the speed above: from 0 to 1 in a third of a second. The
        // parameter keeps its sign, while the steps need only the size.
        float turningShown = MathF.Abs(Approach(animator, smoothRotationSpeedHash, turning, 3 * deltaTime));

        // Who turns on the spot steps, too.
        float steps = MathF.Abs(speed);
        // The multiplier is only read here, so its value comes from the animator. Standing still
        // with turningShown 0.5 and a multiplier of 4 gives 2 steps.
        float turningSteps = turningShown * animator.GetFloat(rotationMaxMultiplierHash);
        if (turningSteps > steps) { steps = Math.Clamp(turningSteps, 0, FamilyMember.NavMeshAgent.Speed); }
        // Zero stays zero, or a resting body would tread on the spot. The minimum is applied after
        // the cap, so it wins over a slower agent.
        if (steps > 0) { steps = MathF.Max(steps, FamilyMember.SaveData.IsAdult ? adultMinMoveSpeed : cubMinMoveSpeed); }
        ShowSpeed(animator, speed, steps);
    }

    /// <summary>
    /// Keeps no field of its own: the parameter is the memory, so each of the two bodies goes on
    /// from its own last value.
    /// </summary>
    private static float Approach(Animator animator, AnimatorHash parameter, float target, float step)
    {
        float value = MathUtils.MoveTowards(animator.GetFloat(parameter), target, step);
        animator.SetFloat(parameter, value);
        return value;
    }

    /// <summary>
    /// The state being blended into counts as well, so an action is recognised as soon as its
    /// transition starts.
    /// </summary>
    private bool IsIn(AnimatorHash tag) =>
        Animator.Exists() && (Animator.IsPlaying(tag, AnimatorCheckObject.Tag) || Animator.IsPlayingNext(tag, AnimatorCheckObject.Tag));

    /// <summary>
    /// The trigger starts the action and the flag keeps it going until End clears it. Repeated
    /// calls during the action do nothing, so the trigger is not set anew.
    /// </summary>
    private void Begin(AnimatorHash tag, AnimatorHash goesOn)
    {
        if (IsIn(tag)) { return; }
        Animator?.SetTrigger(tag);
        Animator?.SetBool(goesOn, true);
    }

    private void End(AnimatorHash tag, AnimatorHash goesOn)
    {
        if (IsIn(tag)) { Animator!.SetBool(goesOn, false); }
    }
}
