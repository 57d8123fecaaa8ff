/// <summary>
/// Holds the tuning values and the saved state of one side of the game. There is one of each kind; it is initialised
/// when it is enabled or first asked for, even on an inactive object.
/// </summary>
public abstract class ManagerSingleton<T> : Component, ISaveable, IManager where T : ManagerSingleton<T>
{
    private static T? instance;

    /// <summary>Unset while no loaded scene has one, which is logged: managers are part of every scene.</summary>
    public static T? Instance
    {
        get
        {
            if (instance is { IsDestroyed: false }) { return instance; }
            var found = Scenes.FindFirst<T>(inactive: true);
            if (found is not null) { found.Init(); }
            else if (!ApplicationQuittingChecker.IsQuitting) { Log.Error($"Менеджер {typeof(T).Name} не найден"); }
            return instance.OrNull();
        }
    }

    /// <summary>For whoever cannot do anything without it.</summary>
    public static T Required => Instance ?? throw new MissingException(typeof(T));

    public bool IsInitialized { get; private set; }

    /// <summary>Only the first manager of a kind is initialised.</summary>
    public void Init()
    {
        if (IsInitialized || instance.Exists()) { return; }
        instance = (T)this;
        OnManagerInitialize();
        IsInitialized = true;
    }

    protected override void OnEnable() => Init();

    protected override void OnDestroy() => OnManagerDestroy();

    protected abstract void OnManagerInitialize();

    protected abstract void OnManagerDestroy();
}
