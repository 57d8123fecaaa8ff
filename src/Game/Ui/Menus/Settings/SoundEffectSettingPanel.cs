/*
 * Keeps the slider and the effects volume in step: SetEffectVolume sends the slider's value to
 * Input, and effectsVolumeChangedEvent brings changes back.
 */
using Shoalkin.Engine.Interface;

/// <summary>Sets how loud everything but the music is.</summary>
public sealed class SoundEffectSettingPanel : Component, IInitializableUI
{
    public required Slider Slider { get; init; }

    public void SetEffectVolume() => Input.OnEffectsVolumeChanged(Slider.Value);

    void IInitializableUI.OnInitializeUI()
    {
        EffectsVolumeSetting.effectsVolumeChangedEvent += UpdateSlider;
        UpdateSlider(SettingsManager.Required.sfxVolume);
    }

    /// <summary>
    /// Reads the stored volume again at each enabling, so the slider does not rely on the event
    /// alone.
    /// </summary>
    protected override void OnEnable() => UpdateSlider(SettingsManager.Required.sfxVolume);

    protected override void OnDestroy() => EffectsVolumeSetting.effectsVolumeChangedEvent -= UpdateSlider;

    private void UpdateSlider(float volumePart) => Slider.Value = volumePart;
}
