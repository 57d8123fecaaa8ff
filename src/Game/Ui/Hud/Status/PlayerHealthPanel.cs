using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>The player's health. In a fight its bar is decorated.</summary>
public sealed class PlayerHealthPanel : Component, IInitializableUI
{
    private PlayerCombatModel playerCombatModel = null!;

    public required Bar HealthBar { get; init; }

    /// <summary>Seen only in a fight.</summary>
    public List<Image> ChamferCombatFills { get; init; } = [];

    private float CurHealth => playerCombatModel.damageTaker.CurHealth;

    private float MaxHealth => playerCombatModel.damageTaker.MaxHealth;

    public void Construct(PlayerCombatModel playerCombatModel) => this.playerCombatModel = playerCombatModel;

    public void OnInitializeUI()
    {
        playerCombatModel.IsInCombatStateChanged += OnIsInCombatStateChanged;
        PlayerSpawner.PlayerRespawned += ShowAtOnce;
        ShowAtOnce();
        UpdatePanelCombatState();
    }

    /// <summary>Every frame, because a talent may change the maximum without a word.</summary>
    protected override void OnUpdate() => HealthBar.SetValue(CurHealth, MaxHealth);

    protected override void OnDestroy()
    {
        playerCombatModel.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        PlayerSpawner.PlayerRespawned -= ShowAtOnce;
    }

    private void ShowAtOnce() => HealthBar.SetValueInstantly(CurHealth, MaxHealth);

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args) => UpdatePanelCombatState();

    private void UpdatePanelCombatState()
    {
        foreach (var fill in ChamferCombatFills)
        {
            fill.SceneObject.SetActive(playerCombatModel.IsInCombat);
        }
    }
}
