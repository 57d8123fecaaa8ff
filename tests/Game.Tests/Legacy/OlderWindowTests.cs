/*
 * Raises the second-breath attempt by hand and steps frames, to check that the window's countdown
 * and the event of failure go on although game time is stopped.
 */
using Shoalkin.Engine.Interface;
using static Shoalkin.Game.Tests.OlderEvents;

namespace Shoalkin.Game.Tests;

public class OlderWindowTests : WorldTest
{
    [Fact]
    public void The_chance_to_get_up_again_passes_while_the_game_stands_still()
    {
        Field.Start(50, static () => { });
        var wolf = new SceneObject("Wolf");
        wolf.Add<PlayerSpellController>();
        wolf.Add<PlayerWaterFinder>();
        var chance = wolf.Add<PlayerSecondBreath>();
        PlayerSpawner_Legacy.Player = wolf.Add<Player_Legacy>();
        int missed = 0;
        PlayerSecondBreath.SecondBreathFailed += (_, _) => missed++;
        var count = new SceneObject("Count").Add(new Label());
        var window = new SceneObject("Second breath", active: false).Add(new SecondBreathWindow { CountText = count });
        window.OnInitializeUI();
        PlayerManager_Legacy.Instance.secondBreathTime = 5;

        Raise<PlayerSecondBreath>("SecondBreathAttempting", chance, EventArgs.Empty);
        // Time.Scale is 0 from here on, so the count can fall only by time that ignores the scale.
        // After 0.8 of the 5 seconds it still shows 5, after 1.8 it shows 4, and 7.8 seconds are
        // past the end.
        Frames(8, 0.1f);
        Assert.Equal((true, 0f, "5", 0), (window.IsOpened, Time.Scale, count.Text, missed));
        Frames(10, 0.1f);
        Assert.Equal("4", count.Text);
        Frames(60, 0.1f);
        Assert.Equal(1, missed);
        Assert.Empty(Faults);
    }
}
