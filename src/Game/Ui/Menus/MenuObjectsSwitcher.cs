/*
 * Switches the menu scenery as a whole, along with each renderer and light below it.
 * Initialization notes which of these are enabled, then hooks UpdateState to scene changes and to
 * the spawns of both player generations. Every such event works out visibility afresh from the
 * current state, so their order does not matter.
 */
using Shoalkin.Engine.Graphics;

/// <summary>Shows the scenery of the menu while one looks there, and as long as there is no player to look at.</summary>
public sealed class MenuObjectsSwitcher : Singleton<MenuObjectsSwitcher>
{
    /// <summary>What was off by design stays off.</summary>
    private readonly Dictionary<Component, bool> componentToStartState = [];

    public void UpdateState()
    {
        var activeScene = SceneChanger.Required.CurActiveScene.Id;
        bool isSeen = activeScene == SceneChanger.SceneId.Menu || Scenes.Seen == SceneObject.Scene || !(PlayerSpawner.IsPlayerSpawned || PlayerSpawner_Legacy.IsPlayerSpawned);
        // Hiding happens only in the Main scene. With a player spawned and any other scene active,
        // the scenery keeps its last state.
        if (!isSeen && activeScene != SceneChanger.SceneId.Main) { return; }
        SceneObject.SetActive(isSeen);
        foreach (var (component, startState) in componentToStartState)
        {
            // A light noted as false stays off even when isSeen is true.
            component.Enabled = isSeen && startState;
        }
    }

    protected override void OnSingletonInitialize()
    {
        // Noted before the events are hooked up, because UpdateState overwrites Enabled and a
        // later note would take hidden parts for ones that start off.
        Remember(SceneObject.FindAllInChildren<Renderer>());
        Remember(SceneObject.FindAllInChildren<Light>());
        SceneChanger.activeSceneChanged += OnChangeActiveScene;
        PlayerSpawner.PlayerSpawned += OnPlayerSpawned;
        PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned;
    }

    protected override void OnSingletonDestroy()
    {
        SceneChanger.activeSceneChanged -= OnChangeActiveScene;
        PlayerSpawner.PlayerSpawned -= OnPlayerSpawned;
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
    }

    private void Remember<T>(List<T> components) where T : Component
    {
        foreach (var component in components)
        {
            componentToStartState[component] = component.Enabled;
        }
    }

    private void OnChangeActiveScene(SceneChanger.SceneId newActiveScene) => UpdateState();

    private void OnPlayerSpawned() => UpdateState();
}
