/*
 * Sets IsJumpState again on updates, in case an exit cleared it, unless a transition leads
 * elsewhere than Jump.
 */
using Shoalkin.Engine.Animation;

public sealed class JumpStateChecker() : StateFlag("IsJumpState")
{
    private static readonly AnimatorHash jumpHash = new("Jump");

    public override void OnUpdate(Animator animator, StateInfo state)
    {
        if (!animator.IsInTransition || animator.IsPlayingNext(jumpHash)) { animator.SetBool(Parameter, true); }
    }
}
