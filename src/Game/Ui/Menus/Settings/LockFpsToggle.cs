/*
 * Ties the base toggle to the stored fpsLock: a switch is passed to Input, and a finished load or
 * a changed lock brings the stored value back into the toggle.
 */
using Tovik.UI;

/// <summary>Switches between 30 frames a second (on) and 60.</summary>
public sealed class LockFpsToggle : Toggle
{
    protected override bool StartState => SettingsManager.Required.fpsLock;

    protected override void OnInitializeUI()
    {
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        FpsLockSetting.FpsLockStateChanged += OnFpsLockStateChanged;
    }

    protected override void OnSwitch(bool isToggleOn) => Input.OnPressVSyncTypeChangeToggle(isToggleOn);

    protected override void OnDestroy()
    {
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
        FpsLockSetting.FpsLockStateChanged -= OnFpsLockStateChanged;
    }

    private void Refresh()
    {
        // Taken from the setting first, so that UpdateUI draws the stored state and not the one
        // from before the load.
        IsToggleOn = StartState;
        UpdateUI();
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => Refresh();

    private void OnFpsLockStateChanged(object? sender, EventArgs args) => Refresh();
}
