/// <summary>Lets a combatant attack. A hit lands at a moment of the attack's animation.</summary>
public abstract class DamageDealer : Component
{
    public abstract DamageDealerModel DamageDealerModel { get; }

    /// <summary>Ready for the next attack.</summary>
    public virtual bool CanAttack => throw new NotImplementedException();

    /// <summary>An attack is under way that is aimed at somebody.</summary>
    public bool IsAttackingWithHit => throw new NotImplementedException();

    public void Attack(
        DamageTakerModel? target,
        DamageDealerModel damageDealer,
        DamageType damageTypeFlags,
        Action? endCallback = null,
        Action<DamageInfo>? hitCallback = null) => throw new NotImplementedException();

    /// <summary>Hits at once, without an animation.</summary>
    public void DealDamage(DamageInfo damageInfo) => throw new NotImplementedException();

    public void CancelDelayedHit() => throw new NotImplementedException();

    public void CancelAttack() => throw new NotImplementedException();
}
