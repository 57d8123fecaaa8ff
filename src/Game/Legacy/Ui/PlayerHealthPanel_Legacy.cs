/// <summary>The health of the older generation's player, and what its meal will add to it.</summary>
public sealed class PlayerHealthPanel_Legacy : HealthPanelBase
{
    /// <summary>
    /// The living player's own health counts first; without a player the manager's stored value
    /// stands in, so the bar is never without a number.
    /// </summary>
    protected override float CurHealth => Player?.DamageTaker.CurHealth ?? Manager.HealthCurrent;

    protected override float MaxHealth => Manager.healthMaximum;

    /// <summary>
    /// The pattern fails on null, so no player means no combat.
    /// </summary>
    protected override bool IsInCombat => Player is { DamageDealer.IsInCombat: true };

    private static PlayerManager_Legacy Manager => PlayerManager_Legacy.Required;

    private static Player_Legacy? Player => PlayerSpawner_Legacy.Player.OrNull();

    public override void OnInitializeUI()
    {
        PlayerDamageDealer_Legacy.InCombatStateChanged += OnInCombatStateChanged;
        PlayerSpawner_Legacy.PlayerSpawned += ShowAtOnce;
        PlayerSpawner_Legacy.PlayerRespawned += ShowAtOnce;
        base.OnInitializeUI();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Only a meal in progress that has its food set gets a preview; in every other frame the
        // preview is taken away.
        if (Player is { Eater: { IsEating: true, FoodBeingEaten: { } food } })
        {
            // Food gives hundredths of the full health: 100 or more is worth all of it, and a
            // negative value nothing.
            float gain = Math.Clamp(food.Health / 100, 0, 1) * MaxHealth;
            // With 180 of 200 and a gain of 50 the preview ends at 200, not 230.
            HealthBar.SetPotentialValue(MathF.Min(CurHealth + gain, MaxHealth));
        }
        else { HealthBar.RemovePotentialValue(); }
    }

    protected override void OnDestroy()
    {
        // Static events: each one added in OnInitializeUI is taken back here.
        PlayerDamageDealer_Legacy.InCombatStateChanged -= OnInCombatStateChanged;
        PlayerSpawner_Legacy.PlayerSpawned -= ShowAtOnce;
        PlayerSpawner_Legacy.PlayerRespawned -= ShowAtOnce;
    }

    private void OnInCombatStateChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args) => UpdatePanelCombatState();
}
