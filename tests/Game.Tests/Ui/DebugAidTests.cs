/*
 * Tests the hidden way to the debug aids and the log on the screen. Taps on the switcher change
 * the mode of the DebugManager, and the panel shows as many of its children as the mode allows.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class DebugAidTests : MenuTest
{
    private static DebugManager.Mode Mode => DebugManager.Required.DebugMode;

    [Fact]
    public void A_hidden_gesture_opens_them()
    {
        DebugManager.Required.ChangeDebugState(DebugManager.Mode.Release);
        var panel = Scenes.FindFirst<DebugPanel>()!;
        int aids = panel.Transform.Children.Count;
        Assert.Equal(0, CountShown());

        // Too slow, and then fast enough.
        Tap(10, pause: 40);
        Assert.Equal(DebugManager.Mode.Release, Mode);
        // A long pause, so that the slow taps no longer count towards the quick ones.
        Frames(180);
        Tap(7);
        Assert.Equal((DebugManager.Mode.Release, 0), (Mode, CountShown()));
        // The eighth quick tap opens the aids. From then on a single tap leads to the next mode,
        // and after PublicTest back to Release.
        Tap(1);
        Assert.Equal((DebugManager.Mode.Development, aids), (Mode, CountShown()));
        Tap(1);
        Assert.Equal((DebugManager.Mode.PublicTest, panel.PublicTestObjects.Count), (Mode, CountShown()));
        Tap(1);
        Assert.Equal((DebugManager.Mode.Release, 0), (Mode, CountShown()));

        int CountShown() => panel.Transform.Children.Count(static child => child.SceneObject.IsActive);

        static void Tap(int count, int pause = 1)
        {
            var place = Scenes.FindFirst<DevModeSwitcher>()!.Transform.Rectangle!.ScreenRect.Center;
            for (int i = 0; i < count; i++)
            {
                Pointers.Tap(place);
                Frames(pause);
            }
        }
    }

    [Fact]
    public void The_log_keeps_the_latest_entries_in_their_order()
    {
        var logger = Scenes.FindFirst<Logger>(inactive: true)!;
        // The counter reads like x3, and entries may have come before the test, so the check at
        // the end is for a rise of 7.
        int before = int.Parse(logger.ErrorCountTXT.Text.TrimStart('x'), null);
        for (int i = 1; i <= 7; i++) { Log.Info($"Entry {i}"); }
        Log.Warning("Not worth a line");
        Frames(1);
        // Five of the seven entries are left, the oldest first. The last 7 characters are just
        // "Entry 3", without whatever stands before it. The warning is neither listed nor counted.
        Assert.Equal(["Entry 3", "Entry 4", "Entry 5", "Entry 6", "Entry 7"], logger.ScrollView.Content.SceneObject.FindAllInChildren<Label>(inactive: true).Select(static line => line.Text[^7..]));
        Assert.Equal($"x{before + 7}", logger.ErrorCountTXT.Text);
    }
}
