using Shoalkin.Engine.Animation;

/// <summary>The health of a fighter of the older generation, kept as a part of its maximum.</summary>
public abstract class DamageTaker_Legacy : Component
{
    private const string deathTag = "OnDeath";

    private readonly DeathTiming death = new();
    private bool prevIsInjured;

    protected DamageTaker_Legacy()
    {
        death.AnimationStarted += () => DeathAnimationStarted?.Invoke(this, EventArgs.Empty);
        death.AnimationEnded += OnDeathAnimationEnded;
        death.Over += () => ChangeState(LifeState.Dead);
    }

    public delegate void ChangeHealthHandler(DamageTaker_Legacy taker, float healthDelta);

    public delegate void ChangeLifeStateHandler(DamageTaker_Legacy taker, LifeState newState);

    public static event Action<DamageTaker_Legacy>? spawnEvent;

    public static event Action<DamageTaker_Legacy>? unspawnEvent;

    /// <summary>Tells of everybody what <see cref="changeLifeStateEvent"/> tells of one. Listening to another one with each blow would cost more than the blow.</summary>
    public static event ChangeLifeStateHandler? AnyLifeStateChanged;

    /// <summary>The same for <see cref="Injured"/>.</summary>
    public static event Action<DamageTaker_Legacy>? AnyInjured;

    public event ChangeHealthHandler? changeHealthEvent;

    public event ChangeHealthHandler? healEvent;

    public event Action? respawnEvent;

    public event ChangeLifeStateHandler? changeLifeStateEvent;

    /// <summary>Told at the hit and once more in the next frame.</summary>
    public event Action<DamageTaker_Legacy>? Injured;

    public event EventHandler? InjureRemoved;

    public event EventHandler<DamageTakenEventArgs>? DamageTaken;

    public event EventHandler? HealthSetuped;

    public event EventHandler? DeathAnimationStarted;

    public event EventHandler? DeathAnimationEnded;

    public enum LifeState
    {
        Alive = 0,
        Dying = 1,
        Dead = 2,
    }

    public enum DamageCause
    {
        AttackedByOther = 0,
        LoseHealth = 1,
    }

    [Flags]
    public enum DamageTypes
    {
        None = 0,
        Physical = 1,
        Critical = 2,
        Lightning = 4,
        Fire = 8,
        Poison = 16,
        Stealth = 32,
        StealthCrit = 64,
    }

    /// <summary>All that have started, in that order.</summary>
    public static List<DamageTaker_Legacy> Instances { get; } = [];

    public abstract float MaxHealth { get; set; }

    /// <summary>Within 0..1.</summary>
    public abstract float CurHealthPart { get; set; }

    public abstract Animator? Animator { get; }

    /// <summary>Hits leave it injured in place of killing it.</summary>
    public abstract bool CanBeInjured { get; }

    /// <summary>As long as it can be injured, no hit brings it below this.</summary>
    public abstract float InjureHealth { get; }

    /// <summary>What it heals by when it lives again.</summary>
    public virtual float RespawnHealth => MaxHealth;

    /// <summary>Seconds between the end of the death animation and the moment that it counts; the greatest number for never.</summary>
    public virtual float DeathTimeOffset => 0;

    public LifeState CurLifeState { get; private set; }

    /// <summary>The dying are not.</summary>
    public bool IsAlive => CurLifeState == LifeState.Alive;

    public float CurHealth
    {
        get => CurHealthPart * MaxHealth;
        set => CurHealthPart = value / MaxHealth;
    }

    /// <summary>Within 0..100.</summary>
    public float CurHealthPerc
    {
        get => CurHealthPart * 100;
        set => CurHealthPart = value / 100;
    }

    public bool IsInjured =>
        CanBeInjured && IsAlive && (CurHealth <= InjureHealth || CurHealth.NearlyEqual(InjureHealth));

    public void TakeDamage(DamageCause cause, DamageTypes damageTypes, float damage, DamageDealer_Legacy? attacker)
    {
        if (damage.NearlyEqual(0) || !IsAlive) { return; }
        float absorbed = Math.Clamp(ApplyDamageAbsorption(cause, MathF.Abs(damage), attacker), 0, float.MaxValue);
        bool wasInjured = IsInjured;
        float before = CurHealth;
        CurHealth = Math.Min(Math.Max(before - absorbed, CanBeInjured ? InjureHealth : 0), MaxHealth);

        float healthDelta = CurHealth - before;
        changeHealthEvent?.Invoke(this, healthDelta);
        DamageTaken?.Invoke(this, new DamageTakenEventArgs(attacker, this, absorbed, damageTypes, cause));
        if (IsInjured && !wasInjured) { TellInjured(); }
        OnTakeDamage(cause, absorbed, attacker, healthDelta);
        if (CurHealth > 0) { PlayTakeDamageAnimation(cause); }
        else { Die(true); }
    }

