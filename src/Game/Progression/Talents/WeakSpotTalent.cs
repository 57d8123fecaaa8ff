/// <summary>Whoever strikes at the player and misses is open for some seconds: the next hit surprises it.</summary>
public sealed class WeakSpotTalent : Talent
{
    /// <summary>
    /// It starts expired because nobody is exposed until a dodge restarts it.
    /// </summary>
    private readonly Timer opening = new(interval: 3, Timer.StartState.Expired);
    private PlayerCombatModel combat = null!;

    public void Construct(PlayerModel playerModel) => combat = playerModel.combat;

    protected override void OnStart()
    {
        combat.damageTaker.Dodged += OnDodged;
        combat.damageDealer.HitInflicted += OnHitInflicted;
    }

    protected override void OnDestroy()
    {
        combat.damageTaker.Dodged -= OnDodged;
        combat.damageDealer.HitInflicted -= OnHitInflicted;
    }

    protected override void OnUpdate()
    {
        // Time runs only while somebody is exposed, so an idle talent does no ticking.
        if (combat.exposed is null) { return; }
        opening.Tick(Time.Delta);
        if (opening.Expired) { combat.exposed = null; }
    }

    private void OnDodged(object? sender, DamageTakerModel.DodgedArgs args)
    {
        // A dodge before the talent is acquired, or from an attacker already dead, leaves the
        // current opening as it was.
        if (!IsAcquired || !args.attacker.IsAlive) { return; }
        // There is one opening at a time: a new attacker replaces the former one and gets the full
        // interval.
        combat.exposed = args.attacker;
        opening.Restart();
    }

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        // Hits on others do not use up the opening.
        if (args.damageInfo.damageTaker == combat.exposed) { combat.exposed = null; }
    }
}
