/// <summary>A won fight heals the player. To be healed by each bite that defeats somebody would win fights with many.</summary>
public sealed class HealByVictoryTalent : Talent
{
    /// <summary>Percent of the player's maximum health.</summary>
    private const float share = 20;

    /// <summary>Seconds after the fight: first one sees what it has cost.</summary>
    private const float delay = 1.5f;

    private PlayerCombatModel combat = null!;
    private float timeLeft;

    public void Construct(PlayerModel playerModel) => combat = playerModel.combat;

    protected override void OnStart() => combat.IsInCombatStateChanged += OnIsInCombatStateChanged;

    protected override void OnDestroy() => combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;

    protected override void OnUpdate()
    {
        if (timeLeft <= 0) { return; }
        timeLeft -= Time.Delta;
        if (timeLeft <= 0) { PlayerSpawner.Player?.DamageTaker.Heal(combat.damageTaker.MaxHealth * share / 100); }
    }

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args)
    {
        if (IsAcquired && args.cause == PlayerCombatModel.ChangeCombatStateCause.WonFight) { timeLeft = delay; }
    }
}
