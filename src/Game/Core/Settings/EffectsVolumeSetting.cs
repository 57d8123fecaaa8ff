public delegate void EffectsVolumeChangedHandler(float volumePart);

/// <summary>How loud everything but the music is.</summary>
public sealed class EffectsVolumeSetting : Component
{
    public static event EffectsVolumeChangedHandler? effectsVolumeChangedEvent;

    /// <summary>Within 0..1.</summary>
    public float VolumePart
    {
        get => SettingsManager.Instance.SFXVolume;
        private set => SettingsManager.Instance.SFXVolume = Math.Clamp(value, 0, 1);
    }

    public void SetVolume(float volumePart)
    {
        VolumePart = volumePart;
        effectsVolumeChangedEvent?.Invoke(VolumePart);
    }

    public void UpdateVolume() => SetVolume(VolumePart);

    protected override void OnStart()
    {
        Input.effectsVolumeChangedEvent += SetVolume;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
    }

    protected override void OnDestroy()
    {
        Input.effectsVolumeChangedEvent -= SetVolume;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs e) => UpdateVolume();
}
