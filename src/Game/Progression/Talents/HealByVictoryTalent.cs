/// <summary>
/// The player recovers from each won fight, until the next one begins. To be healed by each bite that defeats somebody would win
/// fights with many.
/// </summary>
public sealed class HealByVictoryTalent : Talent
{
    /// <summary>Percent of the player's maximum health.</summary>
    private const float share = 20;

    /// <summary>Seconds.</summary>
    private const float duration = 8;

    private PlayerCombatModel combat = null!;
    private float timeLeft;

    public void Construct(PlayerModel playerModel) => combat = playerModel.combat;

    protected override void OnStart() => combat.IsInCombatStateChanged += OnIsInCombatStateChanged;

    protected override void OnDestroy() => combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;

    protected override void OnUpdate()
    {
        if (timeLeft <= 0) { return; }
        PlayerSpawner.Player?.DamageTaker.Heal(combat.damageTaker.MaxHealth * share / 100 * MathF.Min(Time.Delta, timeLeft) / duration);
        timeLeft -= Time.Delta;
    }

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args) =>
        timeLeft = IsAcquired && args.cause == PlayerCombatModel.ChangeCombatStateCause.WonFight ? duration : 0;
}
