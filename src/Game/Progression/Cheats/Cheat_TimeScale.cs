/*
 * Passes the buttons' calls on to CheatManager and shows the default time scale, rewriting the
 * label whenever SettingsManager reports a change.
 */
using Shoalkin.Engine.Interface;

/// <summary>How fast the game goes.</summary>
public sealed class Cheat_TimeScale : Component, IInitializableUI
{
    public required Label text;

    public void OnInitializeUI()
    {
        SettingsManager.DefaultTimeScaleChanged += OnDefaultTimeScaleChanged;
        UpdateText();
    }

    public void ResetTimeScale() => CheatManager.Required.ResetTimeScale();

    /// <summary>For as long as a button is held.</summary>
    public void StartChangeTimeScale(bool increase) => CheatManager.Required.StartChangeTimeScale(increase);

    public void EndChangeTimeScale() => CheatManager.Required.EndChangeTimeScale();

    /// <summary>
    /// Disabling this object in the middle of a hold ends the change just as a release would.
    /// </summary>
    protected override void OnDisable() => EndChangeTimeScale();

    protected override void OnDestroy() => SettingsManager.DefaultTimeScaleChanged -= OnDefaultTimeScaleChanged;

    private void OnDefaultTimeScaleChanged(object? sender, EventArgs args) => UpdateText();

    /// <summary>
    /// Invariant formatting keeps the decimal point the same in every locale.
    /// </summary>
    private void UpdateText() => text.Text = FormattableString.Invariant($"Time scale ({CheatManager.Required.DefaultTimeScale})");
}
