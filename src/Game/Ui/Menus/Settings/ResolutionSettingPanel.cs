/*
 * Shows the chosen drawing quality with its size in pixels, and lets two buttons step through the
 * qualities. A press only goes to Input with this panel as sender. The display is rebuilt from the
 * settings when QualityChanged is raised, and also at initialization and at each enabling.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>Goes through the sizes in which the world is drawn.</summary>
public sealed class ResolutionSettingPanel : Component, IInitializableUI
{
    public required LocalisedLabel ResolutionLoc { get; init; }

    /// <summary>Shows width and height.</summary>
    public required Label ResolutionText { get; init; }

    public required Button PrevButton { get; init; }

    public required Button NextButton { get; init; }

    public void SetNextResolution() => Input.InvokeNextResolutionPressed(this);

    public void SetPrevResolution() => Input.InvokePrevResolutionPressed(this);

    void IInitializableUI.OnInitializeUI()
    {
        ResolutionSetting.QualityChanged += OnQualityChanged;
        UpdateUi();
    }

    /// <summary>The sizes are others once the window has changed its own.</summary>
    protected override void OnEnable() => UpdateUi();

    protected override void OnDestroy() => ResolutionSetting.QualityChanged -= OnQualityChanged;

    private void UpdateUi()
    {
        var setting = ResolutionSetting.Required;
        var quality = SettingsManager.Required.displayedResolutionQuality;
        // The quality has to have an entry in this table; a width of 1280 and a height of 720
        // there would read 1280x720.
        var resolution = setting.QualityToResolution[quality];
        ResolutionLoc.Term = $"SettingsWindow/Resolution_{quality}";
        ResolutionText.Text = $"{resolution.Width}x{resolution.Height}";
        // Each button goes dead when ResolutionSetting allows no further step in its direction.
        PrevButton.Interactable = setting.CanDecreaseQuality();
        NextButton.Interactable = setting.CanIncreaseQuality();
    }

    private void OnQualityChanged(object? sender, EventArgs args) => UpdateUi();
}
