using Shoalkin.Engine.Interface;

/// <summary>
/// Shows the kind of stick that the player has chosen. It is itself the area of the mobile stick: a finger that goes down
/// anywhere on it takes the stick.
/// </summary>
public sealed class JoystickPanelsSwitcher : Component, IInitializableUI
{
    public required Joystick FixedJoystick { get; init; }

    public required Joystick MobileJoystick { get; init; }

    public void OnInitializeUI() => SetupJoystick();

    /// <summary>Another choice shows from the next start on.</summary>
    public void SetupJoystick()
    {
        bool isMobile = SettingsManager.Required.curJoystickType == JoystickType.Mobile;
        SceneObject.SetActive(isMobile);
        MobileJoystick.SceneObject.SetActive(isMobile);
        FixedJoystick.SceneObject.SetActive(!isMobile);
    }

    public void PointerDown(PointerEvent pointer) => MobileJoystick.PointerDown(pointer);

    public void OnDrag(PointerEvent pointer) => MobileJoystick.OnDrag(pointer);

    public void PointerUp(PointerEvent pointer) => MobileJoystick.PointerUp(pointer);
}
