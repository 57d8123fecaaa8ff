/*
 * Rolls for a yawn on each update, with a chance scaled by the frame's length, so that the rate
 * hardly depends on the frame rate: 0.15 per second at 0.02 seconds gives 0.003 a frame.
 */
using Shoalkin.Engine.Animation;

/// <summary>Lets somebody who lies yawn now and then.</summary>
public sealed class YawnAnimator(float yawnRatePerSecond = 0.15f) : StateBehaviour
{
    private static readonly AnimatorHash yawnHash = new("Yawn");
    private static readonly AnimatorHash lieYawnHash = new("LieYawn");

    public override void OnUpdate(Animator animator, StateInfo state)
    {
        bool isLeaving = animator.IsInTransition && animator.NextState.NameHash != state.NameHash;
        if (Time.Delta == 0 || isLeaving || animator.IsPlaying(lieYawnHash) || animator.IsPlayingNext(lieYawnHash)) { return; }
        if (Dice.Float(0, 1) < yawnRatePerSecond * Time.Delta) { animator.SetTrigger(yawnHash); }
    }

    /// <summary>
    /// A yawn still waiting would otherwise come up after the state was left.
    /// </summary>
    public override void OnExit(Animator animator, StateInfo state) => animator.ResetTrigger(yawnHash);
}
