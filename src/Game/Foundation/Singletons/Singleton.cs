/// <summary>A scene component of which there is one. It is found and initialised when it is first asked for.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    /// <summary>Raised once, when the first object of the type has been initialised.</summary>
    public static event EventHandler? Initialized;

    public static T Instance => throw new NotImplementedException();

    public static bool Exists => throw new NotImplementedException();

    public static bool IsSingletonInitialized => throw new NotImplementedException();

    public void InitializeSingleton() => throw new NotImplementedException();

    protected abstract void OnSingletonInitialize();

    protected abstract void OnSingletonDestroy();
}
