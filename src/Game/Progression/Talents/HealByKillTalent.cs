/// <summary>The bite that defeats somebody heals the player.</summary>
public sealed class HealByKillTalent : Talent
{
    /// <summary>Percent of the player's maximum health.</summary>
    private const float share = 20;

    private PlayerCombatModel combat = null!;

    public void Construct(PlayerModel playerModel) => combat = playerModel.combat;

    protected override void OnStart() => combat.damageDealer.TargetDestroyed += OnTargetDestroyed;

    protected override void OnDestroy() => combat.damageDealer.TargetDestroyed -= OnTargetDestroyed;

    /// <summary>
    /// The maximum is read at the moment of the kill, so modifiers in force then count: with 150
    /// health the player gets 150 * 20 / 100 = 30. Without a spawned player nothing happens.
    /// </summary>
    private void OnTargetDestroyed(object? sender, DamageDealerModel.TargetDestroyedArgs args)
    {
        if (IsAcquired) { PlayerSpawner.Player?.DamageTaker.Heal(combat.damageTaker.MaxHealth * share / 100); }
    }
}
