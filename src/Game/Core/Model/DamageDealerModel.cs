using Newtonsoft.Json;

/// <summary>A combatant as an attacker. The damage dealer components drive it; everybody else listens.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class DamageDealerModel(float attackPower)
{
    public float attackPower = attackPower;

    /// <summary>The attack in progress, from its start until it is cancelled or its animation ends.</summary>
    public DamageInfo? curAttackDamageInfo;

    public event EventHandler<AttackStartArgs>? AttackStarted;

    /// <summary>A hit took its target out of the active state; comes before <see cref="HitInflicted"/>.</summary>
    public event EventHandler<TargetDestroyedArgs>? TargetDestroyed;

    public event EventHandler<HitOccurredArgs>? HitInflicted;

    public static event EventHandler<HitOccurredArgs>? AnyHitInflicted;

    public event EventHandler<DelayedHitCanceledArgs>? DelayedHitCanceled;

    public event EventHandler<AttackFinishedArgs>? AttackFinished;

    public void NotifyAttackStarted(AttackStartArgs args) => AttackStarted?.Invoke(this, args);

    public void NotifyTargetDestroyed(TargetDestroyedArgs args) => TargetDestroyed?.Invoke(this, args);

    public void NotifyHitInflicted(HitOccurredArgs args)
    {
        HitInflicted?.Invoke(this, args);
        AnyHitInflicted?.Invoke(this, args);
    }

    public void NotifyDelayedHitCanceled(DelayedHitCanceledArgs args) => DelayedHitCanceled?.Invoke(this, args);

    public void NotifyAttackFinished(AttackFinishedArgs args) => AttackFinished?.Invoke(this, args);

    public readonly record struct AttackStartArgs(DamageInfo damageInfo);

    public readonly record struct TargetDestroyedArgs(DamageInfo damageInfo);

    /// <param name="damageInfo">The hit as it was dealt.</param>
    /// <param name="actualDamage">Health that the target really lost.</param>
    public readonly record struct HitOccurredArgs(DamageInfo damageInfo, float actualDamage);

    public readonly record struct DelayedHitCanceledArgs(DamageInfo damageInfo);

    public readonly record struct AttackFinishedArgs;
}
