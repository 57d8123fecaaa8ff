/*
 * Carries the player's anti-aliasing choice from SettingsManager to the screen. Start-up, the
 * input event and the end of loading a save all lead to SetAntiAliasing, which stores, applies and
 * then announces it.
 */
using Shoalkin.Engine.Graphics;

/// <summary>Smooths the edges of what is drawn, or leaves them as they are for slow machines.</summary>
public sealed class AntiAliasingSetting : Singleton<AntiAliasingSetting>
{
    public static event Action? changeAntiAliasingEvent;

    public bool AntiAliasing
    {
        get => SettingsManager.Required.antiAliasing;
        private set => SettingsManager.Required.antiAliasing = value;
    }

    public void SetAntiAliasing(bool antiAliasing)
    {
        AntiAliasing = antiAliasing;
        Screen.AntiAliasing = antiAliasing ? 2 : 0;
        // Raised even if the value is the same as before.
        changeAntiAliasingEvent?.Invoke();
    }

    /// <summary>
    /// Stores the value onto itself, for the sake of applying and announcing it.
    /// </summary>
    public void UpdateAntiAliasing() => SetAntiAliasing(AntiAliasing);

    protected override void OnSingletonInitialize()
    {
        Input.pressAntiAliasingToggleEvent += SetAntiAliasing;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        UpdateAntiAliasing();
    }

    protected override void OnSingletonDestroy()
    {
        // The event is static and would otherwise go on calling a destroyed object.
        Input.pressAntiAliasingToggleEvent -= SetAntiAliasing;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs e) => UpdateAntiAliasing();
}
