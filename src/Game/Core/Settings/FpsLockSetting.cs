/*
 * Carries the player's frame rate choice from SettingsManager to the screen. Start-up, the input
 * event and the end of loading a save all go through SetFpsLock, so stored value, screen and
 * listeners stay in step.
 */
using Shoalkin.Engine.Graphics;

/// <summary>Saves power by drawing half as often.</summary>
public sealed class FpsLockSetting : Singleton<FpsLockSetting>
{
    public static event EventHandler? FpsLockStateChanged;

    public bool FpsLockEnabled
    {
        get => SettingsManager.Required.fpsLock;
        private set => SettingsManager.Required.fpsLock = value;
    }

    public void SetFpsLock(bool enabled)
    {
        FpsLockEnabled = enabled;
        Screen.TargetFrameRate = enabled ? 30 : 60;
        // Comes last, so that listeners read the new state; raised even without a change.
        FpsLockStateChanged?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnSingletonInitialize()
    {
        Input.pressVSyncChangeToggleEvent += SetFpsLock;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        SetFpsLock(FpsLockEnabled);
    }

    protected override void OnSingletonDestroy()
    {
        Input.pressVSyncChangeToggleEvent -= SetFpsLock;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    /// <summary>
    /// A loaded save can replace the stored value without touching the screen.
    /// </summary>
    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs e) => SetFpsLock(FpsLockEnabled);
}
