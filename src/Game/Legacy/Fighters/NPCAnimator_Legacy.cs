using Shoalkin.Engine.Animation;

/// <summary>Moves the body of a creature of the older generation, and finds something to do for one that stands about.</summary>
public sealed class NPCAnimator_Legacy : Component, IInitializable
{
    /// <summary>The first is plain standing.</summary>
    public List<IdleAnimation> IdleAnimations { get; init; } = [];

    /// <summary>Seconds. Those that may end sooner are short; short and long ones take turns.</summary>
    public float ShortIdleThreshold { get; init; } = 20;

    /// <summary>Seconds that a creature must have for anything but plain standing.</summary>
    public float ExtraIdleMinTime { get; init; } = 5;

    // Nobody walks in slow motion near the end of its way.
    public float MinForwardSpeed { get; init; } = 3;

    public float MinBackwardSpeed { get; init; } = -1;

    /// <summary>How long it goes on with what it is doing.</summary>
    public Timer IdleTimer { get; } = new(10, Timer.StartState.Full);

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public bool IsEatingAnimation => throw new NotImplementedException();

    /// <summary>It is busy with something that it only does when it has nothing to do.</summary>
    public bool IsInExtraIdle => Npc.Animator is { } animator && ExtraIdleChecker.ExtraIdleAnimators.Contains(animator);

    public bool IsDead => Npc.DamageTaker.CurLifeState != DamageTaker_Legacy.LifeState.Alive;

    public bool IsStunned => Npc.StunController.IsStunned;

    public bool IsJumping => Npc.StateController.IsJumping;

    public bool IsSwimming => Npc.WaterFinder.IsSwimming;

    public bool IsInWater => Npc.WaterFinder.IsInWater;

    public bool HasPath => !NavMeshAgentUtils.HasReachedDestination(Npc.NavMeshAgent_Legacy);

    public void Initialize() => throw new NotImplementedException();

    public void PlayEatAnimation() => throw new NotImplementedException();

    public void StopEatAnimation() => throw new NotImplementedException();

    /// <summary>Takes the body to the end of its death.</summary>
    public void PrepareToBakeDeadBody() => throw new NotImplementedException();

    /// <summary>What a creature does that has nothing to do, for so many seconds.</summary>
    public sealed record IdleAnimation(AnimationClip? clip = null, float priority = 100, float minDuration = 3, float maxDuration = 5);
}
