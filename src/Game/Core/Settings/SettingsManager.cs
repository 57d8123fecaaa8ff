/// <summary>The player's settings, and the sound mixer and clock that they act on.</summary>
public sealed class SettingsManager : ManagerSingleton<SettingsManager>
{
    [Save] public float dragSensitivityMult = 1;

    /// <summary>Reference resolution of the interface at scale 0.</summary>
    public Vector2 minUIResolution = new(1920, 1080);

    /// <summary>Reference resolution at scale 1; a smaller one makes a larger interface.</summary>
    public Vector2 maxUIResolution = new(1360, 768);

    /// <summary>Within 0..1.</summary>
    [Save] public float curUIScale;

    [Save] public JoystickType curJoystickType = JoystickType.Mobile;
    [Save] public bool antiAliasing;

    /// <summary>30 frames a second in place of 60.</summary>
    [Save] public bool fpsLock = true;

    [Save] public float musicVolume = 1;
    [Save] public float sfxVolume = 1;

    /// <summary>Name of the language as the texts call it, such as "English".</summary>
    [Save] public string language = "";

    [Save] public ResolutionSetting.Quality curResolutionQuality = ResolutionSetting.Quality.High;

    /// <summary>What is shown at present; it becomes <see cref="curResolutionQuality"/> once the player is back in the game.</summary>
    public ResolutionSetting.Quality displayedResolutionQuality = ResolutionSetting.Quality.High;

    /// <summary>Raised by every assignment of <see cref="DefaultTimeScale"/>.</summary>
    public static event EventHandler? DefaultTimeScaleChanged;

    /// <summary>Within 0..1; not saved.</summary>
    public float MasterVolume
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public float MusicVolume
    {
        get => musicVolume;
        set => throw new NotImplementedException();
    }

    public float SFXVolume
    {
        get => sfxVolume;
        set => throw new NotImplementedException();
    }

    /// <summary>The interface's reference resolution at its present scale.</summary>
    public Vector2 UIScaleResolution => Vector2.Lerp(minUIResolution, maxUIResolution, Math.Clamp(curUIScale, 0, 1));

    /// <summary>Inches, the longer side first.</summary>
    public Vector2 DeviceScreenSize { get; private set; }

    /// <summary>Speed of the game while no window stops it.</summary>
    public float DefaultTimeScale
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public void UpdateVolume() => throw new NotImplementedException();

    protected override void OnManagerInitialize() => throw new NotImplementedException();

    protected override void OnManagerDestroy() { }
}
