/*
 * Checks that settings reach both the SettingsManager, which stores them, and the place where they
 * take effect: the mixer, the screen, the time scale or the canvas. Setting components read the
 * manager when they start and afterwards follow the input events, so a test fills the manager
 * first and then lets a frame pass. The manager itself answers for game speed and for the physical
 * screen size.
 */
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests.Core.Settings;

public class SettingsTests : WorldTest
{
    private readonly SettingsManager manager;

    public SettingsTests() => manager = new SceneObject("Settings").Add<SettingsManager>();

    /// <summary>
    /// The mixer gets 20 · log10 of the volume: 0.1 gives -20 and 1 gives 0. Zero has no logarithm
    /// and ends at -80, and 7 is cut to 1 before it is stored.
    /// </summary>
    [Theory]
    [InlineData(0, 0, -80)]
    [InlineData(0.1f, 0.1f, -20)]
    [InlineData(1, 1, 0)]
    [InlineData(7, 1, 0)]
    public void Volumes_from_the_settings_window_reach_the_mixer_in_decibels(float wanted, float stored, float decibels)
    {
        var told = new List<float>();
        // Both events write to one list. It must hold just two entries after the two changes, so
        // applying the volumes at the start raises neither event.
        MusicVolumeSetting.musicVolumeChangedEvent += told.Add;
        EffectsVolumeSetting.effectsVolumeChangedEvent += told.Add;
        var settings = new SceneObject("Volumes");
        settings.Add<MusicVolumeSetting>();
        settings.Add<EffectsVolumeSetting>();
        Frames(1);

        Input.OnMusicVolumeChanged(wanted);
        Input.OnEffectsVolumeChanged(wanted);
        Assert.Equal([stored, stored], told);
        Assert.Equal((stored, stored), (manager.musicVolume, manager.sfxVolume));
        Assert.True(AudioMixer.Main.TryGetVolume("musicVolume", out float music));
        Assert.True(AudioMixer.Main.TryGetVolume("sfxVolume", out float effects));
        Assert.Equal((decibels, decibels), (music, effects));

        settings.DestroyNow();
        // A destroyed setting must have let go of the input event, or the count would rise to 3.
        Input.OnMusicVolumeChanged(0.5f);
        Assert.Equal(2, told.Count);
    }

    [Fact]
    public void Switches_are_applied_at_the_start_and_when_they_are_pressed()
    {
        manager.antiAliasing = true;
        manager.fpsLock = true;
        manager.curJoystickType = JoystickType.Fixed;
        var settings = new SceneObject("Switches");
        settings.Add<AntiAliasingSetting>();
        settings.Add<FpsLockSetting>();
        var joystick = settings.Add<JoystickSetting>();
        int changes = 0;
        joystick.joystickTypeChangeEvent += () => changes++;
        // The instance is available as soon as the component is added, before its first frame.
        Assert.Same(joystick, JoystickSetting.Instance);
        Frames(1);
        // Unlike the volumes, the joystick raises its event when it is applied at the start, hence
        // one change already.
        Assert.Equal((2, 30, 1), (Screen.AntiAliasing, Screen.TargetFrameRate, changes));

        Input.OnPressAntiAliasingToggle(false);
        Input.OnPressVSyncTypeChangeToggle(false);
        Input.OnPressJoystickTypeChangeToggle(JoystickType.Mobile);
        Assert.Equal((0, 60, 2), (Screen.AntiAliasing, Screen.TargetFrameRate, changes));
        Assert.Equal((false, false, JoystickType.Mobile), (manager.antiAliasing, manager.fpsLock, manager.curJoystickType));
    }

    [Fact]
    public void A_new_speed_of_the_game_waits_until_no_window_stops_time()
    {
        manager.DefaultTimeScale = 2;
        Assert.Equal(2, Time.Scale);

        var map = new SceneObject("Map", active: false).Add<Pane>();
        map.Open();
        // The open map holds time at 0, so the new speed is only remembered for now.
        manager.DefaultTimeScale = 3;
        Assert.Equal(0, Time.Scale);
        // Opening a window that does not pause brings the remembered speed into force.
        new SceneObject("Game", active: false).Add(new Pane { PauseTimeWhileOpen = false }).Open();
        Assert.Equal(3, Time.Scale);
    }

    /// <summary>
    /// The reference size runs evenly from 1920 x 1080 down to 1360 x 768; halfway is 1920 - 280 =
    /// 1640 by 924. A smaller reference makes everything on the canvas larger.
    /// </summary>
    [Theory]
    [InlineData(0, 1920, 1080)]
    [InlineData(0.5f, 1640, 924)]
    [InlineData(1, 1360, 768)]
    public void The_slider_makes_the_interface_larger(float scale, float width, float height)
    {
        manager.curUIScale = 0.25f;
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var panel = canvas.SceneObject.AddChild("Scale");
        var slider = panel.Add<Slider>();
        panel.Add(new UIScaleSetting { slider = slider }).OnInitializeUI();
        // Initializing takes the saved scale over to slider and canvas: 1920 - 0.25 · 560 = 1780.
        Assert.Equal(0.25f, slider.Value);
        Assert.Equal(1780, canvas.ReferenceResolution.X);

        slider.Value = scale;
        Assert.Equal(new Vector2(width, height), canvas.ReferenceResolution);
        Assert.Equal(scale, manager.curUIScale);
    }

    [Fact]
    public void The_screen_is_measured_in_inches_whichever_way_it_stands()
    {
        Screen.Resize(960, 1920);
        // The longer side comes first even on an upright screen: 1920 / 96 = 20 and 960 / 96 = 10.
        Assert.Equal(new Vector2(20, 10), manager.DeviceScreenSize);
        Screen.DotsPerInch = 192;
        Assert.Equal(new Vector2(10, 5), manager.DeviceScreenSize);
        Screen.DotsPerInch = 0;
        // A density of 0 cannot be divided by, so 96 dots per inch are assumed.
        Assert.Equal(new Vector2(20, 10), manager.DeviceScreenSize);
    }

    private sealed class Pane : Window
    {
        protected override void Initialze() { }
    }
}
