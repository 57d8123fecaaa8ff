using Shoalkin.Engine.Animation;

/// <summary>The health of a living creature: it flinches, can lie wounded in place of dying, dies with an animation, and recovers.</summary>
public abstract class PersonDamageTaker : DamageTaker
{
    private static readonly AnimatorHash attackTag = new("Attack");
    private static readonly AnimatorHash takeDamageTag = new("TakeDamage");

    private readonly DeathTiming death = new();

    protected PersonDamageTaker()
    {
        death.AnimationEnded += () => death.CountIn(DeathTimeOffset);
        death.Over += () => ChangeState(EntityLifeState.Destroyed);
    }

    public abstract IncapacitationModel IncapacitationModel { get; }

    public abstract Animator Animator { get; }

    public abstract bool HasDieAnimation { get; }

    /// <summary>Seconds between the end of the death animation and destruction; the greatest number for never.</summary>
    public virtual float DeathTimeOffset => 0;

    public abstract bool IsInCombat { get; }

    /// <summary>Percent of the maximum per second, out of combat.</summary>
    public abstract float HealthRegenPerc { get; }

    /// <summary>Percent of the maximum per second, in combat.</summary>
    public abstract float CombatHealthRegenPerc { get; }

    public override void Die()
    {
        ChangeState(EntityLifeState.Collapsing);
        if (!HasDieAnimation)
        {
            ChangeState(EntityLifeState.Destroyed);
            return;
        }
        death.Begin(Animator, GetDieTrigger());
    }

    /// <summary>Whoever lives again must not be killed by the end of its old death.</summary>
    public void ForgetDying() => death.Forget();

    /// <summary>Whoever gets another body while it dies goes on dying in the new one.</summary>
    public void ChangeBody(Action change)
    {
        bool isDying = death.IsAnimating;
        if (isDying) { ForgetDying(); }
        change();
        if (isDying) { death.Begin(Animator, GetDieTrigger()); }
    }

    protected override void OnUpdate()
    {
        UpdateIncapacitation();
        death.Update(Time.Delta);
        if (IsAlive) { Regenerate(); }
    }

    protected override void OnDestroy() => death.CutShort();

    /// <summary>A hit that would kill leaves its victim wounded; the next one does not.</summary>
    protected override void ApplyDamageAbsorption(ref DamageInfo damageInfo)
    {
        float threshold = IncapacitationModel.IncapacitateHealthThreshold;
        if (!IncapacitationModel.CanBeIncapacitated || CurHealth - damageInfo.damage > threshold) { return; }
        damageInfo.damage = Math.Clamp(CurHealth - threshold, threshold, MathF.Max(threshold, MaxHealth));
    }

    protected override void OnTakeDamage(DamageInfo damageInfo, float healthDelta)
    {
        if (damageInfo.damageDealer is null || !Animator.Exists() || IncapacitationModel.IsIncapacitated) { return; }
        bool isBusy = Animator.IsPlaying(attackTag, AnimatorCheckObject.Tag)
            || Animator.IsPlayingNext(attackTag, AnimatorCheckObject.Tag)
            || Animator.IsPlaying(takeDamageTag, AnimatorCheckObject.Tag);
        if (!isBusy) { SetTrigger(GetTakeDamageTrigger()); }
    }

    protected override void OnRevive()
    {
        ForgetDying();
        IncapacitationModel.IsIncapacitated = false;
        SetTrigger(GetRespawnTrigger());
    }

    protected abstract string? GetTakeDamageTrigger();

    protected abstract string? GetDieTrigger();

    protected abstract string? GetRespawnTrigger();

    private void UpdateIncapacitation()
    {
        float threshold = IncapacitationModel.IncapacitateHealthThreshold;
        IncapacitationModel.IsIncapacitated = IncapacitationModel.CanBeIncapacitated
            && IsAlive
            && (CurHealth <= threshold || CurHealth.NearlyEqual(threshold));
    }

    private void Regenerate()
    {
        float rate = IsInCombat ? CombatHealthRegenPerc : HealthRegenPerc;
        if (IsInCombat && IncapacitationModel.IsIncapacitated) { return; }
        Heal(rate / 100 * MaxHealth * Time.Delta);
    }

    private void SetTrigger(string? trigger)
    {
        if (!string.IsNullOrEmpty(trigger)) { Animator.SetTrigger(trigger); }
    }
}
