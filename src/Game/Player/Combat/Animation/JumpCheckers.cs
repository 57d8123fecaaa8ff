using Shoalkin.Engine.Animation;

/// <summary>Lets the controller know by a flag that it is in a certain state.</summary>
public abstract class StateFlag(string parameter) : StateBehaviour
{
    protected int Parameter { get; } = Animator.Hash(parameter);

    public override void OnEnter(Animator animator, StateInfo state) => animator.SetBool(Parameter, true);

    public override void OnExit(Animator animator, StateInfo state) => animator.SetBool(Parameter, false);
}

public sealed class JumpStartChecker() : StateFlag("IsJumpStart");

public sealed class JumpLandChecker() : StateFlag("IsJumpLand");

public sealed class JumpStateChecker() : StateFlag("IsJumpState")
{
    private static readonly AnimatorHash jumpHash = new("Jump");

    public override void OnUpdate(Animator animator, StateInfo state)
    {
        if (!animator.IsInTransition || animator.IsPlayingNext(jumpHash)) { animator.SetBool(Parameter, true); }
    }
}

/// <summary>A flight that was to end in an attack has ended.</summary>
public sealed class AttackFlyAnimationSwitcher : StateBehaviour
{
    private static readonly AnimatorHash needAttackFlyHash = new("NeedAttackFly");

    public override void OnExit(Animator animator, StateInfo state) => animator.SetBool(needAttackFlyHash, false);
}
