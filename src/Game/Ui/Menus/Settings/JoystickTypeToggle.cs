/*
 * Shows the joystick type as a sprite and asks Input for the other type when pressed, reading the
 * stored type anew at each redraw, also after a load.
 */
using Shoalkin.Engine.Interface;

/// <summary>Switches between a joystick that comes to the finger (on) and one that keeps its place.</summary>
public sealed class JoystickTypeToggle : Component, IInitializableUI
{
    public required Sprite OnSprite { get; init; }

    public required Sprite OffSprite { get; init; }

    private static bool IsMobile => SettingsManager.Required.curJoystickType == JoystickType.Mobile;

    public void SwitchJoystickType()
    {
        Input.OnPressJoystickTypeChangeToggle(IsMobile ? JoystickType.Fixed : JoystickType.Mobile);
        // No event reports a changed type to this button, so it redraws itself, and must do so
        // after the Input call to pick up the new type.
        UpdateButton();
    }

    void IInitializableUI.OnInitializeUI()
    {
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        UpdateButton();
    }

    protected override void OnDestroy() => SaveManager_Legacy.LoadEnded -= OnLoadEnded;

    private void UpdateButton() => SceneObject.Get<Image>().Sprite = IsMobile ? OnSprite : OffSprite;

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => UpdateButton();
}
