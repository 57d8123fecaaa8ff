/*
 * Follows SceneChanger from its start through loading, changing and unloading scenes. The
 * constructor makes the menu the active scene and writes the static events into one list, so that
 * tests can compare their exact order. Begin then adds a changer that knows Menu and Sea and gives
 * it a frame to initialize. Listeners that should hear the start, or disturb it, must be added
 * before Begin.
 */
namespace Shoalkin.Game.Tests;

public class SceneChangerTests : WorldTest
{
    private readonly List<string> heard = [];

    public SceneChangerTests()
    {
        Scenes.Active = Scenes.Create(SceneChanger.SceneData.menuSceneName);
        SceneChanger.activeSceneChanging += id => heard.Add($"changing {id}");
        SceneChanger.activeSceneChanged += id => heard.Add($"changed {id}");
        SceneChanger.sceneLoadStartEvent += id => heard.Add($"loading {id}");
        // One event reports both the beginning and the end of loading; IsSceneLoading tells which
        // of them it is.
        SceneChanger.changeLoadingStateEvent += () => heard.Add(SceneChanger.Instance is { IsSceneLoading: true } ? "load" : "loaded");
        SceneChanger.initializeEvent += () => heard.Add("initialized");
    }

    [Fact]
    public void A_scene_is_loaded_once_and_then_only_changed_to()
    {
        Scenes.Register("Sea", _ => { });
        var changer = Begin();
        Assert.Equal(["changing Menu", "changed Menu", "initialized"], heard);

        heard.Clear();
        Input.OnStartGamePressed();
        // Too late to think again.
        Input.OnToMainMenuPressed();
        Frames(4);
        // The change is announced before loading begins and confirmed after it has ended. The
        // press for the menu leaves no entry, because it came while the sea was loading.
        Assert.Equal(["changing Main", "load", "loading Main", "loaded", "changed Main"], heard);
        Assert.Equal("Sea", Scenes.Active.Name);

        heard.Clear();
        Input.OnToMainMenuPressed();
        Input.OnStartGamePressed();
        // Both scenes are loaded by now, so each change is complete within the press and needs no
        // frame.
        Assert.Equal(["changing Menu", "changed Menu", "changing Main", "changed Main"], heard);
        Assert.True(changer.HasMultipleLoadedScenes);
    }

    [Fact]
    public void A_scene_that_cannot_be_built_leaves_the_player_where_it_is()
    {
        bool isBroken = true;
        // The flag is read when the scene is built, not when it is registered, so clearing it
        // later lets the same registration succeed.
        Scenes.Register("Sea", _ =>
        {
            if (isBroken) { throw new InvalidOperationException("No water"); }
        });
        var changer = Begin();
        int calls = 0;
        changer.ChangeActiveScene(SceneChanger.SceneId.Main, endCallback: () => calls++);
        Frames(4);
        // A failed load still calls the end callback, once, and resets IsSceneLoading; a caller
        // waiting for either would otherwise hang.
        Assert.Equal((SceneChanger.SceneId.Menu, false, 1), (changer.CurActiveScene.Id, changer.IsSceneLoading, calls));
        Assert.Contains("No water", TakeFaults()[0]);

        isBroken = false;
        // The failure must leave nothing behind that blocks a second attempt at the same scene.
        Input.OnStartGamePressed();
        Frames(4);
        Assert.Equal(SceneChanger.SceneId.Main, changer.CurActiveScene.Id);
    }

    [Fact]
    public void A_listener_that_fails_does_not_hold_up_the_start()
    {
        // This is raised during the changer's first frame, so the exception has to be caught and
        // reported there for initialization to finish.
        SceneChanger.activeSceneChanged += _ => throw new InvalidOperationException("Not now");
        Assert.True(Begin().IsInitialized);
        Assert.NotEmpty(TakeFaults());
    }

    [Fact]
    public void A_scene_that_takes_the_others_place_unloads_them()
    {
        Scenes.Register("Sea", _ => { });
        var changer = Begin();
        SceneChanger.sceneUnloadedEvent += id => heard.Add($"unloaded {id}");
        changer.ChangeActiveScene(SceneChanger.SceneId.Main, async: false, SceneChanger.LoadSceneMode.Single);
        Frames(4);
        Assert.Contains("unloaded Menu", heard);
        // Single leaves the new scene alone in the list, whereas the default mode in the first
        // test keeps the menu loaded beside it.
        Assert.Equal(["Sea"], changer.LoadedScenes.ConvertAll(scene => scene.Name));
    }

    private static SceneChanger Begin()
    {
        var changer = new SceneObject("Scenes").Add(new SceneChanger
        {
            AllScenes =
            [
                new SceneChanger.SceneData(SceneChanger.SceneData.menuSceneName, SceneChanger.SceneId.Menu),
                new SceneChanger.SceneData("Sea", SceneChanger.SceneId.Main),
            ],
        });
        Frames(1);
        return changer;
    }
}
