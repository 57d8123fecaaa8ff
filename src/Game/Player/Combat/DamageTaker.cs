/// <summary>Lets a combatant be hurt, healed, killed and revived. All state is in its model, which everybody else watches.</summary>
public abstract class DamageTaker : Component
{
    public abstract DamageTakerModel DamageTakerModel { get; }

    /// <summary>Health after a revival.</summary>
    public virtual float RespawnHealth => MaxHealth;

    /// <summary>Changing it leaves the combatant as healthy as before, in proportion.</summary>
    public float MaxHealth
    {
        get => DamageTakerModel.MaxHealth;
        set => DamageTakerModel.ChangeMaxHealth(value);
    }

    public float CurHealth
    {
        get => DamageTakerModel.CurHealth;
        set => DamageTakerModel.CurHealth = value;
    }

    public EntityLifeState CurLifeState
    {
        get => DamageTakerModel.CurLifeState;
        set => DamageTakerModel.CurLifeState = value;
    }

    /// <inheritdoc cref="DamageTakerModel.IsAlive"/>
    public bool IsAlive => DamageTakerModel.IsAlive;

    /// <param name="damageInfo">Comes back with what was left of the damage after absorption.</param>
    public void TakeDamage(ref DamageInfo damageInfo)
    {
        if (damageInfo.damage.NearlyEqual(0) || !IsAlive) { return; }
        damageInfo.damage = MathF.Abs(damageInfo.damage);
        ApplyDamageAbsorption(ref damageInfo);
        damageInfo.damage = MathF.Max(damageInfo.damage, 0);

        float before = CurHealth;
        CurHealth = before - damageInfo.damage;
        float healthDelta = CurHealth - before;
        DamageTakerModel.NotifyDamageTaken(new DamageTakerModel.DamageTakenArgs(damageInfo, -healthDelta));
        OnTakeDamage(damageInfo, healthDelta);
        if (CurHealth.NearlyEqual(0)) { Die(); }
    }

    public void Heal(float healthValue)
    {
        if (IsAlive && healthValue > 0) { CurHealth += healthValue; }
    }

    public void Revive()
    {
        ChangeState(EntityLifeState.Active);
        Heal(RespawnHealth);
        OnRevive();
    }

    public virtual void Die()
    {
        ChangeState(EntityLifeState.Collapsing);
        ChangeState(EntityLifeState.Destroyed);
    }

    public virtual void ChangeState(EntityLifeState state) => CurLifeState = state;

    protected abstract void ApplyDamageAbsorption(ref DamageInfo damageInfo);

    /// <param name="damageInfo">The hit as it was received.</param>
    /// <param name="healthDelta">Not above 0.</param>
    protected abstract void OnTakeDamage(DamageInfo damageInfo, float healthDelta);

    protected abstract void OnRevive();
}
