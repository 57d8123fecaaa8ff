using System.Linq;
using System.Threading.Tasks;

/// <summary>
/// Decides which scene is the active one, and loads it when it is needed first. A scene once loaded stays, so that
/// later changes between menu and sea take no time.
/// </summary>
public sealed class SceneChanger : Singleton<SceneChanger>
{
    private bool isChanging;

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

    public enum LoadSceneMode
    {
        /// <summary>All other known scenes are unloaded.</summary>
        Single,
        Additive,
    }

    public List<SceneData> AllScenes { get; set; } = [];

    /// <summary>Never unset: before the first activation its id is none.</summary>
    public SceneData CurActiveScene { get; private set; } = new("");

    public List<SceneData> LoadedScenes => AllScenes.FindAll(scene => scene.IsLoaded);

    public bool HasMultipleLoadedScenes => LoadedScenes.Count > 1;

    public bool IsInitialized { get; private set; }

    public bool IsSceneLoading { get; private set; }

    public bool IsActiveSceneChanging { get; private set; }

    /// <summary>Refused while another change or load is under way; the callback comes in any case.</summary>
    public void ChangeActiveScene(SceneId sceneId, bool async = true, LoadSceneMode loadSceneMode = LoadSceneMode.Additive, Action? endCallback = null)
    {
        if (IsSceneLoading || isChanging || CurActiveScene.Id == sceneId)
        {
            endCallback?.Invoke();
            return;
        }
        Change(sceneId, async, loadSceneMode, endCallback).Forget();
    }

    /// <summary>Loads without activating. Refused for a scene that is there already and while another one loads.</summary>
    public void LoadScene(SceneId sceneId, bool async = true, LoadSceneMode loadSceneMode = LoadSceneMode.Additive, Action? endCallback = null)
    {
        if (IsSceneLoading || AllScenes.Exists(scene => scene.Id == sceneId && scene.IsLoaded))
        {
            endCallback?.Invoke();
            return;
        }
        Load(sceneId, async, loadSceneMode, endCallback).Forget();
    }

    public bool NeedToUnloadScenes(SceneId sceneToLoad, LoadSceneMode loadSceneMode) =>
        loadSceneMode == LoadSceneMode.Single && LoadedScenes.Exists(scene => scene.Id != sceneToLoad);

    protected override void OnSingletonInitialize()
    {
        // A scene that nobody has listed joins the list without an id.
        if (!AllScenes.Exists(static scene => scene.Name == Scenes.Active.Name)) { AllScenes.Add(new SceneData(Scenes.Active)); }
        Input.startGamePressedEvent += OnStartGamePressed;
        Input.toMainMenuPressedEvent += OnMainMenuPressed;

        foreach (var known in AllScenes.ToArray())
        {
            if (Scenes.Find(known.Name) is not { } present) { continue; }
            known.scene = present;
            if (!IsInitialized && !IsSceneLoading) { ChangeActiveScene(known.Id); }
        }
    }

    protected override void OnSingletonDestroy()
    {
        Input.startGamePressedEvent -= OnStartGamePressed;
        Input.toMainMenuPressedEvent -= OnMainMenuPressed;
    }

    private void OnStartGamePressed() => ChangeActiveScene(SceneId.Main);

    private void OnMainMenuPressed() => ChangeActiveScene(SceneId.Menu);

    private async Task Change(SceneId sceneId, bool async, LoadSceneMode mode, Action? endCallback)
    {
        var target = Find(sceneId);
        isChanging = true;
        IsActiveSceneChanging = true;
        try
        {
            activeSceneChanging?.Invoke(sceneId);
            if (!target.IsLoaded || NeedToUnloadScenes(CurActiveScene.Id, mode)) { await Load(sceneId, async, mode, null); }

            Scenes.Active = target.scene!;
            CurActiveScene = target;
            IsActiveSceneChanging = false;
            activeSceneChanged?.Invoke(sceneId);
        }
        finally
        {
            // A scene that cannot be loaded must not keep the player from ever going anywhere again.
            IsActiveSceneChanging = false;
            isChanging = false;
            endCallback?.Invoke();
            if (CurActiveScene == target) { EndInitialization(); }
        }
    }

    private void EndInitialization()
    {
        if (IsInitialized) { return; }
        IsInitialized = true;
        initializeEvent?.Invoke();
    }

    private async Task Load(SceneId sceneId, bool async, LoadSceneMode mode, Action? endCallback)
    {
        IsSceneLoading = true;
        try
        {
            changeLoadingStateEvent?.Invoke();
            var target = Find(sceneId);
            // Somebody may ask for a scene while that is still waking.
            while (target.IsOnItsWay) { await Wait.Frame(); }
            if (!target.IsLoaded)
            {
                sceneLoadStartEvent?.Invoke(sceneId);
                if (async)
                {
                    await Wait.Frame();
                    target.scene = await Wait.For(Scenes.LoadAsync(target.Name));
                }
                else
                {
                    target.scene = Scenes.Load(target.Name);
                }
            }
            if (NeedToUnloadScenes(sceneId, mode))
            {
                foreach (var other in LoadedScenes.Where(scene => scene != target).ToArray())
                {
                    await Unload(other, async, null);
                }
            }
        }
        finally
        {
            IsSceneLoading = false;
            changeLoadingStateEvent?.Invoke();
            endCallback?.Invoke();
        }
    }

    private async Task Unload(SceneData target, bool async, Action? endCallback)
    {
        if (target.IsLoaded)
        {
            changeUnloadingStateEvent?.Invoke();
            if (async) { await Wait.Frame(); }
            if (target.IsLoaded) { Scenes.Unload(target.scene!); }
            changeUnloadingStateEvent?.Invoke();
            sceneUnloadedEvent?.Invoke(target.Id);
        }
        endCallback?.Invoke();
    }

    private SceneData Find(SceneId sceneId) =>
        AllScenes.Find(scene => scene.Id == sceneId) ?? throw new InvalidOperationException($"No scene is listed as {sceneId}.");

    /// <summary>A scene that the game knows.</summary>
    public sealed class SceneData(string name, SceneId id = SceneId.None)
    {
        public const string menuSceneName = "Menu_Scene";

        public Scene? scene;

        public SceneData(Scene scene) : this(scene.Name) => this.scene = scene;

        public SceneId Id { get; } = id;

        public string Name { get; } = name;

        public bool IsLoaded => scene is { IsLoaded: true };

        /// <summary>Being built or woken.</summary>
        public bool IsOnItsWay => scene is { IsLoaded: false } && Scenes.Find(Name) == scene;

        /// <summary>Each generation puts something before the name that all menus share.</summary>
        public bool IsMenuScene => Name.EndsWith(menuSceneName, StringComparison.Ordinal);
    }
}
