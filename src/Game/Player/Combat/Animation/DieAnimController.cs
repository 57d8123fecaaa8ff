/*
 * Raises DyingStarted on entry and DyingEnded when the animation has played through once, or when
 * the state is left or cut short before that. All three ways to the end go through EndDying, where
 * isDead lets only the first raise the event.
 */
using Shoalkin.Engine.Animation;

/// <summary>Stands on every death state and tells, once, when the dying is over.</summary>
public sealed class DieAnimController : TrackableStateMachineBehaviour
{
    /// <summary>
    /// Starts with a bracket because it goes on from the animator's name in the logged sentence.
    /// </summary>
    private const string earlyExitMessage =
        "). Проверить - находятся ли переходы в состояния смерти после всех остальных состояний в очереди у AnyState "
        + "(необходимо, чтобы при одновременной возможности перейти в смерть и что-либо ещё, не происходил вначале переход в смерть. "
        + "Т.к. далее сразу произойдёт выход из смерти. А это неприемлемо т.к. нужно дождаться окончания смерти и запечь меш";

    private bool isDead;

    public static event AnimationStateHandler? DyingStarted;

    public static event AnimationStateHandler? DyingEnded;

    public override void OnUpdate(Animator animator, StateInfo state)
    {
        if (state.NormalizedTime >= 1) { EndDying(animator); }
    }

    protected override void OnTrackedStateEnter(Animator animator, StateInfo stateInfo)
    {
        // Cleared on each entry, so that a later death is told of again.
        isDead = false;
        DyingStarted?.Invoke(animator);
    }

    protected override void OnTrackedStateExit(Animator animator, StateInfo stateInfo)
    {
        // Still false here means that no update saw the normalized time reach 1, so the state was
        // left early. The clips of both states are logged to show what it gave way to.
        if (!isDead)
        {
            Log.Error($"Преждевременный выход из анимации смерти ({animator.Name}{earlyExitMessage}");
            LogClips("Cur", animator.CurrentState);
            LogClips("Next", animator.NextState);
        }
        // Whoever waits for the end hears of it even after an early exit.
        EndDying(animator);
    }

    protected override void OnForcedExit(Animator animator) => EndDying(animator);

    private static void LogClips(string which, StateInfo state)
    {
        foreach (var clip in state.State?.Clips ?? [])
        {
            Log.Error($"{which} clip name = {clip.Name}");
        }
    }

    private void EndDying(Animator animator)
    {
        if (isDead) { return; }
        isDead = true;
        DyingEnded?.Invoke(animator);
    }
}
