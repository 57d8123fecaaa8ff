/// <summary>
/// A scene component of which there is one. It is initialised when it starts or is first asked for, even on an inactive
/// object; a second one destroys its object.
/// </summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    /// <summary>Raised once, when the first object of the type has been initialised.</summary>
    public static event EventHandler? Initialized;

    /// <summary>Unset while no loaded scene has one.</summary>
    public static T? Instance
    {
        get
        {
            if (Registered is { IsDestroyed: false }) { return Registered; }
            Scenes.FindFirst<T>(inactive: true)?.InitializeSingleton();
            return Registered.OrNull();
        }
    }

    /// <summary>For whoever cannot do anything without it.</summary>
    public static T Required => Instance ?? throw new MissingException(typeof(T));

    public static bool IsSingletonInitialized { get; private set; }

    private protected static T? Registered { get; set; }

    public void InitializeSingleton()
    {
        if (!IsSingletonInitialized)
        {
            // Registered first: what the hook calls may ask for the instance.
            Registered = (T)this;
            OnSingletonInitialize();
            IsSingletonInitialized = true;
            Initialized?.Invoke(this, EventArgs.Empty);
        }
        else if (Registered.OrNull() != this)
        {
            SceneObject.Destroy();
            Log.Error($"Multiple instances of singleton. {Registered}");
        }
    }

    protected override void OnStart() => InitializeSingleton();

    protected override void OnDestroy() => OnSingletonDestroy();

    protected abstract void OnSingletonInitialize();

    /// <summary>Called for every object of the type, also for one that was never initialised.</summary>
    protected abstract void OnSingletonDestroy();
}
