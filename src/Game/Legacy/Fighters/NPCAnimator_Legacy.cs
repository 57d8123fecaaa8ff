/*
 * Each late update turns a creature's state into animator parameters, after whatever moved it has
 * run. Stun is written first; the dead and stunned are then frozen at zero speed, while the others
 * get speed, idle, combat, swimming and lameness only if time passes and they are visible. Idles
 * are picked by weighted chance from a list and timed by one timer, which any movement, water or
 * unsuitable squad state sets to zero. Eating is started and stopped from outside, apart from this
 * update.
 */
using Shoalkin.Engine.Animation;

/// <summary>Moves the body of a creature of the older generation, and finds something to do for one that stands about.</summary>
public sealed class NPCAnimator_Legacy : Component, IInitializable
{
    /// <summary>Seconds after which any death is over.</summary>
    private const float longestDeath = 5;

    private static readonly AnimatorHash isStunnedHash = new("IsStunned");
    private static readonly AnimatorHash speedHash = new("Speed");
    private static readonly AnimatorHash absoluteSpeedHash = new("AbsoluteSpeed");
    private static readonly AnimatorHash scaledSpeedHash = new("ScaledSpeed");
    private static readonly AnimatorHash absoluteScaledSpeedHash = new("AbsoluteScaledSpeed");
    private static readonly AnimatorHash moveAnimationSpeedHash = new("MoveAnimationSpeed");
    private static readonly AnimatorHash idleTypeHash = new("IdleType");
    private static readonly AnimatorHash isInCombatHash = new("IsInCombat");
    private static readonly AnimatorHash isSwimmingHash = new("IsSwimming");
    private static readonly AnimatorHash isLameHash = new("IsLame");
    /// <summary>
    /// Serves as the trigger that starts eating and also as the tag by which the eating states are
    /// recognised, so both must bear this name in the animator.
    /// </summary>
    private static readonly AnimatorHash eatHash = new("Eat");
    private static readonly AnimatorHash isEatingHash = new("IsEating");

    /// <summary>
    /// Scratch list shared by both ways of choosing an idle; each clears it before filling, and the
    /// pick must follow before the other runs.
    /// </summary>
    private readonly List<(int Index, float Priority)> candidates = [];
    /// <summary>
    /// Kept when an idle is cut short, so the same one is not chosen next time either. It begins at
    /// 0, so plain standing comes first only if nothing else fits.
    /// </summary>
    private int lastIdle;
    private bool prevNeedRandomIdle;
    private Vector3 prevPosition;

    /// <summary>The first is plain standing.</summary>
    public List<IdleAnimation> IdleAnimations { get; init; } = [];

    /// <summary>Seconds. Those that may end sooner are short; short and long ones take turns.</summary>
    public float ShortIdleThreshold { get; init; } = 20;

    /// <summary>Seconds that a creature must have for anything but plain standing.</summary>
    public float ExtraIdleMinTime { get; init; } = 5;

    // Nobody walks in slow motion near the end of its way.
    public float MinForwardSpeed { get; init; } = 3;

    /// <summary>
    /// Only its size counts: 1 and -1 give the same limit.
    /// </summary>
    public float MinBackwardSpeed { get; init; } = -1;

    /// <summary>How long it goes on with what it is doing.</summary>
    public Timer IdleTimer { get; } = new(10, Timer.StartState.Full);

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    /// <summary>
    /// The next state counts too, so a creature still blending into its meal is already eating.
    /// </summary>
    public bool IsEatingAnimation => Npc.Animator is { } animator
        && (animator.IsPlaying(eatHash, AnimatorCheckObject.Tag) || animator.IsPlayingNext(eatHash, AnimatorCheckObject.Tag));

    /// <summary>It is busy with something that it only does when it has nothing to do.</summary>
    public bool IsInExtraIdle => Npc.Animator is { } animator && ExtraIdleChecker.ExtraIdleAnimators.Contains(animator);

    public bool IsDead => !Npc.DamageTaker.IsAlive;

    public bool IsStunned => Npc.StunController.IsStunned;

    public bool IsJumping => Npc.StateController.IsJumping;

