using Shoalkin.Engine.Animation;

/// <summary>
/// What a fighter of the older generation strikes with. The damage is worked out at the start of an attack and lands at a
/// moment of its animation.
/// </summary>
public abstract class DamageDealer_Legacy : Component
{
    private readonly AttackTiming timing = new();
    private Action? attackAnimationEndCallback;
    private Action? hitCallback;

    protected DamageDealer_Legacy()
    {
        timing.HitMoment += Land;
        timing.NeverCame += CancelDelayedHit;
        timing.Ended += OnAttackEnded;
    }

    /// <param name="dealer">Who attacks.</param>
    /// <param name="target">None for a blow into the air.</param>
    /// <param name="willHit">Aimed at somebody.</param>
    /// <param name="delayedHit">None when there is nothing to land.</param>
    public delegate void AttackStartHandler(DamageDealer_Legacy dealer, DamageTaker_Legacy? target, bool willHit, HitEventArgs? delayedHit);

    public delegate void KillHandler(DamageDealer_Legacy killer, DamageTaker_Legacy target);

    public static event EventHandler? Spawned;

    public static event EventHandler? Unspawned;

    public static event KillHandler? Killed;

    /// <summary>Whoever was aimed at has got away in time.</summary>
    public static event EventHandler<HitEventArgs>? Missed;

    public event AttackStartHandler? AttackStarted;

    public event Action? AttackEnded;

    /// <summary>The blow lands; its target is still as it was.</summary>
    public event EventHandler<HitEventArgs>? Hitting;

    public event EventHandler<HitEventArgs>? HitOccured;

    /// <summary>The moment of a blow that only looked like one.</summary>
    public event EventHandler<HitEventArgs>? FakeHitOccured;

    public event EventHandler? DelayedHitCanceled;

    /// <summary>All that have started, in that order.</summary>
    public static List<DamageDealer_Legacy> Instances { get; } = [];

    public abstract bool IsInCombat { get; }

    public abstract float AttackPower { get; }

    /// <summary>Attacks per second.</summary>
    public abstract float AttackSpeed { get; }

    public abstract Animator? Animator { get; }

    /// <summary>Percentage by which a critical hit is harder.</summary>
    public abstract float CritDamageMod { get; }

    /// <summary>Meanwhile the pause between attacks does not pass.</summary>
    public abstract bool IsStunned { get; }

    public bool IsAttackAnimationPlaying => timing.IsAnimationPlaying;

    /// <summary>The hit that has yet to land.</summary>
    public HitEventArgs? DelayedHitData { get; private set; }

    public bool IsAttackingWithHit => DelayedHitData is not null;

    /// <summary>The last attack was aimed at somebody.</summary>
    public bool LastAttackHitTarget { get; private set; }

    /// <summary>Whom the last real attack was aimed at.</summary>
    public DamageTaker_Legacy? LastAttackTarget { get; protected set; }

    public string? LastAttackTrigger => timing.LastTrigger;

    /// <summary>The player, its family and its companions.</summary>
    public bool IsOfPlayersPack => this is PlayerDamageDealer_Legacy or FamilyMemberDamageDealer or NPCDamageDealer_Legacy { Npc.Squad.IsCompanion: true };

    /// <summary>Ready for the next attack.</summary>
    public virtual bool CanAttack() => timing.IsReady && AttackSpeed > 0;

    /// <summary>Does nothing unless <see cref="CanAttack"/>.</summary>
    /// <param name="target">None strikes into the air.</param>
    /// <param name="damageTypes">More may be added to them.</param>
    /// <param name="endCallback">Called once when the animation is over.</param>
    /// <param name="hitCallback">Called once when the hit has landed.</param>
    public void Attack(DamageTaker_Legacy? target, DamageTaker_Legacy.DamageTypes damageTypes, Action? endCallback = null, Action? hitCallback = null)
    {
        if (!CanAttack()) { return; }
        CancelDelayedHit();
        this.hitCallback = hitCallback;
        if (target is { IsAlive: true })
        {
            LastAttackTarget = target;
            DelayedHitData = PrepareHit(target, damageTypes);
        }
        Begin(target, endCallback);
    }

    /// <summary>Looks like an attack and hurts nobody.</summary>
    public void FakeAttack(DamageTaker_Legacy? target, Action? endCallback = null)
    {
        if (!CanAttack()) { return; }
        CancelDelayedHit();
        DelayedHitData = new HitEventArgs(this, target, 0, false, DamageTaker_Legacy.DamageTypes.None, true);
        Begin(target, endCallback);
    }

    /// <summary>Hits at once, without an animation.</summary>
    public void DealDamage(DamageTaker_Legacy target, DamageTaker_Legacy.DamageTypes damageTypes, float damage, DamageTaker_Legacy.DamageCause cause)
    {
        if (!target.IsAlive) { return; }
        target.TakeDamage(cause, damageTypes, damage, this);
        if (!target.IsAlive) { Killed?.Invoke(this, target); }
    }

    public void CancelDelayedHit()
    {
        if (DelayedHitData is null) { return; }
        OnCancelDelayedHit();
        DelayedHitData = null;
        hitCallback = null;
        DelayedHitCanceled?.Invoke(this, EventArgs.Empty);
    }

    public void CancelAttack()
    {
        CancelDelayedHit();
        if (IsAttackAnimationPlaying) { timing.End(); }
    }

