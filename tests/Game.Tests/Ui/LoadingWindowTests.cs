/*
 * Checks what the loading window covers and says. One test opens a window, saves to the cloud and
 * follows the screen through frames of 0.1 seconds until the next window shows. The other starts
 * in a scene that the game does not know, so that loading is held up, then changes to the main
 * scene and gathers the messages on the way.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class LoadingWindowTests : SavedGameTest
{
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void Work_with_the_cloud_covers_the_screen_and_returns_to_the_settings_alone(bool isInSettings, bool returnsToSettings)
    {
        Start();
        Frames(5);
        // The window open before the saving decides where it leads: the settings come back, but
        // the privacy policy gives way to the game.
        Window before = isInSettings ? SettingsWindow.Required : PrivacyPolicyWindow.Required;
        before.Open();
        SaveManager.Required.EditorCloudSaving(SaveManager.StorageType.Cloud, null).Forget();
        Frames(15, 0.1f);
        // 1.5 seconds after the call the window still stands. One second later it has to be gone.
        Assert.Equal((true, LoadingWindow.LoadingEvent.Saving), (LoadingWindow.Required.IsOpened, LoadingWindow.Required.CurLoadingEventMask));
        Frames(10, 0.1f);
        Assert.Equal((returnsToSettings, !returnsToSettings), (SettingsWindow.Required.IsOpened, GameWindow.Required.IsOpened));
    }

    [Fact]
    public void Until_the_services_are_there_developers_read_which_and_players_how_far_it_is()
    {
        // A start in a scene that the game does not know, as the services wait for one that it does.
        GameScenes.Register();
        Scenes.Register(GameScenes.Main, static _ => MainScene.BuildRules());
        Scenes.Register("Elsewhere", static _ => CoreObjects.Build());
        Scenes.Active = Scenes.Load("Elsewhere");
        Frames(60, 0.1f);
        Assert.True(LoadingWindow.Required.IsOpened);

        DebugManager.Required.ChangeDebugState(DebugManager.Mode.Release);
        var lines = new List<string>();
        // Log entries and the label's text go into one list, so the last check compares both
        // wordings of the same step: the log names the scene, the label in release mode just gives
        // 17%.
        Log.Written += entry => lines.Add(entry.Message);
        ServiceLoader.ModuleLoadAttemptEnded += (_, _) => lines.Add(LoadingWindow.Required.PreloadStatusText.Text);
        SceneChanger.Required.ChangeActiveScene(SceneChanger.SceneId.Main);
        Frames(10);
        // Sign-in, cloud, online services and remote settings are never tried at the start.
        string version = $"v{Application.Version}";
        Assert.Equal([$"Preloader: 17/100 {version} Scene + ", $"{version} 17%"], lines.FindAll(line => line.Contains("17", StringComparison.Ordinal)));
        Assert.Equal((true, ""), (GameWindow.Required.IsOpened, LoadingWindow.Required.PreloadStatusText.Text));
    }
}
