using Newtonsoft.Json;

/// <summary>A combatant's health and whether it lives.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class DamageTakerModel
{
    [JsonProperty] private float _curHealth;
    [JsonProperty] private EntityLifeState _lifeState;

    public DamageTakerModel(float maxHealth)
    {
        MaxHealth = maxHealth;
        CurHealth = maxHealth;
    }

    /// <summary><see cref="LifeStateChanged"/> of everybody, for those whose target changes: an event joined and left with every blow would cost more than the blow.</summary>
    public static event EventHandler<LifeStateChangedArgs>? AnyLifeStateChanged;

    public event EventHandler<LifeStateChangedArgs>? LifeStateChanged;

    public event EventHandler<DamageTakenArgs>? DamageTaken;

    /// <summary>Somebody struck at it, and it had got away.</summary>
    public event EventHandler<DodgedArgs>? Dodged;

    public static event EventHandler<DodgedArgs>? AnyDodged;

    public event EventHandler? HealthRestored;

    public event EventHandler<HealthChangedArgs>? HealthChanged;

    public float LastDodgeTime { get; private set; } = float.NegativeInfinity;

    /// <summary>Kept within 0 and <see cref="MaxHealth"/> when it is written.</summary>
    public float CurHealth
    {
        get => _curHealth;
        set
        {
            float newHealth = value < 0 ? 0 : Math.Min(value, MaxHealth);
            float healthDelta = newHealth - _curHealth;
            if (healthDelta == 0) { return; }
            _curHealth = newHealth;
            HealthChanged?.Invoke(this, new HealthChangedArgs(healthDelta));
            if (healthDelta > 0) { HealthRestored?.Invoke(this, EventArgs.Empty); }
        }
    }

    /// <summary>Lowering it leaves the current health as it is until that is written next.</summary>
    public float MaxHealth { get; set; }

    /// <summary>Within 0..100.</summary>
    public float CurHealthPerc => MaxHealth == 0 ? 0 : CurHealth / MaxHealth * 100;

    public EntityLifeState CurLifeState
    {
        get => _lifeState;
        set
        {
            if (_lifeState == value) { return; }
            var prevState = _lifeState;
            _lifeState = value;
            var change = new LifeStateChangedArgs(prevState, value);
            LifeStateChanged?.Invoke(this, change);
            AnyLifeStateChanged?.Invoke(this, change);
        }
    }

    /// <summary>The dying are not.</summary>
    public bool IsAlive => CurLifeState == EntityLifeState.Active;

    /// <summary>Sets the maximum and leaves the combatant as healthy as before, in proportion.</summary>
    public void ChangeMaxHealth(float maxHealth)
    {
        float part = MaxHealth == 0 ? 1 : CurHealth / MaxHealth;
        MaxHealth = maxHealth;
        CurHealth = part * maxHealth;
    }

    public void NotifyDamageTaken(DamageTakenArgs args) => DamageTaken?.Invoke(this, args);

    public void NotifyDodged(DodgedArgs args)
    {
        LastDodgeTime = Time.Now;
        Dodged?.Invoke(this, args);
        AnyDodged?.Invoke(this, args);
    }

    public readonly record struct LifeStateChangedArgs(EntityLifeState prevState, EntityLifeState newState);

    /// <param name="damageInfo">The hit as it was dealt.</param>
    /// <param name="actualDamage">Health really lost.</param>
    public readonly record struct DamageTakenArgs(DamageInfo damageInfo, float actualDamage);

    public readonly record struct HealthChangedArgs(float healthDelta);

    public readonly record struct DodgedArgs(DamageTakerModel attacker);
}
