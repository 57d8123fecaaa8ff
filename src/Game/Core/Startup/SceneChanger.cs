/// <summary>Decides which scene is the active one, and loads it when it is needed first.</summary>
public sealed class SceneChanger : Singleton<SceneChanger>
{
    public delegate void SceneHandler(SceneId sceneId);

    /// <summary>The first scene is active.</summary>
    public static event Action? initializeEvent;

    public static event SceneHandler? activeSceneChanging;

    public static event SceneHandler? activeSceneChanged;

    public static event SceneHandler? sceneLoadStartEvent;

    public static event SceneHandler? sceneUnloadedEvent;

    public static event Action? changeLoadingStateEvent;

    public static event Action? changeUnloadingStateEvent;

    public enum SceneId
    {
        None = 0,
        Menu = 1,
        Main = 2,
    }

    public List<SceneData> AllScenes { get; set; } = [];

    /// <summary>Never unset: before the first activation its id is none.</summary>
    public SceneData CurActiveScene { get; private set; } = new("");

    public SceneData? TargetActiveScene { get; private set; }

    public SceneData? StartScene { get; private set; }

    public List<SceneData> LoadedScenes => throw new NotImplementedException();

    public bool HasMultipleLoadedScenes => throw new NotImplementedException();

    public bool IsInitialized { get; private set; }

    public bool IsSceneLoading { get; private set; }

    public bool IsSceneUnloading { get; private set; }

    public bool IsActiveSceneChanging { get; private set; }

    /// <summary>Refused while another change or load is under way; the callback comes in any case.</summary>
    public void ChangeActiveScene(SceneId sceneId, Action? endCallback = null) => throw new NotImplementedException();

    public void LoadScene(SceneId sceneId, Action? endCallback = null) => throw new NotImplementedException();

    public void UnloadScene(SceneId sceneId, Action? endCallback = null) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() => throw new NotImplementedException();

    /// <summary>A scene that the game knows.</summary>
    public sealed class SceneData(string name, SceneId id = SceneId.None)
    {
        public const string menuSceneName = "Menu_Scene";

        public Scene? scene;

        public SceneId Id { get; } = id;

        public string Name { get; } = name;

        public bool IsLoaded => scene is { IsLoaded: true };

        public bool IsMenuScene => Name == menuSceneName;
    }
}
