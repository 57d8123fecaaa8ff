/// <summary>
/// Links the effects volume kept in SettingsManager with the input event that changes it and the
/// event that reports it, filling in the storage and the notice for VolumeSetting.
/// </summary>
public delegate void EffectsVolumeChangedHandler(float volumePart);

/// <summary>How loud everything but the music is.</summary>
public sealed class EffectsVolumeSetting : VolumeSetting
{
    public static event EffectsVolumeChangedHandler? effectsVolumeChangedEvent;

    public override float VolumePart
    {
        get => SettingsManager.Required.SFXVolume;
        // Assigning SFXVolume also updates the mixer.
        protected set => SettingsManager.Required.SFXVolume = value;
    }

    protected override void Announce(float volumePart) => effectsVolumeChangedEvent?.Invoke(volumePart);

    protected override void OnStart()
    {
        base.OnStart();
        Input.effectsVolumeChangedEvent += SetVolume;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Input.effectsVolumeChangedEvent -= SetVolume;
    }
}
