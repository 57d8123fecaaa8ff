/// <summary>Shows how the health of the player's creature changes.</summary>
public sealed class ChangeHealthPanel : ChangeHealthPanelBase
{
    private PlayerCombatModel playerCombatModel = null!;

    public void Construct(PlayerCombatModel playerCombatModel) => this.playerCombatModel = playerCombatModel;

    public override void OnInitializeUI()
    {
        base.OnInitializeUI();
        playerCombatModel.damageTaker.HealthChanged += OnHealthChanged;
    }

    protected override void OnDestroy() => playerCombatModel.damageTaker.HealthChanged -= OnHealthChanged;

    private void OnHealthChanged(object? sender, DamageTakerModel.HealthChangedArgs args) => Add(args.healthDelta, playerCombatModel.damageTaker.MaxHealth);
}
