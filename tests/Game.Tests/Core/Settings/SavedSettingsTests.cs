/*
 * Sets sound, graphics and joystick through the input events, saves them, and checks that they are
 * in force again after a restart and after a load into the running game.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests.Core.Settings;

public class SavedSettingsTests : SavedGameTest
{
    [Fact]
    public void What_was_set_holds_again_after_a_restart_and_after_every_load()
    {
        Start();
        Frames(2);
        Set(0.1f, true, JoystickType.Fixed);
        SaveManager.Required.SaveToLocal();
        Restart();
        Frames(2);
        AssertSet();

        SaveManager.Required.SaveToLocal();
        // Everything is set differently after saving, so the load must apply the saved values and
        // not merely read them.
        Set(1, false, JoystickType.Mobile);
        SaveManager_Legacy.Required.LoadFromLocal();
        AssertSet();
    }

    private static void Set(float volume, bool toggle, JoystickType joystick)
    {
        Input.OnMusicVolumeChanged(volume);
        Input.OnPressAntiAliasingToggle(toggle);
        Input.OnPressVSyncTypeChangeToggle(toggle);
        Input.OnPressJoystickTypeChangeToggle(joystick);
    }

    private static void AssertSet()
    {
        Assert.True(AudioMixer.Main.TryGetVolume("musicVolume", out float decibels));
        // A volume of 0.1 is 20 · log10(0.1) = -20 decibels.
        Assert.Equal((-20, 2, 30), (decibels, Screen.AntiAliasing, Screen.TargetFrameRate));
        Assert.Equal(JoystickType.Fixed, JoystickSetting.Instance!.JoystickType);
    }
}
