using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>How far the player is on the way to the next level. While it eats, the progress of the meal stands in its place.</summary>
public sealed class PlayerProgressBar : Component, IInitializableUI
{
    private PlayerModel playerModel = null!;
    private PlayerManager playerManager = null!;

    /// <summary>The bar fills up before it shows the new level, once for any number of levels.</summary>
    private bool hasLevelUpToShow;

    /// <summary>The commands whose progress is shown.</summary>
    public required List<ActionSettings> ActionsSettings { get; init; }

    public required Bar ProgressBar { get; init; }

    public required Bar ExperienceBar { get; init; }

    /// <summary>Takes the colour of the command.</summary>
    public required Image ProgressBarFill { get; init; }

    private float CurExperience => playerModel.progress.curXp;

    private float MaxExperience => playerManager.levelUpExperience.GetValue(playerModel.progress.level);

    public void Construct(PlayerModel playerModel, PlayerManager playerManager)
    {
        this.playerModel = playerModel;
        this.playerManager = playerManager;
    }

    public void OnInitializeUI()
    {
        PlayerSpawner.PlayerSpawned += ShowExperienceAtOnce;
        SaveManager.LoadEnded += OnLoadEnded;
        playerModel.progress.XpGained += OnXpGained;
        ShowExperienceAtOnce();
        ShowAction(null);
    }

    protected override void OnUpdate()
    {
        ShowAction(PlayerSpawner.IsPlayerSpawned ? PlayerSpawner.Player!.InputHandler.CurCommand : null);
        if (!hasLevelUpToShow || !ExperienceBar.CurValuePart.NearlyEqual(1)) { return; }
        hasLevelUpToShow = false;
        ExperienceBar.SetValueInstantly(0, 1);
        ExperienceBar.SetValue(CurExperience, MaxExperience);
    }

    protected override void OnDestroy()
    {
        PlayerSpawner.PlayerSpawned -= ShowExperienceAtOnce;
        SaveManager.LoadEnded -= OnLoadEnded;
        playerModel.progress.XpGained -= OnXpGained;
    }

    private void ShowAction(PlayerCommand? command)
    {
        var settings = command is { IsExecuting: true } ? SettingsOf(command.Id) : default;
        bool isShown = settings.id != PlayerCommandId.None;
        ProgressBar.SceneObject.SetActive(isShown);
        ExperienceBar.SceneObject.SetActive(!isShown);
        if (!isShown) { return; }
        float part = command!.GetExecutedTimePart();
        ProgressBarFill.Color = settings.color;
        ProgressBar.SetValueInstantly(settings.inverseTime ? 1 - part : part, 1);
    }

    private ActionSettings SettingsOf(PlayerCommandId command)
    {
        foreach (var settings in ActionsSettings)
        {
            if (settings.id == command) { return settings; }
        }
        return default;
    }

    private void ShowExperienceAtOnce()
    {
        hasLevelUpToShow = false;
        ExperienceBar.SetValueInstantly(CurExperience, MaxExperience);
    }

    private void OnXpGained(object? sender, PlayerProgressModel.GotExperienceArgs args)
    {
        hasLevelUpToShow |= args.levelUps > 0;
        if (hasLevelUpToShow) { ExperienceBar.SetValue(ExperienceBar.MaxValue, ExperienceBar.MaxValue, withoutDelay: true); }
        else { ExperienceBar.SetValue(CurExperience, MaxExperience); }
    }

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => ShowExperienceAtOnce();

    /// <param name="id">The command.</param>
    /// <param name="inverseTime">The bar empties instead of filling up.</param>
    /// <param name="color">Of the bar.</param>
    public readonly record struct ActionSettings(PlayerCommandId id, bool inverseTime, Color color);
}
