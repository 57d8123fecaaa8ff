using Shoalkin.Engine.Interface;

/// <summary>The player's level. On the screen of the game, though in no other window, its ground changes in a fight.</summary>
public sealed class PlayerLevelPanel : Component, IInitializableUI
{
    private PlayerModel playerModel = null!;
    private bool isInGameWindow;

    public Label? LevelText { get; init; }

    /// <summary>Seen only in a fight.</summary>
    public Image? CombatBack { get; init; }

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    public void OnInitializeUI()
    {
        playerModel.progress.LevelUpOccurred += OnLevelUpOccurred;
        playerModel.combat.IsInCombatStateChanged += OnIsInCombatStateChanged;
        SaveManager.LoadEnded += OnLoadEnded;
        isInGameWindow = FindInParents<GameWindow>(inactive: true) is not null;
        UpdateLevelText();
        UpdateCombatBack();
    }

    protected override void OnDestroy()
    {
        playerModel.progress.LevelUpOccurred -= OnLevelUpOccurred;
        playerModel.combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        SaveManager.LoadEnded -= OnLoadEnded;
    }

    private void UpdateLevelText()
    {
        if (LevelText is not null) { LevelText.Text = $"{playerModel.progress.level}"; }
    }

    private void UpdateCombatBack() => CombatBack?.SceneObject.SetActive(isInGameWindow && playerModel.combat.IsInCombat);

    private void OnLevelUpOccurred(object? sender, PlayerProgressModel.LevelUpArgs args) => UpdateLevelText();

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args) => UpdateCombatBack();

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => UpdateLevelText();
}
