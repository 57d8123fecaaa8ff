/// <summary>Lets a fighter of the older generation stun others with its hits, and wakes it from its own stun.</summary>
public abstract class StunController_Legacy : Component, IInitializable
{
    private DamageDealer_Legacy? dealer;
    private DamageTaker_Legacy? taker;
    private float stunEnd = float.NegativeInfinity;

    public static event EventHandler? Spawned;

    public static event EventHandler? Unspawned;

    /// <summary>This one has stunned somebody.</summary>
    public event EventHandler<StunEventArgs>? Stunned;

    public event EventHandler<StunEventArgs>? GotStunned;

    public event EventHandler? StunEnded;

    public static Dictionary<SceneObject, StunController_Legacy> GOToStunController { get; } = [];

    public abstract DamageDealer_Legacy DamageDealer { get; }

    public abstract DamageTaker_Legacy DamageTaker { get; }

    /// <summary>How likely each of its hits stuns, in percent.</summary>
    public abstract float StunChance { get; }

    /// <summary>Seconds.</summary>
    public abstract float StunDuration { get; }

    public virtual bool HasImmunity => DamageTaker.IsInjured;

    /// <summary>The part of a stun that strikes it.</summary>
    public virtual float ReceivedStunTimeMult => 1;

    public Timer StunTimer { get; } = new(0, Timer.StartState.Expired);

    /// <summary>Also by a mini-stun.</summary>
    public bool IsStunned { get; private set; }

    public bool IsMiniStunned { get; private set; }

    /// <summary>Seconds since it was last stunned, 0 as long as it is.</summary>
    public float TimeSinceStun => IsStunned ? 0 : Time.Now - stunEnd;

    public virtual bool CanReceiveStun => DamageTaker.IsAlive && !HasImmunity;

    /// <summary>It can only be stunned for a moment: the last long stun was just now.</summary>
    protected virtual bool IsRecovering => false;

    public virtual void Initialize()
    {
        if (dealer is not null) { return; }
        GOToStunController[SceneObject] = this;
        (dealer, taker) = (DamageDealer, DamageTaker);
        dealer.HitOccured += OnHitOccured;
        taker.changeLifeStateEvent += OnChangeLifeState;
        Spawned?.Invoke(this, EventArgs.Empty);
        OnInitialize();
    }

    /// <summary>Does nothing to whoever cannot be stunned.</summary>
    public void Stun(DamageTaker_Legacy target, bool isMiniStun, float time)
    {
        if (!GOToStunController.TryGetValue(target.SceneObject, out var receiver)) { return; }
        bool wasAlreadyStunned = receiver.IsStunned;
        if (!receiver.ReceiveStun(this, isMiniStun, time)) { return; }
        Stunned?.Invoke(this, new StunEventArgs(this, receiver, isMiniStun, time, wasAlreadyStunned));
    }

    /// <summary>Says whether it worked: a stun never shortens another.</summary>
    public bool ReceiveStun(StunController_Legacy sender, bool isMiniStun, float time)
    {
        float duration = ReceivedStunTimeMult * time;
        if (!CanReceiveStun || (IsRecovering && !isMiniStun) || !(StunTimer.TimeLeft < duration)) { return false; }
        DamageDealer.BreakOff();
        StunTimer.Restart(duration);
        bool wasAlreadyStunned = IsStunned;
        IsMiniStunned = isMiniStun;
        IsStunned = true;
        OnReceiveStun(sender, isMiniStun, duration);
        GotStunned?.Invoke(this, new StunEventArgs(sender, this, isMiniStun, duration, wasAlreadyStunned));
        return true;
    }

    public void RemoveStun()
    {
        if (!IsStunned) { return; }
        IsStunned = IsMiniStunned = false;
        stunEnd = Time.Now;
        StunTimer.SetToZero();
        StunEnded?.Invoke(this, EventArgs.Empty);
    }

    protected sealed override void OnUpdate()
    {
        if (!IsStunned) { return; }
        StunTimer.Tick(Time.Delta);
        if (StunTimer.Expired || HasImmunity) { RemoveStun(); }
    }

    protected override void OnDestroy()
    {
        if (dealer is null) { return; }
        GOToStunController.Remove(SceneObject);
        dealer.HitOccured -= OnHitOccured;
        taker!.changeLifeStateEvent -= OnChangeLifeState;
        Unspawned?.Invoke(this, EventArgs.Empty);
    }

    protected virtual void OnInitialize() { }

    protected virtual void OnReceiveStun(StunController_Legacy sender, bool isMiniStun, float time) { }

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (hit.target is not { IsAlive: true } target) { return; }
        if (Dice.Float(0, 100) < StunChance) { Stun(target, false, StunDuration); }
    }

    private void OnChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState) => RemoveStun();

    /// <param name="sender">Who stunned.</param>
    /// <param name="target">Who was stunned.</param>
    /// <param name="isMiniStun">A short one.</param>
    /// <param name="time">Seconds: for the one who stuns as asked for, for the one who is stunned as it will be.</param>
    /// <param name="wasAlreadyStunned">This one took the place of another.</param>
    public readonly record struct StunEventArgs(
        StunController_Legacy sender, StunController_Legacy target, bool isMiniStun, float time, bool wasAlreadyStunned);
}
