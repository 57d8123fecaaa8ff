/*
 * Copies the state's normalized time into DashAttackTime on entry and on each update, and raises
 * static events on entry and exit. These carry no animator, so a listener can't tell whose dash it
 * was.
 */
using Shoalkin.Engine.Animation;

/// <summary>Lets the controller know how far a dash has come.</summary>
public sealed class DashAttackTimeGetter : StateBehaviour
{
    private static readonly AnimatorHash dashAttackTimeHash = new("DashAttackTime");

    public static event Action? Started;

    public static event Action? Ended;

    public override void OnEnter(Animator animator, StateInfo state)
    {
        // Written before Started is raised, so that its listeners already find this dash's time.
        OnUpdate(animator, state);
        Started?.Invoke();
    }

    public override void OnUpdate(Animator animator, StateInfo state) => animator.SetFloat(dashAttackTimeHash, state.NormalizedTime);

    public override void OnExit(Animator animator, StateInfo state) => Ended?.Invoke();
}
