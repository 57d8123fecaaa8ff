/// <summary>The health of the player's creature.</summary>
public sealed class PlayerHealthPanel : HealthPanelBase
{
    private PlayerCombatModel playerCombatModel = null!;

    protected override float CurHealth => playerCombatModel.damageTaker.CurHealth;

    protected override float MaxHealth => playerCombatModel.damageTaker.MaxHealth;

    protected override bool IsInCombat => playerCombatModel.IsInCombat;

    public void Construct(PlayerCombatModel playerCombatModel) => this.playerCombatModel = playerCombatModel;

    public override void OnInitializeUI()
    {
        // Construct must have set the model by now. The events tell only of later changes, so the
        // base call below shows the present health and combat state.
        playerCombatModel.IsInCombatStateChanged += OnIsInCombatStateChanged;
        PlayerSpawner.PlayerRespawned += ShowAtOnce;
        base.OnInitializeUI();
    }

    protected override void OnDestroy()
    {
        // Both handlers go with the panel; otherwise the model and the spawner would go on calling
        // a destroyed one.
        playerCombatModel.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        PlayerSpawner.PlayerRespawned -= ShowAtOnce;
    }

    /// <summary>
    /// The arguments are not needed, because the base reads IsInCombat anew for each fill.
    /// </summary>
    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args) => UpdatePanelCombatState();
}
