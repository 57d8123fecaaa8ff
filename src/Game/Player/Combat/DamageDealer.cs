using Shoalkin.Engine.Animation;

/// <summary>
/// Lets a combatant attack. The damage is worked out at the start and lands at a moment of the attack's animation; the
/// next attack has to wait for both the animation and the pause that the attack speed asks for.
/// </summary>
public abstract class DamageDealer : Component
{
    private CombatEntityRegistry combatEntityRegistry = null!;
    private float attackTimer;
    private Animator? animatorOnStartAttack;
    private string? startedTrigger;
    private Action? attackAnimationEndCallback;
    private Action<DamageInfo>? hitCallback;

    public abstract DamageDealerModel DamageDealerModel { get; }

    public abstract float AttackPower { get; }

    /// <summary>Attacks per second.</summary>
    public abstract float AttackSpeed { get; }

    public abstract Animator Animator { get; }

    /// <summary>Percentage by which a critical hit is harder.</summary>
    public abstract float CritDamageMod { get; }

    public abstract bool IsAttackTimerPaused { get; }

    public bool IsAttackAnimationPlaying { get; private set; }

    /// <summary>The hit that has yet to land.</summary>
    public DamageInfo? DelayedHitInfo { get; private set; }

    public DamageInfo? LastAttackInfo { get; private set; }

    public string? LastAttackTrigger { get; private set; }

    /// <summary>The last attack was aimed at somebody alive.</summary>
    public bool LastAttackHitTarget { get; private set; }

    public float DamagePerSecond => AttackPower * AttackSpeed;

    /// <summary>An attack is under way that is aimed at somebody.</summary>
    public bool IsAttackingWithHit => DelayedHitInfo?.damageTaker is not null;

    /// <summary>Ready for the next attack.</summary>
    public virtual bool CanAttack => attackTimer.NearlyEqual(0) && !IsAttackAnimationPlaying;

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
        animatorOnStartAttack = Animator;

        LastAttackHitTarget = target is { CurLifeState: EntityLifeState.Active };
        var hit = LastAttackHitTarget
            ? PrepareHit(target!, damageDealer, damageTypeFlags)
            : new DamageInfo(0, DamageType.Miss, DamageDealerModel, null);
        LastAttackInfo = DelayedHitInfo = damageDealer.curAttackDamageInfo = hit;

