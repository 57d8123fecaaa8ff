/// <summary>Holds the tuning values and the saved state of one side of the game. There is one of each kind.</summary>
public abstract class ManagerSingleton<T> : Component, ISaveable, IManager where T : ManagerSingleton<T>
{
    public static T Instance => throw new NotImplementedException();

    public bool IsInitialized { get; private set; }

    public void Init() => throw new NotImplementedException();

    protected abstract void OnManagerInitialize();

    protected abstract void OnManagerDestroy();
}
