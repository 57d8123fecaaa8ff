/// <summary>Lets the online services override tuning values.</summary>
public sealed class RemoteSettingsLoader : Singleton<RemoteSettingsLoader>
{
    public static event EventHandler<LoadedArgs>? Loaded;

    public bool IsLoadAttemptEnded { get; private set; }

    public bool IsLoaded { get; private set; }

    public void Initialize() => throw new NotImplementedException();

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() => throw new NotImplementedException();

    public readonly record struct LoadedArgs(bool success);
}
