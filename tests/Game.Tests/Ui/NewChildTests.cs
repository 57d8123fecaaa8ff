/*
 * Follows the window for a new child and its melody from the key press back to the game, in frames
 * of 0.1 seconds.
 */
namespace Shoalkin.Game.Tests;

public class NewChildTests : ScreenTest
{
    private static MakingChildWindow Window => MakingChildWindow.Required;

    private static float Melody => Window.MelodySFX.FindInChildren<AudioSource>()!.Volume;

    [Fact]
    public void A_new_child_has_its_melody_each_time()
    {
        // The second round shows that the first left nothing behind. In each the melody is at 0.8
        // after 3 seconds, nearly silent after 6.3, and over after 6.8, when game time runs again.
        for (int i = 0; i < 2; i++)
        {
            Tovik.Input.OnMakeChildPressed();
            Frames(30, 0.1f);
            Assert.Equal((true, 0f, true), (Window.IsOpened, Time.Scale, Window.MelodySFX.IsPlaying));
            Assert.Equal(0.8f, Melody, 0.1f);
            Frames(33, 0.1f);
            Assert.InRange(Melody, 0, 0.2f);
            Frames(5, 0.1f);
            Assert.Equal((true, 1f, false), (GameWindow.Required.IsOpened, Time.Scale, Window.MelodySFX.IsPlaying));
        }
    }

    [Fact]
    public void What_comes_in_between_ends_the_melody()
    {
        Tovik.Input.OnMakeChildPressed();
        Frames(10, 0.1f);
        SettingsWindow.Required.Open();
        // Ten seconds outlast the whole course of the window, so a late return to the game would
        // show here.
        Frames(100, 0.1f);
        Assert.Equal((true, false), (SettingsWindow.Required.IsOpened, Window.MelodySFX.IsPlaying));
    }
}
