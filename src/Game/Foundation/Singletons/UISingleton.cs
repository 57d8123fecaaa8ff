/// <summary>A panel of which there is one. The interface initialises it at the start, or whoever asks for it earlier.</summary>
public abstract class UISingleton<T> : Component, IInitializableUI where T : UISingleton<T>
{
    public static event EventHandler? Initialized;

    public static T Instance => throw new NotImplementedException();

    public static bool Exists => throw new NotImplementedException();

    public static bool IsSingletonInitialized => throw new NotImplementedException();

    public void InitializeSingleton() => throw new NotImplementedException();

    void IInitializableUI.OnInitializeUI() => throw new NotImplementedException();

    protected abstract void OnSingletonInitialize();

    protected abstract void OnSingletonDestroy();
}