    public bool IsSwimming => Npc.WaterFinder.IsSwimming;

    public bool IsInWater => Npc.WaterFinder.IsInWater;

    public bool HasPath => !NavMeshAgentUtils.HasReachedDestination(Npc.NavMeshAgent_Legacy);

    /// <summary>For how many seconds it will go nowhere.</summary>
    private float StandingTime => Npc.Squad?.CurrentState switch
    {
        SquadPatrolState_Legacy patrol => patrol.ChangePatrolAreaTimer.TimeLeft,
        CompanionWalkState walk => walk.IdleTimer.TimeLeft,
        _ => 0,
    };

    /// <summary>
    /// Otherwise the first speed measured from positions would include the way from wherever the
    /// field last pointed.
    /// </summary>
    public void Initialize() => prevPosition = Npc.Position;

    public void PlayEatAnimation()
    {
        if (Npc.Animator is not { } animator || IsEatingAnimation) { return; }
        animator.SetTrigger(eatHash);
        animator.SetBool(isEatingHash, true);
    }

    public void StopEatAnimation()
    {
        // Without an animator IsEatingAnimation is false, so the animator cannot be null here.
        if (IsEatingAnimation) { Npc.Animator!.SetBool(isEatingHash, false); }
    }

    /// <summary>Takes the body to the end of its death.</summary>
    public void PrepareToBakeDeadBody() => Npc.Animator?.Advance(longestDeath);

    /// <summary>After all that moves.</summary>
    protected override void OnLateUpdate()
    {
        if (Npc.Squad is null || Npc.Animator is not { } animator) { return; }
        animator.SetBool(isStunnedHash, IsStunned);
        // Visibility is not asked here, so a creature that falls or is stunned out of sight still
        // comes to rest. Its position is followed meanwhile, so being moved does not show up as
        // speed afterwards.
        if (IsDead || IsStunned)
        {
            animator.SetInt(idleTypeHash, 0);
            animator.SetBool(isSwimmingHash, false);
            ShowSpeed(animator, 0, 0, 0);
            prevPosition = Npc.Position;
        }
        else if (Time.Delta != 0 && Npc.IsVisible) { UpdateAnimatorParams(animator, Time.Delta); }
    }

    private void UpdateAnimatorParams(Animator animator, float deltaTime)
    {
        var agent = Npc.NavMeshAgent_Legacy;
        // The agent's velocity says nothing useful while it is off or a jump moves the body, so
        // speed then comes from the distance covered since the last update.
        bool isCarried = !agent.Enabled || IsJumping;
        float speed = isCarried ? Vector3.Distance(prevPosition, Npc.Position) / deltaTime : agent.Velocity.Length();
        // The old position goes stale while the creature is unseen. Ten metres covered meanwhile
        // would, at a delta of 0.02, count as 500 metres per second.
        speed = Math.Min(speed, Npc.SpeedMaximum);
        prevPosition = Npc.Position;

        float shown = IsJumping ? speed * NPCManager_Legacy.Required.jumpAnimationSpeedMult : speed;
        // Whoever watches the player steps back from it.
        if (Npc.Squad!.CurrentStateId == SquadState_Legacy.Id.Watch && agent.Velocity != Vector3.Zero) { shown = -shown; }
        float scaled = shown / Npc.ScaleMult;
        // With the default limits 1 becomes 3 and -0.4 becomes -1. Zero counts as forward and also
        // gives 3, so this value alone does not tell whether it stands.
        ShowSpeed(animator, shown, scaled, scaled >= 0 ? Math.Max(scaled, MinForwardSpeed) : Math.Min(scaled, -Math.Abs(MinBackwardSpeed)));
        UpdateIdle(animator, speed, deltaTime);
        animator.SetBool(isInCombatHash, Npc.Squad.CurrentStateId == SquadState_Legacy.Id.Combat);
        animator.SetBool(isSwimmingHash, IsSwimming);
        animator.SetBool(isLameHash, Npc.Squad.IsBeaten);
    }

