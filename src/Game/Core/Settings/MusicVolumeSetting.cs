public delegate void MusicVolumeChangedHandler(float volumePart);

public sealed class MusicVolumeSetting : Component
{
    public static event MusicVolumeChangedHandler? musicVolumeChangedEvent;

    public float VolumePart => SettingsManager.Instance.MusicVolume;

    public void SetVolume(float volumePart) => throw new NotImplementedException();
}
