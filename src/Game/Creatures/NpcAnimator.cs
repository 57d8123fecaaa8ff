using Shoalkin.Engine.Animation;

/// <summary>Tells a creature's animations how it moves, and plays those that the squad asks for.</summary>
public sealed class NpcAnimator : Component, IInitializable
{
    private static readonly AnimatorHash isStunnedHash = new("IsStunned");
    private static readonly AnimatorHash eatHash = new("Eat");
    private static readonly AnimatorHash isEatingHash = new("IsEating");
    private static readonly AnimatorHash walkMultiplierHash = new("WalkMultiplier");
    private static readonly AnimatorHash absoluteWalkMultiplierHash = new("AbsoluteWalkMultiplier");
    private static readonly AnimatorHash movementSpeedHash = new("MovementSpeed");

    private Npc npc = null!;

    /// <summary>The slowest that the swimming cycle plays, so that a creature coming to rest does not move in slow motion.</summary>
    public float MinForwardSpeed { get; init; } = 3;

    public Animator Animator => npc.EngineAnimator;

    public bool IsDead => npc.NpcModel.combat.damageTaker.CurLifeState != EntityLifeState.Active;

    public bool IsStunned => !IsDead && npc.NpcModel.combat.stun.IsStunned;

    public bool IsControlsDisabled => IsDead || IsStunned;

    public bool IsEatingAnimation => Animator.IsPlaying(eatHash, AnimatorCheckObject.Tag) || Animator.IsPlayingNext(eatHash, AnimatorCheckObject.Tag);

    /// <summary>Busy with something that it only does when it has nothing to do.</summary>
    public bool IsInExtraIdle => ExtraIdleChecker.ExtraIdleAnimators.Contains(Animator);

    public void Initialize() => npc = SceneObject.Get<Npc>();

    public void PlayEating()
    {
        if (IsEatingAnimation) { return; }
        Animator.SetTrigger(eatHash);
        Animator.SetBool(isEatingHash, true);
    }

    public void StopEating()
    {
        if (IsEatingAnimation) { Animator.SetBool(isEatingHash, false); }
    }

    public void PlayAnimationByTrigger(string trigger) => Animator.SetTrigger(trigger);

    /// <summary>Brings a dead body to its final pose at once.</summary>
    public void PrepareToBakeDeadBody() => Animator.Advance(5);

    protected override void OnUpdate()
    {
        Animator.SetBool(isStunnedHash, IsStunned);
        if (Time.Delta == 0) { return; }
        bool isMoving = !IsControlsDisabled;
        // Large bodies make larger strokes.
        float speed = isMoving ? npc.NavAgent.Velocity.Length() / npc.ScaleMult : 0;
        Animator.SetFloat(walkMultiplierHash, speed);
        Animator.SetFloat(absoluteWalkMultiplierHash, speed);
        Animator.SetFloat(movementSpeedHash, isMoving ? MathF.Max(speed, MinForwardSpeed) : 0);
    }
}