    private static bool CanIdle(Squad_Legacy squad) => squad.CurrentStateId switch
    {
        SquadState_Legacy.Id.Patrol => !squad.HearsPlayer,
        SquadState_Legacy.Id.WalkAroundPlayer => true,
        _ => false,
    };

    private void ShowSpeed(Animator animator, float speed, float scaled, float moveAnimationSpeed)
    {
        animator.SetFloat(speedHash, speed);
        animator.SetFloat(absoluteSpeedHash, Math.Abs(speed));
        animator.SetFloat(scaledSpeedHash, scaled);
        animator.SetFloat(absoluteScaledSpeedHash, Math.Abs(scaled));
        animator.SetFloat(moveAnimationSpeedHash, moveAnimationSpeed);
    }

    private void UpdateIdle(Animator animator, float speed, float deltaTime)
    {
        // Uses the speed before jump factor, sign and scale are applied. CanIdle comes last and
        // relies on the squad having been checked by the caller.
        bool needRandomIdle = IdleAnimations.Count > 0 && !IsInWater && !HasPath && speed.NearlyEqual(0) && CanIdle(Npc.Squad!);
        if (!needRandomIdle)
        {
            animator.SetInt(idleTypeHash, 0);
            // An expired timer lets the next standing begin with an idle at once instead of
            // waiting out the old one.
            IdleTimer.SetToZero();
        }
        else if (!prevNeedRandomIdle && IdleTimer.Expired) { StartRandomIdle(animator); }
        else
        {
            IdleTimer.Tick(deltaTime);
            if (IdleTimer.Expired)
            {
                // Judged by the duration that was rolled, not by the minimum: an idle of 10 to 30
                // seconds that got 25 counts as long, and a short one follows. After one of 4
                // seconds, with 30 left to stand, any may come.
                bool wasShort = IdleTimer.Interval < ShortIdleThreshold;
                if ((wasShort && StandingTime > ShortIdleThreshold) || !TryStartShortIdle(animator)) { StartRandomIdle(animator); }
            }
        }
        prevNeedRandomIdle = needRandomIdle;
    }

    private void StartRandomIdle(Animator animator)
    {
        float time = StandingTime;
        candidates.Clear();
        for (int i = 0; i < IdleAnimations.Count; i++)
        {
            var idle = IdleAnimations[i];
            // Either condition is enough. With 4 seconds left an idle of at least 3 fits and one
            // of at least 6 does not; with 6 left even one of 30 is allowed, and moving on will
            // cut it off.
            if (i != lastIdle && (i == 0 || time > ExtraIdleMinTime || time >= idle.minDuration)) { candidates.Add((i, idle.priority)); }
        }
        StartIdle(animator, PickCandidate());
    }

    /// <summary>
    /// Does not look at the standing time. When it returns false nothing has changed, and the
    /// caller must start another idle.
    /// </summary>
    private bool TryStartShortIdle(Animator animator)
    {
        candidates.Clear();
        for (int i = 0; i < IdleAnimations.Count; i++)
        {
            var idle = IdleAnimations[i];
            if (i != lastIdle && idle.minDuration < ShortIdleThreshold) { candidates.Add((i, idle.priority)); }
        }
        if (candidates.Count == 0) { return false; }
        StartIdle(animator, PickCandidate());
        return true;
    }

    /// <summary>Plain standing when there is none.</summary>
    private int PickCandidate() => candidates.Random(static candidate => candidate.Priority).Index;

    /// <summary>
    /// The place in the list is the number the animator receives, so reordering the list means
    /// changing the animator as well. The rolled duration becomes the timer's interval, which later
    /// decides whether this idle was short.
    /// </summary>
    private void StartIdle(Animator animator, int index)
    {
        var idle = IdleAnimations[index];
        IdleTimer.Restart(Dice.Float(idle.minDuration, idle.maxDuration));
        animator.SetInt(idleTypeHash, index);
        lastIdle = index;
    }

    /// <summary>What a creature does that has nothing to do, for so many seconds.</summary>
    public sealed record IdleAnimation(AnimationClip? clip = null, float priority = 100, float minDuration = 3, float maxDuration = 5);
}
