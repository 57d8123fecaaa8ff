/*
 * Plays button events into Raylib frame by frame and checks what MouseButtonWatch counts in the
 * last frame. In a case a letter is one turn of the button, and a bar parts two frames.
 */
using Raylib_cs;

namespace Shoalkin.Desktop.Tests;

public class MouseButtonWatchTests
{
    private readonly MouseButtonWatch button;

    public MouseButtonWatchTests()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Raylib keeps the button for the whole process, so a case that ends with it held would
        // reach into the next.
        Happen('u');
        button = new MouseButtonWatch();
    }

    [Theory]
    [InlineData("", 0, false)]
    [InlineData("d", 1, true)]
    [InlineData("du", 2, false)]
    [InlineData("dud", 1, true)]
    [InlineData("d|", 0, true)]
    [InlineData("d|u", 1, false)]
    [InlineData("d|ud", 2, true)]
    [InlineData("du|du", 2, false)]
    [InlineData("d||u|", 0, false)]
    public void Every_click_is_noticed_once_however_short_it_is(string downsAndUpsByFrame, int turnsInLastFrame, bool isHeld)
    {
        int turns = 0;
        foreach (string frame in downsAndUpsByFrame.Split('|'))
        {
            foreach (char turn in frame) { Happen(turn); }
            // Only the last count is kept: "d||u|" ends with an empty frame, hence 0.
            turns = button.CountTurns();
        }
        Assert.Equal(turnsInLastFrame, turns);
        Assert.Equal(isHeld, button.IsHeld);
    }

    /// <summary>The window library hears of the left button and takes it for a finger as well.</summary>
    private static void Happen(char turn)
    {
        Raylib.PlayAutomationEvent(new AutomationEvent { Type = turn == 'd' ? 6u : 5u });
        Raylib.PlayAutomationEvent(new AutomationEvent { Type = turn == 'd' ? 15u : 14u });
    }
}
