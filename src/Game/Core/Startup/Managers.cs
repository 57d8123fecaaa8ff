/// <summary>The root object of all managers.</summary>
public sealed class Managers : Component
{
    private static Managers? instance;

    /// <summary>The first active one in the loaded scenes.</summary>
    public static Managers? Instance
    {
        get
        {
            InitializeInstance();
            return instance;
        }
    }

    /// <inheritdoc cref="ManagerSingleton{T}.Required"/>
    public static Managers Required => Instance ?? throw new MissingException(typeof(Managers));

    public static void InitializeInstance()
    {
        if (!instance.Exists()) { instance = Scenes.FindFirst<Managers>(); }
    }

    /// <summary>Initialises those that are not yet. The player's comes first: it says up to which level numbers grow.</summary>
    public void InitializeAll()
    {
        SceneObject.FindInChildren<PlayerManager>(inactive: true)?.Init();
        foreach (var manager in SceneObject.FindAllInChildren<IManager>(inactive: true))
        {
            try
            {
                manager.Init();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Initialising {manager}");
            }
        }
    }

    protected override void OnCreate()
    {
        if (Instance == this) { return; }
        SceneObject.SetActive(false);
        SceneObject.Destroy();
    }
}
