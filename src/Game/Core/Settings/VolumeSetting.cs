/// <summary>Brings a volume from the settings window to the mixer, and again after every load.</summary>
public abstract class VolumeSetting : Component
{
    /// <summary>Within 0..1.</summary>
    public abstract float VolumePart { get; protected set; }

    public void SetVolume(float volumePart)
    {
        VolumePart = Math.Clamp(volumePart, 0, 1);
        Announce(VolumePart);
    }

    public void UpdateVolume() => SetVolume(VolumePart);

    protected abstract void Announce(float volumePart);

    protected override void OnStart() => SaveManager_Legacy.LoadEnded += OnLoadEnded;

    protected override void OnDestroy() => SaveManager_Legacy.LoadEnded -= OnLoadEnded;

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs e) => UpdateVolume();
}