        startedTrigger = GetAttackTrigger();
        if (!string.IsNullOrEmpty(startedTrigger))
        {
            Animator.SetTrigger(startedTrigger);
            LastAttackTrigger = startedTrigger;
        }
        damageDealer.NotifyAttackStarted(new DamageDealerModel.AttackStartArgs(hit));
        attackTimer = 1 / AttackSpeed;
    }

    /// <summary>Hits at once, without an animation.</summary>
    public void DealDamage(DamageInfo damageInfo)
    {
        if (damageInfo.damageTaker is not { CurLifeState: EntityLifeState.Active } target) { return; }
        if (!combatEntityRegistry.DamageTakerModelControllerMap.TryGetValue(target, out var taker)) { return; }

        // The target may absorb some of it; the news tell of the hit as it was dealt.
        var received = damageInfo;
        taker.TakeDamage(ref received);
        if (target.CurLifeState != EntityLifeState.Active)
        {
            damageInfo.damageDealer?.NotifyTargetDestroyed(new DamageDealerModel.TargetDestroyedArgs(damageInfo));
        }
    }

    public void CancelDelayedHit()
    {
        if (DelayedHitInfo is not { } hit) { return; }
        OnCancelDelayedHit();
        ForgetHit(hit);
        hitCallback = null;
        if (hit.damageDealer is not { } dealer) { return; }
        dealer.curAttackDamageInfo = null;
        dealer.NotifyDelayedHitCanceled(new DamageDealerModel.DelayedHitCanceledArgs(hit));
    }

    public void CancelAttack()
    {
        CancelDelayedHit();
        if (IsAttackAnimationPlaying) { OnAttackEndAnimation(animatorOnStartAttack); }
    }

    protected override void OnStart()
    {
        AttackAnimationController.hitRegistrationEvent += OnHitRegistration;
        AttackAnimationController.startAnimationEvent += OnAttackStartAnimation;
        AttackAnimationController.endAnimationEvent += OnAttackEndAnimation;
    }

    protected override void OnDestroy()
    {
        AttackAnimationController.hitRegistrationEvent -= OnHitRegistration;
        AttackAnimationController.startAnimationEvent -= OnAttackStartAnimation;
        AttackAnimationController.endAnimationEvent -= OnAttackEndAnimation;
        if (DelayedHitInfo is { } hit) { ForgetHit(hit); }
    }

    protected override void OnDisable()
    {
        if (ApplicationQuittingChecker.IsQuitting || animatorOnStartAttack is null) { return; }
        CancelDelayedHit();
        OnAttackEndAnimation(animatorOnStartAttack);
    }

    protected sealed override void OnUpdate()
    {
        if (attackTimer > 0 && !IsAttackTimerPaused) { attackTimer = MathF.Max(0, attackTimer - Time.Delta); }
        if (IsAttackAnimationPlaying)
        {
            // Another skin has another animator, which knows nothing of this attack.
            if (Animator != animatorOnStartAttack) { OnAttackEndAnimation(animatorOnStartAttack); }
        }
        else if (animatorOnStartAttack is not null && attackTimer == 0)
        {
            GiveUpAttack();
        }
        OnFrame();
    }

    /// <summary>The last thing in the component's frame.</summary>
    protected virtual void OnFrame() { }

    protected abstract string? GetAttackTrigger();

    /// <summary>May add to the kinds of the hit.</summary>
    protected virtual float CalculateDamage(DamageTakerModel target, ref DamageType damageTypeFlags) => AttackPower;

    /// <summary>Comes on top, after a critical hit has been made harder.</summary>
    protected virtual float CalculateExtraDamage(DamageTakerModel target, ref DamageType damageTypeFlags) => 0;

    /// <summary>Within 0..100.</summary>
    protected abstract float CalculateCritChancePercent(DamageTakerModel target);

    protected virtual void OnCancelDelayedHit() { }

    private DamageInfo PrepareHit(DamageTakerModel target, DamageDealerModel damageDealer, DamageType flags)
    {
        float damage = CalculateDamage(target, ref flags);
        if (Dice.Float(0, 100) < CalculateCritChancePercent(target)) { flags |= DamageType.Critical; }
        if ((flags & DamageType.Critical) != 0) { damage *= 1 + (CritDamageMod / 100); }
        damage += CalculateExtraDamage(target, ref flags);
        target.LifeStateChanged += OnDelayerHitTargetChangeLifeState;
        return new DamageInfo(damage, flags, damageDealer, target);
    }

    private void ForgetHit(DamageInfo hit)
    {
        if (hit.damageTaker is { } target) { target.LifeStateChanged -= OnDelayerHitTargetChangeLifeState; }
        DelayedHitInfo = null;
    }

    private void OnAttackStartAnimation(AttackStartEventArgs args)
    {
        if (args.animator == animatorOnStartAttack) { IsAttackAnimationPlaying = true; }
    }

    private void OnHitRegistration(Animator animator)
    {
        if (animator != animatorOnStartAttack) { return; }
        if (DelayedHitInfo is not { damageTaker: { } target } hit)
        {
            CancelDelayedHit();
            return;
        }

        ForgetHit(hit);
        float health = target.CurHealth;
        DealDamage(hit);
        hit.damageDealer?.NotifyHitInflicted(new DamageDealerModel.HitOccurredArgs(hit, health - target.CurHealth));
        var callback = hitCallback;
        hitCallback = null;
        callback?.Invoke(hit);
    }

    private void OnAttackEndAnimation(Animator? animator)
    {
        if (animatorOnStartAttack is null || animator != animatorOnStartAttack) { return; }
        animatorOnStartAttack = null;
        if (DelayedHitInfo is { } hit) { ForgetHit(hit); }
        IsAttackAnimationPlaying = false;
        hitCallback = null;
        var callback = attackAnimationEndCallback;
        attackAnimationEndCallback = null;
        callback?.Invoke();
        DamageDealerModel.curAttackDamageInfo = null;
        DamageDealerModel.NotifyAttackFinished(default);
    }

    /// <summary>The animation never came, for want of a trigger or because the skin was changed. Nobody may wait for it for ever.</summary>
    private void GiveUpAttack()
    {
        if (!string.IsNullOrEmpty(startedTrigger) && animatorOnStartAttack.Exists()) { animatorOnStartAttack.ResetTrigger(startedTrigger); }
        CancelDelayedHit();
        OnAttackEndAnimation(animatorOnStartAttack);
    }

    private void OnDelayerHitTargetChangeLifeState(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (args.newState != EntityLifeState.Active) { CancelDelayedHit(); }
    }
}
