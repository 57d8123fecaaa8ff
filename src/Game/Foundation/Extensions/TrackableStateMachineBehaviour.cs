using Shoalkin.Engine.Animation;

/// <summary>
/// Something that happens during an animation's state and must always hear of its end, be it a proper exit or the animator
/// being switched off or destroyed.
/// </summary>
public abstract class TrackableStateMachineBehaviour : StateBehaviour
{
    public sealed override void OnEnter(Animator animator, StateInfo state) => OnTrackedStateEnter(animator, state);

    public sealed override void OnExit(Animator animator, StateInfo state) => OnTrackedStateExit(animator, state);

    public sealed override void OnInterrupt(Animator animator, StateInfo state) => OnForcedExit(animator);

    protected abstract void OnTrackedStateEnter(Animator animator, StateInfo stateInfo);

    protected abstract void OnTrackedStateExit(Animator animator, StateInfo stateInfo);

    /// <summary>Called at the end of the frame. The animator may be gone.</summary>
    protected abstract void OnForcedExit(Animator animator);
}
