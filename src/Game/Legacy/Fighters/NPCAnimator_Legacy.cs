using Shoalkin.Engine.Animation;

/// <summary>Moves the body of a creature of the older generation.</summary>
public sealed class NPCAnimator_Legacy : Component
{
    /// <summary>What a creature does that has nothing to do, for so many seconds.</summary>
    public sealed record IdleAnimation(AnimationClip? clip = null, float priority = 100, float minDuration = 3, float maxDuration = 5);
}
