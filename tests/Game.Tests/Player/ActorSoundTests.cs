/*
 * Checks that GetRandomSound deals out a whole list before it repeats a sound, and that a list of
 * none gives null.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

public class ActorSoundTests : WorldTest
{
    [Fact]
    public void No_sound_comes_again_before_all_others_were_heard()
    {
        var voice = new SceneObject("Fish").Add<Voice>();
        var sounds = Enumerable.Range(0, 4).Select(i => new ActorSound.SoundEffect(new AudioClip($"{i}", 44100, 1, 10, () => new short[10]))).ToList();
        // One voice draws for all twenty rounds, so its memory must start afresh after each fourth
        // draw.
        for (int round = 0; round < 20; round++)
        {
            Assert.Equal(4, Enumerable.Range(0, 4).Select(_ => voice.GetRandomSound(sounds)).Distinct().Count());
        }
        Assert.Null(voice.GetRandomSound([]));
        Assert.Same(sounds[0], voice.GetRandomSound([sounds[0]]));
        Assert.Same(sounds[0], voice.GetRandomSound([sounds[0]]));
    }

    private sealed class Voice : ActorSound;
}
