/// <summary>The level of the older generation's player.</summary>
public sealed class PlayerLevelPanel_Legacy : LevelPanelBase
{
    protected override int Level => PlayerManager_Legacy.Required.level;

    /// <summary>
    /// False without a player, as the pattern does not match null.
    /// </summary>
    protected override bool IsInCombat => PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true };

    /// <summary>
    /// The level and the combat state come by separate events, and each handler renews only its own
    /// half of the panel.
    /// </summary>
    public override void OnInitializeUI()
    {
        PlayerManager_Legacy.LevelChanged += OnLevelChanged;
        PlayerDamageDealer_Legacy.InCombatStateChanged += OnInCombatStateChanged;
        SaveManager.LoadEnded += OnLoadEnded;
        base.OnInitializeUI();
    }

    /// <summary>
    /// The three events are static, so a handler left behind would still be called on a destroyed
    /// panel.
    /// </summary>
    protected override void OnDestroy()
    {
        PlayerManager_Legacy.LevelChanged -= OnLevelChanged;
        PlayerDamageDealer_Legacy.InCombatStateChanged -= OnInCombatStateChanged;
        SaveManager.LoadEnded -= OnLoadEnded;
    }

    private void OnLevelChanged(object? sender, EventArgs args) => UpdateLevelText();

    private void OnInCombatStateChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args) => UpdateCombatBack();

    /// <summary>
    /// Reads the level anew after a load, whether or not LevelChanged was raised for it.
    /// </summary>
    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => UpdateLevelText();
}
