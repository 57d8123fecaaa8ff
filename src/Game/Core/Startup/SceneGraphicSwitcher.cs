using Shoalkin.Engine.Graphics;

/// <summary>
/// Keeps the menu and the sea from being drawn into each other: both stay loaded, and only the one that is looked at shows.
/// </summary>
public sealed class SceneGraphicSwitcher : Singleton<SceneGraphicSwitcher>
{
    /// <summary>Whether a component was switched on when it was first met: what was off by design stays off.</summary>
    private readonly Dictionary<Component, bool> componentToStartState = [];

    private static Scene? MenuScene => SceneOf(SceneChanger.SceneId.Menu);

    private static Scene? ForestScene => SceneOf(SceneChanger.SceneId.Main);

    public void UpdateGraphic()
    {
        bool isMenuSeen = SceneChanger.Required.CurActiveScene.Id == SceneChanger.SceneId.Menu || Scenes.Seen == MenuScene;
        foreach (var tag in Scenes.FindAll<SceneSwitchGraphicTag>(inactive: true))
        {
            var scene = tag.SceneObject.Scene;
            if (scene == ForestScene) { Switch(!isMenuSeen, tag.SceneObject); }
            else if (scene == MenuScene) { Switch(isMenuSeen, tag.SceneObject); }
        }
    }

    public void Switch(bool state, SceneObject rootObject)
    {
        SwitchAll<Light>(state, rootObject);
        SwitchAll<Renderer>(state, rootObject);
        SwitchAll<Terrain>(state, rootObject);
    }

    protected override void OnSingletonInitialize()
    {
        SceneChanger.activeSceneChanged += OnChangeActiveScene;
        UpdateGraphic();
    }

    protected override void OnSingletonDestroy() => SceneChanger.activeSceneChanged -= OnChangeActiveScene;

    private void OnChangeActiveScene(SceneChanger.SceneId newActiveScene) => UpdateGraphic();

    private void SwitchAll<T>(bool state, SceneObject rootObject) where T : Component
    {
        foreach (var component in rootObject.FindAllInChildren<T>(inactive: true))
        {
            componentToStartState.TryAdd(component, component.Enabled);
            component.Enabled = state && componentToStartState[component];
        }
    }

    private static Scene? SceneOf(SceneChanger.SceneId id) => SceneChanger.Required.AllScenes.Find(known => known.Id == id)?.scene;
}
