/*
 * Checks what is heard of a running wolf. The first test loads the forest, sets the player down on
 * three kinds of ground and reads the name of the clip its steps have chosen. The second holds the
 * running key and watches the source of the panting start and stop.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class WolfSoundTests : WorldTest
{
    [Fact]
    public void Steps_sound_like_the_ground_below_them()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        Clearing.SkipIntroduction();
        Frames(30);
        Assert.Equal("paw on earth", StepsAt(-30, -42));
        Assert.Equal("paw on grass", StepsAt(20, -16));
        Assert.Equal("paw on leaves", StepsAt(-31, -2));

        string StepsAt(float x, float z)
        {
            var place = new Vector3(x, 0, z);
            // A little above the terrain, so that the wolf comes down onto the ground instead of
            // starting inside it.
            place.Y = Scenes.FindFirst<Terrain>()!.HeightAt(place) + 0.2f;
            var wolf = PlayerSpawner_Legacy.Player!;
            wolf.Movement.Teleport(place, Quaternion.Identity);
            Press(KeyCode.W, 25, after: 0);
            string name = wolf.AudioSources.Move1.Clip!.Name;
            // The name is already taken; these frames let the wolf come to rest before it is moved
            // again.
            Frames(60);
            // Cuts off the last word, the number of the variant: "paw on earth 2" becomes "paw on
            // earth".
            return name[..name.LastIndexOf(' ')];
        }
    }

    [Fact]
    public void Whoever_has_run_for_long_is_out_of_breath_and_gets_it_back()
    {
        var wolf = Clearing.Start(side: 160);
        var breath = wolf.SceneObject.FindAllInChildren<AudioSource>().Single(source => source.Clip?.Name == "panting 1");
        Keys.Press(KeyCode.W);
        Frames(60);
        Assert.False(breath.IsPlaying);
        // One second's worth of 60 frames was too short to tire the wolf; 480 more have to be
        // enough.
        Frames(8 * 60);
        Assert.True(breath.IsPlaying);
        Keys.Release(KeyCode.W);
        Frames(8 * 60);
        Assert.False(breath.IsPlaying);
    }
}
