/// <summary>A window of which there is one.</summary>
public abstract class WindowSingleton<T> : Window where T : WindowSingleton<T>
{
    private static T? instance;

    /// <summary>Unset until the interface has initialised its windows.</summary>
    public static T? Instance => instance.OrNull();

    /// <summary>For whoever cannot do anything without it.</summary>
    public static T Required => Instance ?? throw new MissingException(typeof(T));

    protected bool IsInited { get; private set; }

    protected override void Initialze()
    {
        if (!instance.Exists()) { instance = (T)this; }
        OnWindowInitialize();
        if (IsInited)
        {
            SceneObject.Destroy();
            Log.Error($"Multiple init of {instance}");
        }
        IsInited = true;
    }

    protected override void OnDestroy() => OnWindowDestroy();

    protected abstract void OnWindowInitialize();

    protected abstract void OnWindowDestroy();
}
