using Shoalkin.Engine.Animation;

/// <summary>The name of an animation's state, tag, transition or parameter, together with the number that stands for it.</summary>
public sealed class AnimatorHash(string animationName)
{
    /// <summary>The transition between two states.</summary>
    public AnimatorHash(string transitionStartState, string transitionEndState)
        : this($"{transitionStartState} -> {transitionEndState}") { }

    public string Name { get; } = animationName;

    public int Value { get; } = Animator.Hash(animationName);

    public static implicit operator int(AnimatorHash hash) => hash.Value;
}
