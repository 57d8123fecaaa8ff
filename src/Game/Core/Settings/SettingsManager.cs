using Shoalkin.Engine.Graphics;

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

    /// <summary>What is on the screen for fingers, and was last used by keys.</summary>
    [Save] public HashSet<string> unneededControls = [];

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

    private float defaultTimeScale = 1;

    /// <summary>Raised by every assignment of <see cref="DefaultTimeScale"/>.</summary>
    public static event EventHandler? DefaultTimeScaleChanged;

    /// <summary>Within 0..1; not saved.</summary>
    public float MasterVolume
    {
        get => GetVolumeFromMixer("masterVolume");
        set => SetVolumeToMixer("masterVolume", value);
    }

    public float MusicVolume
    {
        get => musicVolume;
        set
        {
            musicVolume = value;
            UpdateVolume();
        }
    }

    public float SFXVolume
    {
        get => sfxVolume;
        set
        {
            sfxVolume = value;
            UpdateVolume();
        }
    }

    /// <summary>The interface's reference resolution at its present scale.</summary>
    public Vector2 UIScaleResolution => Vector2.Lerp(minUIResolution, maxUIResolution, Math.Clamp(curUIScale, 0, 1));

    /// <summary>Inches, the longer side first: a drag by the same way of the hand turns as far on every screen.</summary>
    public Vector2 DeviceScreenSize
    {
        get
        {
            return new Vector2(Math.Max(Screen.Width, Screen.Height), Math.Min(Screen.Width, Screen.Height)) / DotsPerInch;
        }
    }

    /// <summary>A screen that does not know its density counts as an ordinary one.</summary>
    private static float DotsPerInch => Screen.DotsPerInch > 0 ? Screen.DotsPerInch : 96;

    /// <summary>How far the hand went for a drag over so many pixels, as strongly as the player wants it to count: the same on every screen.</summary>
    public Vector2 WayOfHand(Vector2 pixels) => pixels / DotsPerInch * dragSensitivityMult;

    /// <summary>Speed of the game while no window stops it.</summary>
    public float DefaultTimeScale
    {
        get => defaultTimeScale;
        set
        {
            defaultTimeScale = value;
            Window.ApplyPause();
            DefaultTimeScaleChanged?.Invoke(this, EventArgs.Empty);
        }
    }

    public void UpdateVolume()
    {
        SetVolumeToMixer("musicVolume", musicVolume);
        SetVolumeToMixer("sfxVolume", sfxVolume);
    }

    /// <param name="volumeParamName">As the mixer calls it.</param>
    /// <param name="normalizedValue">Within 0..1.</param>
    public static void SetVolumeToMixer(string volumeParamName, float normalizedValue) =>
        AudioMixer.Main.SetVolume(volumeParamName, 20 * MathF.Log10(Math.Clamp(normalizedValue, 0.0001f, 1)));

    /// <summary>A volume that the mixer does not know is a full one.</summary>
    public static float GetVolumeFromMixer(string volumeParamName)
    {
        AudioMixer.Main.TryGetVolume(volumeParamName, out float decibels);
        return MathF.Pow(10, decibels / 20);
    }

    protected override void OnManagerInitialize() => UpdateVolume();

    protected override void OnManagerDestroy() { }
}
