/// <summary>The player's hits on a badly wounded target are critical.</summary>
public sealed class LowHpCritTalent : Talent
{
    /// <summary>Percent of the target's maximum health.</summary>
    public float hpThrehsold = 20;

    private PlayerCombatModel combat = null!;
    private PlayerCombatConfig combatConfig = null!;

    public void Construct(PlayerModel playerModel, PlayerCombatConfig combatConfig)
    {
        combat = playerModel.combat;
        this.combatConfig = combatConfig;
    }

    protected override void OnStart() => combat.AttackTargetChanged += OnAttackTargetChanged;

    protected override void OnDestroy() => combat.AttackTargetChanged -= OnAttackTargetChanged;

    /// <summary>
    /// The target's health falls without AttackTargetChanged being raised, so the threshold has to
    /// be checked each frame.
    /// </summary>
    protected override void OnUpdate()
    {
        if (IsAcquired) { UpdateCritChance(); }
    }

    /// <summary>
    /// Once the talent is lost OnUpdate no longer acts, so this call is what takes the modifier
    /// away.
    /// </summary>
    protected override void OnCurActiveStateChanged() => UpdateCritChance();

    private void OnAttackTargetChanged(object? sender, EventArgs args) => UpdateCritChance();

    /// <summary>
    /// Without a target the chance goes back to what it is without the talent. The threshold itself
    /// counts: 20 percent is low enough, 21 is not.
    /// </summary>
    private void UpdateCritChance() =>
        MakeCertain(combatConfig.critChance, IsAcquired && combat.AttackTarget is { } target && target.CurHealthPerc <= hpThrehsold);
}
