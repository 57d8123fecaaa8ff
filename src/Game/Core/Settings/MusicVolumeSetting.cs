public delegate void MusicVolumeChangedHandler(float volumePart);

/// <summary>How loud the music is.</summary>
public sealed class MusicVolumeSetting : Component
{
    public static event MusicVolumeChangedHandler? musicVolumeChangedEvent;

    /// <summary>Within 0..1.</summary>
    public float VolumePart
    {
        get => SettingsManager.Instance.MusicVolume;
        private set => SettingsManager.Instance.MusicVolume = Math.Clamp(value, 0, 1);
    }

    public void SetVolume(float volumePart)
    {
        VolumePart = volumePart;
        musicVolumeChangedEvent?.Invoke(VolumePart);
    }

    public void UpdateVolume() => SetVolume(VolumePart);

    protected override void OnStart()
    {
        Input.musicVolumeChangedEvent += SetVolume;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
    }

    protected override void OnDestroy()
    {
        Input.musicVolumeChangedEvent -= SetVolume;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs e) => UpdateVolume();
}
