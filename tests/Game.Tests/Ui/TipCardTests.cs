/*
 * Checks that an open tip card keeps time stopped, sound paused and the map key dead even when the
 * game window opens beneath it, until Enter removes the card.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class TipCardTests : ScreenTest
{
    [Fact]
    public void Nothing_goes_on_under_a_tip()
    {
        SettingsWindow.Required.Open();
        TipCard.Open(new SceneObject("Tips").Transform);
        // As after a death, which the player has got over meanwhile.
        GameWindow.Required.Open();
        Assert.Equal((0f, true), (Time.Scale, AudioListener.IsPaused));
        Press(KeyCode.M);
        Assert.False(MapWindow.Required.IsOpened);

        Press(KeyCode.Enter);
        Assert.Equal((null, 1f, false), (Scenes.FindFirst<TipCard>(), Time.Scale, AudioListener.IsPaused));
    }
}
