using Shoalkin.Engine.Animation;

public delegate void AnimationStateHandler(Animator animator);

/// <param name="animator">Whose attack begins.</param>
/// <param name="stateInfo">The state as it was entered.</param>
public readonly record struct AttackStartEventArgs(Animator animator, StateInfo stateInfo);

/// <summary>
/// Stands on every attack state: fits the animation into the attack speed and tells when the attack begins, lands and
/// ends. Everybody hears of every attack and knows its own by the animator.
/// </summary>
public sealed class AttackAnimationController : TrackableStateMachineBehaviour
{
    private static readonly AnimatorHash attackSpeedHash = new("AttackSpeed");

    private bool hitRegistrated;
    private float hitRegistrationNormalizedTime;

    /// <summary>At which it plays once the blow has landed.</summary>
    private float fullSpeed = 1;

    public static event Action<AttackStartEventArgs>? startAnimationEvent;

    /// <summary>The blow lands: at its moment of the animation, or when that is cut short before.</summary>
    public static event AnimationStateHandler? hitRegistrationEvent;

    public static event AnimationStateHandler? endAnimationEvent;

    public override void OnUpdate(Animator animator, StateInfo state)
    {
        if (state.NormalizedTime >= hitRegistrationNormalizedTime) { RegisterHit(animator); }
    }

    protected override void OnTrackedStateEnter(Animator animator, StateInfo stateInfo)
    {
        float attackSpeed, hitPercentage, haste = 1;
        if (Npc.AnimatorToNpc.TryGetValue(animator, out var npc))
        {
            var config = NpcManager.Required.npcCombatConfig;
            (attackSpeed, hitPercentage, haste) = (config.attackSpeed, config.hitRegistrationAnimPerc, npc.DamageDealer.Haste);
        }
        else
        {
            var config = PlayerManager.Required.combatConfig;
            (attackSpeed, hitPercentage) = (config.attackSpeed, config.hitRegistrationAnimPerc);
        }

        // Never slower than it was made, but for the warning to a beginner: a short attack is followed by a pause.
        float clip = stateInfo.Length * stateInfo.Speed;
        fullSpeed = Math.Clamp(clip * attackSpeed, 1, float.MaxValue);
        animator.SetFloat(attackSpeedHash, fullSpeed * haste);
        hitRegistrationNormalizedTime = hitPercentage / 100;
        startAnimationEvent?.Invoke(new AttackStartEventArgs(animator, stateInfo));
    }

    protected override void OnTrackedStateExit(Animator animator, StateInfo stateInfo) => OnForcedExit(animator);

    protected override void OnForcedExit(Animator animator)
    {
        RegisterHit(animator);
        hitRegistrated = false;
        if (animator.Exists()) { animator.SetFloat(attackSpeedHash, 1); }
        endAnimationEvent?.Invoke(animator);
    }

    private void RegisterHit(Animator animator)
    {
        if (hitRegistrated) { return; }
        hitRegistrated = true;
        if (animator.Exists()) { animator.SetFloat(attackSpeedHash, fullSpeed); }
        hitRegistrationEvent?.Invoke(animator);
    }
}
