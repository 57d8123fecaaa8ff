using Shoalkin.Engine.Animation;
using Tovik;

/// <summary>Whoever draws back for a blow and was hit a moment before goes on: a flinch would take the place of the blow.</summary>
public sealed class Unflinching : StateBehaviour
{
    public override void OnEnter(Animator animator, StateInfo state) => animator.ResetTrigger(AnimationHashes.takeDamage);
}