    protected override void OnStart()
    {
        timing.Listen();
        DamageTaker_Legacy.AnyLifeStateChanged += OnLifeStateChanged;
        Instances.Add(this);
        Spawned?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnDestroy()
    {
        timing.StopListening();
        DamageTaker_Legacy.AnyLifeStateChanged -= OnLifeStateChanged;
        DelayedHitData = null;
        Instances.Remove(this);
        Unspawned?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnDisable()
    {
        if (ApplicationQuittingChecker.IsQuitting) { return; }
        CancelDelayedHit();
        timing.End();
    }

    protected sealed override void OnUpdate()
    {
        timing.Update(Animator, IsStunned);
        OnDealerUpdate();
    }

    /// <summary>The last thing in the component's frame.</summary>
    protected abstract void OnDealerUpdate();

    protected abstract string? GetAttackTrigger();

    /// <summary>May add to the kinds of the hit.</summary>
    protected virtual float CalculateDamage(DamageTaker_Legacy target, bool isCritical, ref DamageTaker_Legacy.DamageTypes damageTypes) => AttackPower;

    /// <summary>Comes on top, after a critical hit has been made harder.</summary>
    protected virtual float CalculateExtraDamage(DamageTaker_Legacy target, ref DamageTaker_Legacy.DamageTypes damageTypes) => 0;

    /// <summary>Within 0..100.</summary>
    protected abstract float CalculateCritChancePercent(DamageTaker_Legacy target);

    protected virtual void OnCancelDelayedHit() { }

    /// <summary>Seconds from the beginning of an attack until the next one may begin.</summary>
    protected virtual float NextPause() => 1 / AttackSpeed;

    /// <summary>A blow lands, whether its target is still there or not.</summary>
    protected virtual void OnLanding(in HitEventArgs hit) { }

    /// <summary>Asked when the blow lands: whoever has got away in time is not hit.</summary>
    public virtual bool StillReaches(DamageTaker_Legacy target) => true;

    /// <summary>The moment at which a blow lands, or goes into the air.</summary>
    protected void Land()
    {
        if (DelayedHitData is not { } hit || !hit.target.Exists())
        {
            CancelDelayedHit();
            return;
        }
        if (!hit.isFakeAttack) { OnLanding(hit); }
        if (!hit.isFakeAttack && !StillReaches(hit.target))
        {
            Miss(hit);
            return;
        }

        // From here on nobody can cancel it.
        DelayedHitData = null;
        if (hit.isFakeAttack)
        {
            FakeHitOccured?.Invoke(this, hit);
            return;
        }
        bool wasAlive = hit.target.IsAlive;
        Hitting?.Invoke(this, hit);
        hit.target.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, hit.damageTypes, hit.damage, this);
        HitOccured?.Invoke(this, hit);
        if (wasAlive && !hit.target.IsAlive) { Killed?.Invoke(this, hit.target); }
        var callback = hitCallback;
        hitCallback = null;
        callback?.Invoke();
    }

    /// <summary>Somebody has stopped it in the middle of a blow.</summary>
    public virtual void BreakOff() => CancelDelayedHit();

    protected void Miss(in HitEventArgs hit)
    {
        CancelDelayedHit();
        Missed?.Invoke(this, hit);
    }

    private HitEventArgs PrepareHit(DamageTaker_Legacy target, DamageTaker_Legacy.DamageTypes damageTypes)
    {
        bool isCritical = Dice.Float(0, 100) < CalculateCritChancePercent(target);
        float damage = CalculateDamage(target, isCritical, ref damageTypes);
        if (isCritical)
        {
            damage = MathUtils.Modify(damage, CritDamageMod);
            damageTypes |= DamageTaker_Legacy.DamageTypes.Critical;
        }
        damage += CalculateExtraDamage(target, ref damageTypes);
        return new HitEventArgs(this, target, damage, isCritical, damageTypes, false);
    }

    private void Begin(DamageTaker_Legacy? target, Action? endCallback)
    {
        attackAnimationEndCallback = endCallback;
        timing.Begin(Animator, GetAttackTrigger());
        LastAttackHitTarget = target is not null;
        AttackStarted?.Invoke(this, target, LastAttackHitTarget, DelayedHitData);
        timing.Rest(NextPause());
    }

    private void OnAttackEnded()
    {
        DelayedHitData = null;
        hitCallback = null;
        var callback = attackAnimationEndCallback;
        attackAnimationEndCallback = null;
        callback?.Invoke();
        AttackEnded?.Invoke();
    }

    private void OnLifeStateChanged(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        if (newState != DamageTaker_Legacy.LifeState.Alive && DelayedHitData?.target == taker) { CancelDelayedHit(); }
    }

    /// <param name="attacker">Who strikes.</param>
    /// <param name="target">None for a blow into the air.</param>
    /// <param name="damage">What the target will have to take.</param>
    /// <param name="isCritical">It is harder than others.</param>
    /// <param name="damageTypes">How it hurts.</param>
    /// <param name="isFakeAttack">It will not hurt at all.</param>
    public readonly record struct HitEventArgs(
        DamageDealer_Legacy attacker,
        DamageTaker_Legacy? target,
        float damage,
        bool isCritical,
        DamageTaker_Legacy.DamageTypes damageTypes,
        bool isFakeAttack);
}
