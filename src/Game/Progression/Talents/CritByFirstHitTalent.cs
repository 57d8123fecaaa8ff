/// <summary>In every fight the player's hits are critical until the first such hit has landed.</summary>
public sealed class CritByFirstHitTalent : Talent
{
    private PlayerCombatModel combat = null!;
    private PlayerCombatConfig combatConfig = null!;
    private bool isFirstCritInflicted;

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
        isFirstCritInflicted = false;
        UpdateCritChance();
    }

    /// <summary>A hit from stealth comes before the fight and does not count.</summary>
    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        isFirstCritInflicted |= (args.damageInfo.damageTypeFlags & (DamageType.Critical | DamageType.Stealth)) == DamageType.Critical;
        UpdateCritChance();
    }

    private void UpdateCritChance() =>
        MakeCertain(combatConfig.critChance, IsAcquired && combat.IsInCombat && !isFirstCritInflicted);
}
