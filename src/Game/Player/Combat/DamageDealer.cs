using Shoalkin.Engine.Animation;

/// <summary>
/// Lets a combatant attack. The damage is worked out at the start and lands at a moment of the attack's animation; the
/// next attack has to wait for both the animation and the pause that the attack speed asks for.
/// </summary>
public abstract class DamageDealer : Component
{
    private readonly AttackTiming timing = new();
    private CombatEntityRegistry combatEntityRegistry = null!;
    private Action? attackAnimationEndCallback;
    private Action<DamageInfo>? hitCallback;

    protected DamageDealer()
    {
        timing.HitMoment += OnHitMoment;
        timing.NeverCame += CancelDelayedHit;
        timing.Ended += OnAttackEnded;
    }

    public abstract DamageDealerModel DamageDealerModel { get; }

    /// <summary>The attacker's own.</summary>
    public abstract DamageTakerModel DamageTakerModel { get; }

    public abstract float AttackPower { get; }

    /// <summary>Attacks per second.</summary>
    public abstract float AttackSpeed { get; }

    public abstract Animator Animator { get; }

    /// <summary>Percentage by which a critical hit is harder.</summary>
    public abstract float CritDamageMod { get; }

    public abstract bool IsAttackTimerPaused { get; }

    public bool IsAttackAnimationPlaying => timing.IsAnimationPlaying;

    /// <summary>The hit that has yet to land.</summary>
    public DamageInfo? DelayedHitInfo { get; private set; }

    /// <summary>The last attack was aimed at somebody alive.</summary>
    public bool LastAttackHitTarget { get; private set; }

    /// <summary>An attack is under way that is aimed at somebody.</summary>
    public bool IsAttackingWithHit => DelayedHitInfo?.damageTaker is not null;

    /// <summary>Ready for the next attack.</summary>
    public virtual bool CanAttack => timing.IsReady;

    public void Construct(CombatEntityRegistry combatEntityRegistry) => this.combatEntityRegistry = combatEntityRegistry;

    /// <summary>Does nothing unless <see cref="CanAttack"/>. Without a living target the attack strikes the water.</summary>
    public void Attack(
        DamageTakerModel? target,
        DamageDealerModel damageDealer,
        DamageType damageTypeFlags,
        Action? endCallback = null,
        Action<DamageInfo>? hitCallback = null)
    {
        if (!CanAttack) { return; }
        attackAnimationEndCallback = endCallback;
        this.hitCallback = hitCallback;

        LastAttackHitTarget = target is { IsAlive: true };
        var hit = LastAttackHitTarget
            ? PrepareHit(target!, damageDealer, damageTypeFlags)
            : new DamageInfo(0, DamageType.Miss, DamageDealerModel, null);
        DelayedHitInfo = damageDealer.curAttackDamageInfo = hit;

        timing.Begin(Animator, GetAttackTrigger());
        damageDealer.NotifyAttackStarted(new DamageDealerModel.AttackStartArgs(hit));
        timing.Rest(NextPause());
    }

    /// <summary>Hits at once, without an animation.</summary>
    public void DealDamage(DamageInfo damageInfo)
    {
        if (damageInfo.damageTaker is not { IsAlive: true } target) { return; }
        if (!combatEntityRegistry.DamageTakerModelControllerMap.TryGetValue(target, out var taker)) { return; }

        // The target may absorb some of it; the news tell of the hit as it was dealt.
        var received = damageInfo;
        taker.TakeDamage(ref received);
        if (!target.IsAlive)
        {
            damageInfo.damageDealer?.NotifyTargetDestroyed(new DamageDealerModel.TargetDestroyedArgs(damageInfo));
        }
    }

    public void CancelDelayedHit()
    {
        if (DelayedHitInfo is not { } hit) { return; }
        OnCancelDelayedHit();
        DelayedHitInfo = null;
        hitCallback = null;
        if (hit.damageDealer is not { } dealer) { return; }
        dealer.curAttackDamageInfo = null;
        dealer.NotifyDelayedHitCanceled(new DamageDealerModel.DelayedHitCanceledArgs(hit));
    }

