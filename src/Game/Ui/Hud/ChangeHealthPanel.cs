/// <summary>Shows how the health of the player's creature changes.</summary>
public sealed class ChangeHealthPanel : ChangeHealthPanelBase
{
    private PlayerCombatModel playerCombatModel = null!;
    private float healthPercent;

    public void Construct(PlayerCombatModel playerCombatModel) => this.playerCombatModel = playerCombatModel;

    public override void OnInitializeUI()
    {
        base.OnInitializeUI();
        healthPercent = playerCombatModel.damageTaker.CurHealthPerc;
        playerCombatModel.damageTaker.HealthChanged += OnHealthChanged;
    }

    protected override void OnDestroy() => playerCombatModel.damageTaker.HealthChanged -= OnHealthChanged;

    /// <summary>Whoever puts on a look that gives less health is not hurt by that: it stays as healthy, in proportion.</summary>
    private void OnHealthChanged(object? sender, DamageTakerModel.HealthChangedArgs args)
    {
        float before = healthPercent;
        healthPercent = playerCombatModel.damageTaker.CurHealthPerc;
        Add(healthPercent - before);
    }
}
