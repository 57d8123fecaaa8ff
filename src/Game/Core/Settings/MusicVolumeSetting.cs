/// <summary>
/// Links the music volume kept in SettingsManager with the input event that changes it and the
/// event that reports it, filling in the storage and the notice for VolumeSetting.
/// </summary>
public delegate void MusicVolumeChangedHandler(float volumePart);

/// <summary>How loud the music is.</summary>
public sealed class MusicVolumeSetting : VolumeSetting
{
    public static event MusicVolumeChangedHandler? musicVolumeChangedEvent;

    public override float VolumePart
    {
        get => SettingsManager.Required.MusicVolume;
        // Assigning MusicVolume also updates the mixer.
        protected set => SettingsManager.Required.MusicVolume = value;
    }

    protected override void Announce(float volumePart) => musicVolumeChangedEvent?.Invoke(volumePart);

    protected override void OnStart()
    {
        base.OnStart();
        Input.musicVolumeChangedEvent += SetVolume;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Input.musicVolumeChangedEvent -= SetVolume;
    }
}
