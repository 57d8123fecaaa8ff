/// <summary>In every fight the player's hits are critical until the first such hit, or the first few, have landed.</summary>
public sealed class CritByFirstHitTalent : Talent
{
    public int hits = 1;

    private PlayerCombatModel combat = null!;
    private PlayerCombatConfig combatConfig = null!;
    private int landed;

    public void Construct(PlayerModel playerModel, PlayerCombatConfig combatConfig)
    {
        combat = playerModel.combat;
        this.combatConfig = combatConfig;
    }

    protected override void OnStart()
    {
        combat.IsInCombatStateChanged += OnIsInCombatStateChanged;
        combat.damageDealer.HitInflicted += OnHitInflicted;
    }

    protected override void OnDestroy()
    {
        combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        combat.damageDealer.HitInflicted -= OnHitInflicted;
    }

    protected override void OnCurActiveStateChanged() => UpdateCritChance();

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args)
    {
        landed = 0;
        UpdateCritChance();
    }

    /// <summary>A hit from stealth comes before the fight and does not count.</summary>
    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        if ((args.damageInfo.damageTypeFlags & (DamageType.Critical | DamageType.Stealth)) == DamageType.Critical) { landed++; }
        UpdateCritChance();
    }

    private void UpdateCritChance() =>
        MakeCertain(combatConfig.critChance, IsAcquired && combat.IsInCombat && landed < hits);
}