    public void CancelAttack()
    {
        CancelDelayedHit();
        if (IsAttackAnimationPlaying) { timing.End(); }
    }

    protected override void OnStart()
    {
        timing.Listen();
        DamageTakerModel.AnyLifeStateChanged += OnLifeStateChanged;
    }

    protected override void OnDestroy()
    {
        timing.StopListening();
        DamageTakerModel.AnyLifeStateChanged -= OnLifeStateChanged;
        DelayedHitInfo = null;
    }

    protected override void OnDisable()
    {
        if (ApplicationQuittingChecker.IsQuitting || !timing.IsUnderWay) { return; }
        CancelDelayedHit();
        timing.End();
    }

    protected sealed override void OnUpdate()
    {
        timing.Update(Animator, IsAttackTimerPaused);
        OnFrame();
    }

    /// <summary>The last thing in the component's frame.</summary>
    protected virtual void OnFrame() { }

    protected abstract string? GetAttackTrigger();

    /// <summary>Seconds from the beginning of an attack until the next one may begin.</summary>
    protected virtual float NextPause() => 1 / AttackSpeed;

    /// <summary>May add to the kinds of the hit.</summary>
    protected virtual float CalculateDamage(DamageTakerModel target, ref DamageType damageTypeFlags) => AttackPower;

    /// <summary>Comes on top, after a critical hit has been made harder.</summary>
    protected virtual float CalculateExtraDamage(DamageTakerModel target, ref DamageType damageTypeFlags) => 0;

    /// <summary>The last word on a hit's damage.</summary>
    protected virtual float LimitDamage(float damage, DamageTakerModel target, DamageType damageTypeFlags) => damage;

    /// <summary>Within 0..100.</summary>
    protected abstract float CalculateCritChancePercent(DamageTakerModel target);

    protected virtual void OnCancelDelayedHit() { }

    /// <summary>Asked when the blow lands: whoever got away in time is missed.</summary>
    protected virtual bool StillReaches(DamageTakerModel target) => true;

    private DamageInfo PrepareHit(DamageTakerModel target, DamageDealerModel damageDealer, DamageType flags)
    {
        float damage = CalculateDamage(target, ref flags);
        if (Dice.Float(0, 100) < CalculateCritChancePercent(target)) { flags |= DamageType.Critical; }
        if ((flags & DamageType.Critical) != 0) { damage *= 1 + (CritDamageMod / 100); }
        damage += CalculateExtraDamage(target, ref flags);
        return new DamageInfo(LimitDamage(damage, target, flags), flags, damageDealer, target);
    }

    private void OnHitMoment()
    {
        if (DelayedHitInfo is not { damageTaker: { } target } hit || !StillReaches(target))
        {
            Miss();
            return;
        }

        DelayedHitInfo = null;
        float health = target.CurHealth;
        DealDamage(hit);
        hit.damageDealer?.NotifyHitInflicted(new DamageDealerModel.HitOccurredArgs(hit, health - target.CurHealth));
        var callback = hitCallback;
        hitCallback = null;
        callback?.Invoke(hit);
    }

    private void Miss()
    {
        var dodger = DelayedHitInfo?.damageTaker;
        CancelDelayedHit();
        dodger?.NotifyDodged(new DamageTakerModel.DodgedArgs(DamageTakerModel));
    }

    private void OnAttackEnded()
    {
        DelayedHitInfo = null;
        hitCallback = null;
        var callback = attackAnimationEndCallback;
        attackAnimationEndCallback = null;
        callback?.Invoke();
        DamageDealerModel.curAttackDamageInfo = null;
        DamageDealerModel.NotifyAttackFinished(default);
    }

    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (args.newState == EntityLifeState.Active || DelayedHitInfo is not { } hit) { return; }
        // An attack that is cut short lands all the same, but nobody bites on in death. Whoever had got away by then was missed.
        if (sender == DamageTakerModel && hit.damageTaker is { } target && !StillReaches(target)) { Miss(); }
        else if (sender == DamageTakerModel || sender == hit.damageTaker) { CancelDelayedHit(); }
    }
}
