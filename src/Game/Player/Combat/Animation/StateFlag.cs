using Shoalkin.Engine.Animation;

/// <summary>Lets the controller know by a flag that it is in a certain state.</summary>
public abstract class StateFlag(string parameter) : StateBehaviour
{
    protected int Parameter { get; } = Animator.Hash(parameter);

    public override void OnEnter(Animator animator, StateInfo state) => animator.SetBool(Parameter, true);

    public override void OnExit(Animator animator, StateInfo state) => animator.SetBool(Parameter, false);
}
