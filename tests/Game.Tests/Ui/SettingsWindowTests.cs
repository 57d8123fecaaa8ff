/*
 * Checks that the game's settings reach what is shown and last beyond a restart. Most steps drive
 * the real controls, by slider value, by panel method or by pointer, and then compare the fields
 * of the settings manager with what the controls show. Tests of storing save explicitly before
 * they restart, because the restarted game reads its settings from that save.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class SettingsWindowTests : SavedGameTest
{
    private static SettingsManager Settings => SettingsManager.Required;

    /// <summary>
    /// Also finds what is inactive, so controls can be read after a restart although nobody has
    /// opened the window again.
    /// </summary>
    private static T Find<T>() where T : Component => SettingsWindow.Required.SceneObject.FindInChildren<T>(inactive: true)!;

    /// <summary>
    /// A stored language that the game has wins over the system's: English on a Russian system
    /// stays English. One that it lacks, such as Klingon, gives way to the system's, where
    /// Ukrainian leads to Russian and German to English.
    /// </summary>
    [Theory]
    [InlineData("Ukrainian", "", "Russian")]
    [InlineData("Russian", "", "Russian")]
    [InlineData("German", "", "English")]
    [InlineData("Russian", "English", "English")]
    [InlineData("Russian", "Klingon", "Russian")]
    public void The_game_speaks_the_players_language_if_it_can(string system, string stored, string expected)
    {
        Start();
        Settings.language = stored;
        SaveManager.Required.SaveToLocal();
        // The system's language is set within the restart, as the choice is made while the game
        // comes up.
        Restart(() => Texts.SystemLanguage = system);
        Assert.Equal((expected, expected), (Texts.Language, Settings.language));
    }

    [Fact]
    public void All_places_that_show_the_language_go_round_with_it()
    {
        Start();
        var panels = Scenes.FindAll<LanguageSettingPanel>(inactive: true);
        Assert.Equal(2, panels.Count);
        panels[0].SelectNextLanguage(next: false);
        Assert.Equal("Russian", Texts.Language);
        // Only the first panel was pressed, yet both must name the new language; the second then
        // steps on from there.
        Assert.All(panels, static panel => Assert.Equal("SettingsWindow/Language_Russian", panel.LanguageLoc.Term));
        panels[1].SelectNextLanguage(next: true);
        Assert.Equal("English", Texts.Language);
    }

    [Fact]
    public void Every_control_changes_its_setting_and_shows_it_after_a_restart()
    {
        Start();
        SettingsWindow.Required.Open();
        Frames(2);
        Find<MusicSettingPanel>().Slider.Value = 0.25f;
        Find<SoundEffectSettingPanel>().Slider.Value = 0.5f;
        Find<TouchSensitivitySlider>().Slider.Value = 2;
        foreach (string name in (string[])["AntiAliasing", "FpsLock", "Joystick"]) { Tap(name); }
        Assert.Equal((0.25f, 0.5f, 2f), (Settings.musicVolume, Settings.sfxVolume, Settings.dragSensitivityMult));
        Assert.Equal((false, true, JoystickType.Fixed), (Settings.antiAliasing, Settings.fpsLock, Settings.curJoystickType));

        SaveManager.Required.SaveToLocal();
        Restart();
        Assert.Equal((0.25f, 0.5f, 2f), (Find<MusicSettingPanel>().Slider.Value, Find<SoundEffectSettingPanel>().Slider.Value, Find<TouchSensitivitySlider>().Slider.Value));
        // The joystick's switch is off for the fixed type, so false here agrees with
        // JoystickType.Fixed above.
        Assert.Equal((false, true, false), (IsOn<AntiAliasingToggle>(), IsOn<LockFpsToggle>(), IsOn<JoystickTypeToggle>()));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void A_knob_at_an_end_can_be_grabbed_at_its_outer_half(float from, float to)
    {
        Start();
        SettingsWindow.Required.Open();
        Frames(2);
        var slider = Find<MusicSettingPanel>().Slider;
        slider.Value = from;
        Frames(1);
        var knob = slider.Handle!.ScreenRect;
        // Presses 0.3 of the knob's width outwards from its centre: (0 - 0.5) * 0.6 = -0.3 at the
        // left end, +0.3 at the right. The release lies at the opposite edge of the slider.
        Pointers.Press(0, knob.Center + new Vector2((from - 0.5f) * 0.6f * knob.Width, 0));
        Pointers.Release(0, slider.Rectangle.ScreenRect.Center + new Vector2((to - 0.5f) * slider.Rectangle.ScreenRect.Width, 0));
        Frames(1);
        Assert.Equal(to, slider.Value, 0.01);
    }

    private static void Tap(string line)
    {
        // The line is found by the name of its image, and the button beneath it; a wrong name ends
        // in a null reference.
        var button = SettingsWindow.Required.SceneObject.FindAllInChildren<Image>().Find(image => image.Name == line)!.FindInChildren<Button>()!;
        Pointers.Tap(button.Rectangle.ScreenRect.Center);
        Frames(1);
    }

    private static bool IsOn<T>() where T : Component => Find<T>().SceneObject.Get<Image>().Sprite!.Name == "switch on";
}
