/// <summary>A strike that will kill if it lands. It is decided when the attack begins, and forgotten when that comes to nothing.</summary>
internal sealed class FinishingBlow
{
    /// <summary>
    /// Asked at the start of an attack, with the hit that is still to land, so it judges the target
    /// as it is then and not at the impact.
    /// </summary>
    private readonly Func<DamageTaker_Legacy, DamageDealer_Legacy.HitEventArgs, bool> kills;
    private readonly Action<DamageTaker_Legacy> killed;
    private readonly PlayerAttackerHook hook;
    /// <summary>
    /// Belongs to the attack under way: set at its start, used up by the next hit, and dropped if
    /// the hit is canceled or the attack ends.
    /// </summary>
    private bool instantKillDelayed;

    /// <param name="kills">Asked when an attack that can hit begins.</param>
    /// <param name="killed">Told of whoever was finished off.</param>
    public FinishingBlow(Func<DamageTaker_Legacy, DamageDealer_Legacy.HitEventArgs, bool> kills, Action<DamageTaker_Legacy> killed)
    {
        (this.kills, this.killed) = (kills, killed);
        // The hook calls Leave for the old attacker before Listen for a new one, so the two must
        // name the same four events.
        hook = new PlayerAttackerHook(Listen, Leave);
    }

    public void Start() => hook.Start();

    public void Stop() => hook.Stop();

    private void Listen(DamageDealer_Legacy attacker)
    {
        attacker.AttackStarted += OnAttackStarted;
        attacker.HitOccured += OnHitOccured;
        attacker.DelayedHitCanceled += OnDelayedHitCanceled;
        attacker.AttackEnded += OnAttackEnded;
    }

    private void Leave(DamageDealer_Legacy attacker)
    {
        attacker.AttackStarted -= OnAttackStarted;
        attacker.HitOccured -= OnHitOccured;
        attacker.DelayedHitCanceled -= OnDelayedHitCanceled;
        attacker.AttackEnded -= OnAttackEnded;
    }

    private void OnAttackStarted(DamageDealer_Legacy dealer, DamageTaker_Legacy? target, bool willHit, DamageDealer_Legacy.HitEventArgs? delayedHit)
    {
        // A target that has no NPC_Legacy fails this pattern too, just as bosses and minibosses
        // do.
        bool isOrdinary = target.Exists() && target.Find<NPC_Legacy>() is { Rank: not (EnemyRank.MiniBoss or EnemyRank.Boss) };
        // The question comes last, so a kills that rolls dice does so just for ordinary targets
        // with a delayed hit.
        if (isOrdinary && delayedHit is { } hit && kills(target!, hit)) { instantKillDelayed = true; }
    }

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs args)
    {
        if (!instantKillDelayed) { return; }
        // Cleared before the damage below, so that a hit raised in the course of it cannot finish
        // off a second time.
        instantKillDelayed = false;
        // If the hit itself has already brought health to zero, there is nothing left to finish
        // and killed is not told.
        if (args.target is not { } target || target.CurHealth.NearlyEqual(0)) { return; }
        // One more than what is left: a target at 37 is dealt 38.
        target.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, target.CurHealth + 1, args.attacker);
        killed(target);
    }

    private void OnDelayedHitCanceled(object? sender, EventArgs args) => instantKillDelayed = false;

    private void OnAttackEnded() => instantKillDelayed = false;
}
