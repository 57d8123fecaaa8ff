using Shoalkin.Engine.Animation;

/// <summary>Knows who is in the middle of showing that it feels in danger.</summary>
public sealed class DangerOneShotExitChecker : StateBehaviour
{
    private static readonly Dictionary<Animator, int> animatorToState = [];

    public override void OnEnter(Animator animator, StateInfo state) => animatorToState[animator] = state.FullNameHash;

    public override void OnExit(Animator animator, StateInfo state)
    {
        if (animatorToState.GetValueOrDefault(animator) == state.FullNameHash) { animatorToState.Remove(animator); }
    }
}
