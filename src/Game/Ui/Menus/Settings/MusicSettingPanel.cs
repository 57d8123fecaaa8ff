/*
 * Keeps the slider and the music volume in step: SetMusicVolume sends the slider's value to Input,
 * and musicVolumeChangedEvent brings changes back.
 */
using Shoalkin.Engine.Interface;

/// <summary>Sets how loud the music is.</summary>
public sealed class MusicSettingPanel : Component, IInitializableUI
{
    public required Slider Slider { get; init; }

    public void SetMusicVolume() => Input.OnMusicVolumeChanged(Slider.Value);

    void IInitializableUI.OnInitializeUI()
    {
        // The event tells only of later changes, so the stored volume is read once here.
        UpdateSlider(SettingsManager.Required.musicVolume);
        MusicVolumeSetting.musicVolumeChangedEvent += UpdateSlider;
    }

    protected override void OnDestroy() => MusicVolumeSetting.musicVolumeChangedEvent -= UpdateSlider;

    private void UpdateSlider(float volumePart) => Slider.Value = volumePart;
}
