/// <summary>Which kind of joystick is on the screen.</summary>
public sealed class JoystickSetting : Component
{
    private static JoystickSetting? instance;

    /// <summary>
    /// Init is reached both through Instance and through OnStart; without this the handlers would
    /// be subscribed twice.
    /// </summary>
    private bool isInited;

    public event Action? joystickTypeChangeEvent;

    /// <summary>Found and initialised by being asked for; unset while no loaded scene has one.</summary>
    public static JoystickSetting? Instance
    {
        get
        {
            if (!instance.Exists())
            {
                // Inactive objects are searched too. Init is called here because OnStart may not
                // have run yet for the one found.
                instance = Scenes.FindFirst<JoystickSetting>(inactive: true);
                instance?.Init();
            }
            return instance;
        }
    }

    public JoystickType JoystickType
    {
        get => SettingsManager.Required.curJoystickType;
        private set => SettingsManager.Required.curJoystickType = value;
    }

    public void OnPressJoystickTypeChangeToggle(JoystickType joystickType)
    {
        JoystickType = joystickType;
        // Raised after the type is stored, so that listeners can read it from JoystickType.
        joystickTypeChangeEvent?.Invoke();
    }

    protected override void OnStart() => Init();

    protected override void OnDestroy()
    {
        // Removing a handler that was never added does nothing, so this also holds if Init never
        // ran.
        Input.pressJoystickTypeChangeToggleEvent -= OnPressJoystickTypeChangeToggle;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    private void Init()
    {
        if (isInited) { return; }
        isInited = true;
        Input.pressJoystickTypeChangeToggleEvent += OnPressJoystickTypeChangeToggle;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        // Stores the saved type onto itself, to announce it to those already listening.
        OnPressJoystickTypeChangeToggle(JoystickType);
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs e) => OnPressJoystickTypeChangeToggle(JoystickType);
}
