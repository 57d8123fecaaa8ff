using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>
/// How far the player is on the way to the next level. While it does something that takes its time, the progress of that
/// stands in its place.
/// </summary>
public abstract class PlayerProgressBarBase : Component, IInitializableUI
{
    /// <summary>The commands whose progress is shown.</summary>
    public required List<ActionSettings> ActionsSettings { get; init; }

    public required Bar ProgressBar { get; init; }

    public required Bar ExperienceBar { get; init; }

    /// <summary>Takes the colour of the command.</summary>
    public required Image ProgressBarFill { get; init; }

    /// <summary>The bar fills up for each of them before it shows the new level.</summary>
    protected int LevelUpsToShow { get; private set; }

    protected abstract float CurExperience { get; }

    protected abstract float MaxExperience { get; }

    protected abstract PlayerCommand? CurCommand { get; }

    public virtual void OnInitializeUI()
    {
        ShowExperienceAtOnce();
        ShowAction(null);
    }

    protected override void OnUpdate()
    {
        ShowAction(CurCommand);
        if (LevelUpsToShow == 0 || !ExperienceBar.CurValuePart.NearlyEqual(1)) { return; }
        LevelUpsToShow--;
        ExperienceBar.SetValueInstantly(0, 1);
        ShowExperience();
    }

    protected void ShowExperienceAtOnce()
    {
        LevelUpsToShow = 0;
        ExperienceBar.SetValueInstantly(CurExperience, MaxExperience);
    }

    protected void ShowGain(int levelUps)
    {
        LevelUpsToShow += levelUps;
        ShowExperience();
    }

    private void ShowExperience()
    {
        if (LevelUpsToShow > 0) { ExperienceBar.SetValue(ExperienceBar.MaxValue, ExperienceBar.MaxValue, withoutDelay: true); }
        else { ExperienceBar.SetValue(CurExperience, MaxExperience); }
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

    /// <param name="id">The command.</param>
    /// <param name="inverseTime">The bar empties instead of filling up.</param>
    /// <param name="color">Of the bar.</param>
    public readonly record struct ActionSettings(PlayerCommandId id, bool inverseTime, Color color);
}
