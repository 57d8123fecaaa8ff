using Shoalkin.Engine.Animation;

/// <summary>A flight that was to end in an attack has ended.</summary>
public sealed class AttackFlyAnimationSwitcher : StateBehaviour
{
    private static readonly AnimatorHash needAttackFlyHash = new("NeedAttackFly");

    public override void OnExit(Animator animator, StateInfo state) => animator.SetBool(needAttackFlyHash, false);
}
