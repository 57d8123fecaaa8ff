public delegate void EffectsVolumeChangedHandler(float volumePart);

public sealed class EffectsVolumeSetting : Component
{
    public static event EffectsVolumeChangedHandler? effectsVolumeChangedEvent;

    public float VolumePart => SettingsManager.Instance.SFXVolume;

    public void SetVolume(float volumePart) => throw new NotImplementedException();
}