    public void HealFully() => Heal(MaxHealth);

    public void Heal(float healthValue)
    {
        float before = CurHealth;
        if (!IsAlive || !(healthValue > 0) || before >= MaxHealth) { return; }
        CurHealth = Math.Min(before + healthValue, MaxHealth);
        float healthDelta = CurHealth - before;
        changeHealthEvent?.Invoke(this, healthDelta);
        healEvent?.Invoke(this, healthDelta);
        if (prevIsInjured && !IsInjured) { InjureRemoved?.Invoke(this, EventArgs.Empty); }
    }

    /// <summary>For a fighter that is made ready: neither heals nor kills.</summary>
    public void SetupCurHealth(float curHealth)
    {
        float before = CurHealth;
        CurHealth = Math.Min(Math.Max(curHealth, 0), MaxHealth);
        if (CurHealth != before) { changeHealthEvent?.Invoke(this, CurHealth - before); }
        HealthSetuped?.Invoke(this, EventArgs.Empty);
    }

    public void Respawn()
    {
        death.Forget();
        ChangeState(LifeState.Alive);
        Heal(RespawnHealth);
        SetTrigger(GetRespawnTrigger());
        respawnEvent?.Invoke();
    }

    public void Die(bool withAnimation)
    {
        Find<VFXTarget>()?.Play(deathTag);
        death.Forget();
        ChangeState(LifeState.Dying);
        if (withAnimation) { death.Begin(Animator, GetDieTrigger()); }
        else { ChangeState(LifeState.Dead); }
    }

    public virtual void ChangeState(LifeState newState)
    {
        if (newState == CurLifeState) { return; }
        CurLifeState = newState;
        changeLifeStateEvent?.Invoke(this, newState);
        AnyLifeStateChanged?.Invoke(this, newState);
    }

    protected sealed override void OnStart()
    {
        Instances.Add(this);
        OnTakerStart();
        spawnEvent?.Invoke(this);
    }

    protected sealed override void OnDestroy()
    {
        death.Forget();
        OnTakerDestroy();
        Instances.Remove(this);
        unspawnEvent?.Invoke(this);
    }

    protected override void OnUpdate()
    {
        if (IsInjured != prevIsInjured)
        {
            if (IsInjured) { TellInjured(); }
            else { InjureRemoved?.Invoke(this, EventArgs.Empty); }
            prevIsInjured = IsInjured;
        }
        death.Update(Time.Delta);
    }

    protected abstract void OnTakerStart();

    protected abstract void OnTakerDestroy();

    protected abstract string? GetTakeDamageTrigger();

    protected abstract string? GetDieTrigger();

    protected abstract string? GetRespawnTrigger();

    /// <summary>What is left of the damage.</summary>
    protected virtual float ApplyDamageAbsorption(DamageCause cause, float damage, DamageDealer_Legacy? attacker) => damage;

    /// <param name="cause">What hurt.</param>
    /// <param name="damage">After absorption.</param>
    /// <param name="attacker">None when nobody attacked.</param>
    /// <param name="healthDelta">Not above 0.</param>
    protected virtual void OnTakeDamage(DamageCause cause, float damage, DamageDealer_Legacy? attacker, float healthDelta) { }

    private void TellInjured()
    {
        Injured?.Invoke(this);
        AnyInjured?.Invoke(this);
    }

    private void PlayTakeDamageAnimation(DamageCause cause)
    {
        if (cause != DamageCause.AttackedByOther || IsInjured || !Animator.Exists()) { return; }
        bool isBusy = Animator.IsPlaying(AnimationHashes.attack, AnimatorCheckObject.Tag)
            || Animator.IsPlayingNext(AnimationHashes.attack, AnimatorCheckObject.Tag)
            || Animator.IsPlaying(AnimationHashes.takeDamage, AnimatorCheckObject.Tag);
        if (!isBusy) { SetTrigger(GetTakeDamageTrigger()); }
    }

    private void OnDeathAnimationEnded()
    {
        death.CountIn(DeathTimeOffset);
        DeathAnimationEnded?.Invoke(this, EventArgs.Empty);
    }

    private void SetTrigger(string? trigger)
    {
        if (!string.IsNullOrEmpty(trigger) && Animator.Exists()) { Animator.SetTrigger(trigger); }
    }

    /// <param name="damageDealer">None when nobody attacked.</param>
    /// <param name="damageTaker">Who was hurt.</param>
    /// <param name="damage">After absorption.</param>
    /// <param name="damageTypes">As they were dealt.</param>
    /// <param name="damageCause">What hurt.</param>
    public readonly record struct DamageTakenEventArgs(
        DamageDealer_Legacy? damageDealer, DamageTaker_Legacy damageTaker, float damage, DamageTypes damageTypes, DamageCause damageCause);
}
