/// <summary>The level of the player's creature. Only the screen of the game tells of a fight, and no other window.</summary>
public sealed class PlayerLevelPanel : LevelPanelBase
{
    private PlayerModel playerModel = null!;
    /// <summary>
    /// Looked up once in OnInitializeUI; moving the panel to another parent later does not change
    /// it.
    /// </summary>
    private bool isInGameWindow;

    protected override int Level => playerModel.progress.level;

    protected override bool IsInCombat => isInGameWindow && playerModel.combat.IsInCombat;

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    public override void OnInitializeUI()
    {
        playerModel.progress.LevelUpOccurred += OnLevelUpOccurred;
        playerModel.combat.IsInCombatStateChanged += OnIsInCombatStateChanged;
        SaveManager.LoadEnded += OnLoadEnded;
        // Has to come before the base call, which reads IsInCombat: with the flag still false, a
        // fight already under way would stay unseen until the next change. Inactive parents count,
        // since UIInitializer closes the windows before it initializes their panels.
        isInGameWindow = FindInParents<GameWindow>(inactive: true) is not null;
        base.OnInitializeUI();
    }

    protected override void OnDestroy()
    {
        playerModel.progress.LevelUpOccurred -= OnLevelUpOccurred;
        playerModel.combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        SaveManager.LoadEnded -= OnLoadEnded;
    }

    private void OnLevelUpOccurred(object? sender, PlayerProgressModel.LevelUpArgs args) => UpdateLevelText();

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args) => UpdateCombatBack();

    /// <summary>
    /// The text is written only at the start and on events, never on update, so a loaded level has
    /// to be fetched here.
    /// </summary>
    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => UpdateLevelText();
}
