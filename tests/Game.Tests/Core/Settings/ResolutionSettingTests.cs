/*
 * Drives ResolutionSetting by the input events of its two buttons and reads the outcome from
 * Screen and from the SettingsManager. A chosen quality takes effect on the screen at once, but
 * reaches the manager only when a game window opens. The manager is made in the constructor, so
 * that a test can set the saved quality before Start creates the setting that reads it.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests.Core.Settings;

public class ResolutionSettingTests : WorldTest
{
    private readonly SettingsManager manager;

    public ResolutionSettingTests() => manager = new SceneObject("Settings").Add<SettingsManager>();

    private static ResolutionSetting Start()
    {
        var setting = new SceneObject("Resolution").Add<ResolutionSetting>();
        // The setting applies the saved quality during this frame, so the screen can be checked
        // right after Start.
        Frames(1);
        return setting;
    }

    [Fact]
    public void The_buttons_go_through_the_sizes_and_stop_at_the_ends()
    {
        manager.curResolutionQuality = ResolutionSetting.Quality.Medium;
        var setting = Start();
        int changes = 0;
        ResolutionSetting.QualityChanged += (_, _) => changes++;
        Assert.Equal(new Resolution(960, 540), Screen.Resolution);
        Assert.True(setting.CanIncreaseQuality() && setting.CanDecreaseQuality());

        // The first press goes from Medium to High and the second finds no larger size. Of the
        // three presses back, two change something, which makes 1 + 2 = 3 events.
        Input.InvokeNextResolutionPressed(this);
        Input.InvokeNextResolutionPressed(this);
        Assert.Equal(new Resolution(1280, 720), Screen.Resolution);
        Assert.False(setting.CanIncreaseQuality());
        for (int i = 0; i < 3; i++) { Input.InvokePrevResolutionPressed(this); }
        Assert.Equal(new Resolution(640, 360), Screen.Resolution);
        Assert.False(setting.CanDecreaseQuality());
        Assert.Equal(3, changes);

        // The player pulls the window larger.
        Screen.Resize(1920, 1080);
        // Low is still chosen, so the screen must follow the entry for Low after the resize.
        Assert.Equal(Screen.Resolution, setting.QualityToResolution[ResolutionSetting.Quality.Low]);
    }

    [Fact]
    public void A_quality_that_was_saved_by_a_stranger_becomes_the_highest()
    {
        // 7 names no quality; the value in the manager is corrected too, not just the screen.
        manager.curResolutionQuality = (ResolutionSetting.Quality)7;
        Start();
        Assert.Equal(ResolutionSetting.Quality.High, manager.curResolutionQuality);
    }

    [Theory]
    [InlineData(typeof(GameWindow))]
    [InlineData(typeof(GameWindow_Legacy))]
    public void What_is_tried_out_is_kept_once_the_player_is_back_in_the_game(Type gameWindow)
    {
        Start();
        var menu = new SceneObject("Menu", active: false).Add<Pane>();
        menu.OnInitializeUI();
        Input.InvokePrevResolutionPressed(this);
        // Opening a window that is not the game's must not store the choice: the manager still
        // says High.
        menu.Open();
        Assert.Equal(ResolutionSetting.Quality.High, manager.curResolutionQuality);

        var game = new SceneObject("Game", active: false).Add((Window)Activator.CreateInstance(gameWindow)!);
        game.OnInitializeUI();
        game.Open();
        Assert.Equal(ResolutionSetting.Quality.Medium, manager.curResolutionQuality);
    }

    private sealed class Pane : Window
    {
        protected override void Initialze() { }
    }
}
