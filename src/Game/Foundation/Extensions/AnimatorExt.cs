using Shoalkin.Engine.Animation;

/// <summary>What a hash is compared with.</summary>
public enum AnimatorCheckObject
{
    State = 0,
    Tag = 1,
    Transition = 2,
}

/// <summary>What an animator is doing. It has one layer, number 0: on any other nothing plays.</summary>
public static class AnimatorExt
{
    public static bool IsPlaying(
        this Animator animator, AnimatorHash hash, AnimatorCheckObject checkObject = AnimatorCheckObject.State, int animationLayer = 0) =>
        animationLayer == 0 && Matches(animator, animator.CurrentState, hash, checkObject);

    /// <summary>Asks about the state that is taking over.</summary>
    public static bool IsPlayingNext(
        this Animator animator, AnimatorHash hash, AnimatorCheckObject checkObject = AnimatorCheckObject.State, int animationLayer = 0) =>
        animationLayer == 0 && Matches(animator, animator.NextState, hash, checkObject);

    private static bool Matches(Animator animator, StateInfo state, AnimatorHash hash, AnimatorCheckObject checkObject) => hash.Value == checkObject switch
    {
        AnimatorCheckObject.State => state.NameHash,
        AnimatorCheckObject.Tag => state.TagHash,
        _ => animator.TransitionHash,
    };
}
