/*
 * Checks how the error window answers what is logged. A plain error leaves it hidden and time
 * running, while a logged exception opens it, holds the time scale at 0 and makes Enter ask the
 * application to quit. A fault logged on another thread appears only once a frame has run. Both
 * tests end by taking the single fault they caused with TakeFaults.
 */
using System.Threading;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class ErrorWindowTests : ScreenTest
{
    private static ErrorWindow Window => Find<ErrorWindow>();

    [Fact]
    public void Only_what_nobody_caught_stops_the_game_and_leaves_nothing_but_to_quit()
    {
        Log.Error("A fish is missing.");
        Assert.Equal((false, 1f), (Window.SceneObject.IsActive, Time.Scale));

        Log.Exception(new InvalidOperationException("The sea is empty."), "Tide");
        Frames(2);
        Assert.Equal((true, true, 0f), (Window.SceneObject.IsActive, GameWindow.Required.IsOpened, Time.Scale));
        // Windows below it open by their keys, but the sea does not move on unseen.
        HintsWindow.Required.Open();
        GameWindow.Required.Open();
        Assert.Equal(0, Time.Scale);
        Assert.Contains("Tide: InvalidOperationException: The sea is empty.", Window.ErrorText.Text, StringComparison.Ordinal);
        Press(KeyCode.Enter);
        Assert.True(Application.IsQuitRequested);
        Assert.Single(TakeFaults());
    }

    [Fact]
    public void A_fault_in_the_background_is_shown_with_the_next_frame()
    {
        var download = new Thread(static () => Log.Exception(new TimeoutException(), "Download"));
        download.Start();
        // Join ends the logging before a frame runs, so the hidden window asserted next shows that
        // the call on the other thread opens nothing by itself.
        download.Join();
        Assert.False(Window.SceneObject.IsActive);
        Frames(1);
        Assert.True(Window.SceneObject.IsActive);
        Assert.Single(TakeFaults());
    }
}
