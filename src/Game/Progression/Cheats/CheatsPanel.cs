/// <summary>Cheats, seen only while they may be used.</summary>
public abstract class CheatsPanel<T> : Singleton<T>, IInitializableUI where T : CheatsPanel<T>
{
    public void OnInitializeUI()
    {
        // UpdateVisibility can switch off this panel's own object, so these events are what brings
        // it back; they stay subscribed while it is hidden.
        DebugManager.DebugModeChanged += OnDebugModeChanged;
        RemoteSettingsLoader.Loaded += OnRemoteSettingsLoaded;
        // Sets the first state, as neither event has to come after this point.
        UpdateVisibility();
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy()
    {
        // The publishers would otherwise go on calling a destroyed panel.
        DebugManager.DebugModeChanged -= OnDebugModeChanged;
        RemoteSettingsLoader.Loaded -= OnRemoteSettingsLoaded;
    }

    private void OnDebugModeChanged(object? sender, EventArgs args) => UpdateVisibility();

    private void OnRemoteSettingsLoaded(object? sender, RemoteSettingsLoader.LoadedArgs args) => UpdateVisibility();

    private void UpdateVisibility() => SceneObject.SetActive(CheatManager.Required.AreCheatsActive);
}
