public sealed class JoystickSetting : Component
{
    public event Action? joystickTypeChangeEvent;

    public static JoystickSetting Instance => throw new NotImplementedException();

    public JoystickType JoystickType => SettingsManager.Instance.curJoystickType;

    public void OnPressJoystickTypeChangeToggle(JoystickType joystickType) => throw new NotImplementedException();
}
