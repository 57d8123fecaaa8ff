using Shoalkin.Engine.Animation;

/// <summary>Ends a variant of idling that has run out. One that is left for another reason stays chosen.</summary>
public sealed class OneShotIdle(int idleType = 1) : StateBehaviour
{
    private static readonly AnimatorHash idleTypeHash = new("IdleType");

    public override void OnUpdate(Animator animator, StateInfo state)
    {
        bool isLeaving = animator.IsInTransition && animator.NextState.NameHash != state.NameHash;
        if (isLeaving && animator.GetInt(idleTypeHash) == idleType) { animator.SetInt(idleTypeHash, 0); }
    }
}
