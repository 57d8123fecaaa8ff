/// <summary>The root object of all managers.</summary>
public sealed class Managers : Component
{
    private static Managers? instance;

    /// <summary>The first active one in the loaded scenes.</summary>
    public static Managers Instance
    {
        get
        {
            InitializeInstance();
            return instance!;
        }
    }

    public static void InitializeInstance()
    {
        if (!instance.Exists()) { instance = Scenes.FindFirst<Managers>(); }
    }

    protected override void OnCreate()
    {
        if (Instance == this) { return; }
        SceneObject.SetActive(false);
        SceneObject.Destroy();
    }
}
