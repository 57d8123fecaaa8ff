/*
 * Links a slider to the stored drag multiplier, which it reads at initialization and after each
 * load.
 */
using Shoalkin.Engine.Interface;

/// <summary>Sets how far the camera turns with a drag.</summary>
public sealed class TouchSensitivitySlider : Component, IInitializableUI
{
    public required Slider Slider { get; init; }

    /// <summary>
    /// Writes straight to the settings and raises no event here, so the new multiplier is there for
    /// whoever reads it next.
    /// </summary>
    public void SetSensitivity(float mult) => SettingsManager.Required.dragSensitivityMult = mult;

    void IInitializableUI.OnInitializeUI()
    {
        UpdateSlider();
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
    }

    protected override void OnDestroy() => SaveManager_Legacy.LoadEnded -= OnLoadEnded;

    private void UpdateSlider() => Slider.Value = SettingsManager.Required.dragSensitivityMult;

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => UpdateSlider();
}
