/// <summary>Stands in the place of all that can be done while the older generation's player fights.</summary>
public sealed class CombatStateIcon : XORButton, IInitializableUI
{
    public void OnInitializeUI()
    {
        PlayerSpawner_Legacy.PlayerSpawned += UpdateActiveState;
        PlayerDamageDealer_Legacy.InCombatStateChanged += OnInCombatStateChanged;
    }

    public override bool NeedToBeEnabled() => PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true };

    protected override void OnDestroy()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= UpdateActiveState;
        PlayerDamageDealer_Legacy.InCombatStateChanged -= OnInCombatStateChanged;
    }

    private void OnInCombatStateChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args) => UpdateActiveState();
}
