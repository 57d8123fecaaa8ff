using Shoalkin.Engine.Animation;

/// <summary>Lets a loop go on where it was left. The parameter is the cycle offset of the looped state, too.</summary>
public sealed class LoopedAnimationContinuator(string cycleOffsetVarName = "CombatCycleOffset") : StateBehaviour
{
    private readonly int cycleOffset = Animator.Hash(cycleOffsetVarName);

    public override void OnExit(Animator animator, StateInfo state) =>
        animator.SetFloat(cycleOffset, (animator.GetFloat(cycleOffset) + state.NormalizedTime) % 1);
}
