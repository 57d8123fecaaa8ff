/*
 * Keeps the slider, the stored scale and the canvas in step. At the start and after each load the
 * setting goes to both; a move of the slider is stored first, then the canvas takes
 * UIScaleResolution from the settings.
 */
using Shoalkin.Engine.Interface;

/// <summary>How large the interface is. It stands on the canvas that it scales, or below it.</summary>
public sealed class UIScaleSetting : Component, IInitializableUI
{
    private Canvas? canvas;

    /// <summary>Sets the scale, 0..1.</summary>
    public Slider? slider;

    public void OnInitializeUI()
    {
        canvas = FindInParents<Canvas>(inactive: true);
        SaveManager.LoadEnded += OnLoadEnd;
        ShowScale();
        // Attached only after ShowScale has set the slider, so that this first assignment does not
        // come back through OnSliderMove.
        if (slider.Exists()) { slider.ValueChanged += OnSliderMove; }
    }

    protected override void OnDestroy() => SaveManager.LoadEnded -= OnLoadEnd;

    private void OnLoadEnd(object? sender, SaveManager.LoadEndedArgs e) => ShowScale();

    private void ShowScale()
    {
        if (slider.Exists()) { slider.Value = SettingsManager.Required.curUIScale; }
        ApplyScale();
    }

    private void OnSliderMove(float scale)
    {
        SettingsManager.Required.curUIScale = scale;
        ApplyScale();
    }

    private void ApplyScale()
    {
        if (canvas.Exists()) { canvas.ReferenceResolution = SettingsManager.Required.UIScaleResolution; }
    }
}
