/// <summary>A window of which there is one.</summary>
public abstract class WindowSingleton<T> : Window where T : WindowSingleton<T>
{
    /// <summary>Unset until the interface has initialised its windows.</summary>
    public static T Instance => throw new NotImplementedException();

    public static bool Exists => throw new NotImplementedException();

    protected bool IsInited { get; private set; }

    protected override void Initialze() => throw new NotImplementedException();

    protected abstract void OnWindowInitialize();

    protected abstract void OnWindowDestroy();
}
