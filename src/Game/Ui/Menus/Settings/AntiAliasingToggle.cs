/*
 * Shows the anti-aliasing setting as one of two sprites and asks for its opposite when pressed.
 * The press changes nothing here: it goes to Input, and the sprite follows once
 * changeAntiAliasingEvent or a finished load calls UpdateButton.
 */
using Shoalkin.Engine.Interface;

/// <summary>Switches the smoothing of edges.</summary>
public sealed class AntiAliasingToggle : Component, IInitializableUI
{
    public required Sprite OnSprite { get; init; }

    public required Sprite OffSprite { get; init; }

    /// <summary>
    /// Sends the wanted state, not the present one: with antiAliasing true it passes false.
    /// </summary>
    public void SwitchAntiAliasingState() => Input.OnPressAntiAliasingToggle(!SettingsManager.Required.antiAliasing);

    void IInitializableUI.OnInitializeUI()
    {
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        UpdateButton();
        AntiAliasingSetting.changeAntiAliasingEvent += UpdateButton;
    }

    protected override void OnDestroy()
    {
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
        AntiAliasingSetting.changeAntiAliasingEvent -= UpdateButton;
    }

    private void UpdateButton() => SceneObject.Get<Image>().Sprite = SettingsManager.Required.antiAliasing ? OnSprite : OffSprite;

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => UpdateButton();
}
