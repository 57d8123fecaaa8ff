/// <summary>The experience of the player's creature. Several new levels at once fill the bar up once.</summary>
public sealed class PlayerProgressBar : PlayerProgressBarBase
{
    private PlayerModel playerModel = null!;
    private PlayerManager playerManager = null!;

    protected override float CurExperience => playerModel.progress.curXp;

    /// <summary>
    /// Looked up by the present level, so the length of the bar changes with each level gained.
    /// </summary>
    protected override float MaxExperience => playerManager.levelUpExperience.GetValue(playerModel.progress.level);

    /// <summary>
    /// Without a spawned player there is no command, and the base then shows the experience bar.
    /// </summary>
    protected override PlayerCommand? CurCommand => PlayerSpawner.IsPlayerSpawned ? PlayerSpawner.Player!.InputHandler.CurCommand : null;

    public void Construct(PlayerModel playerModel, PlayerManager playerManager)
    {
        this.playerModel = playerModel;
        this.playerManager = playerManager;
    }

    public override void OnInitializeUI()
    {
        // A spawn or a load also drops a fill that is still waiting, because the base sets
        // LevelUpsToShow back to 0.
        PlayerSpawner.PlayerSpawned += ShowExperienceAtOnce;
        SaveManager.LoadEnded += OnLoadEnded;
        playerModel.progress.XpGained += OnXpGained;
        base.OnInitializeUI();
    }

    protected override void OnDestroy()
    {
        PlayerSpawner.PlayerSpawned -= ShowExperienceAtOnce;
        SaveManager.LoadEnded -= OnLoadEnded;
        playerModel.progress.XpGained -= OnXpGained;
    }

    /// <summary>
    /// A gain of 3 levels with none waiting passes 1: the bar fills up, OnUpdate empties it, and it
    /// moves on to the present experience. A further level gained meanwhile passes 0, so the count
    /// stays at 1 and the bar fills only once.
    /// </summary>
    private void OnXpGained(object? sender, PlayerProgressModel.GotExperienceArgs args) =>
        ShowGain(args.levelUps > 0 && LevelUpsToShow == 0 ? 1 : 0);

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => ShowExperienceAtOnce();
}
