/// <summary>A won fight heals the player. To be healed by each bite that defeats somebody would win fights with many.</summary>
public sealed class HealByVictoryTalent : Talent
{
    /// <summary>Percent of the player's maximum health.</summary>
    private const float share = 20;

    private PlayerCombatModel combat = null!;

    public void Construct(PlayerModel playerModel) => combat = playerModel.combat;

    protected override void OnStart() => combat.IsInCombatStateChanged += OnIsInCombatStateChanged;

    protected override void OnDestroy() => combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args)
    {
        if (IsAcquired && args.cause == PlayerCombatModel.ChangeCombatStateCause.WonFight) { PlayerSpawner.Player?.DamageTaker.Heal(combat.damageTaker.MaxHealth * share / 100); }
    }
}
