/// <summary>Lets a combatant be hurt, healed, killed and revived.</summary>
public abstract class DamageTaker : Component
{
    public abstract DamageTakerModel DamageTakerModel { get; }

    public void TakeDamage(ref DamageInfo damageInfo) => throw new NotImplementedException();

    public void Heal(float healthValue) => throw new NotImplementedException();

    public void Revive() => throw new NotImplementedException();

    public virtual void Die() => throw new NotImplementedException();
}
