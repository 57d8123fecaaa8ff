/*
 * Checks which clip a sound action plays for its effect, when the effect ends with it, and what
 * distance and pauses do to it. Make puts an AudioSource and the action on one child and the
 * effect on the root. The test of a shared source builds its own scene, since there the source
 * lies elsewhere and is found by its tag. The clips last one second (1000 samples at 1000 Hz), so
 * at 60 frames a second a count of frames tells the place in the clip.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

public class EffectSoundTests : WorldTest
{
    private static readonly AudioClip high = new("high", 1000, 1, new short[1000]);
    private static readonly AudioClip low = new("low", 1000, 1, new short[1000]);

    [Theory]
    [InlineData(0, 1, false, false, new[] { "low" })]
    [InlineData(1, 1, false, false, new[] { "high", "low" })]
    [InlineData(1, 1, true, false, new[] { "low" })]
    [InlineData(1, 1, false, true, new[] { "high" })]
    [InlineData(1, 1, true, true, new[] { "low" })]
    public void Any_of_the_sounds_that_may_be_heard_is_played(float highWeight, float lowWeight, bool isHighMute, bool isHighSolo, string[] expected)
    {
        // The entry without a clip must not be chosen, or the source would have nothing to play. A
        // weight of 0 rules a sound out as well, and mute wins over solo: with both set on the
        // high sound, the low one is heard.
        var (effect, source) = Make(new SoundVFXA
        {
            sounds = [new(null), new(high) { priority = highWeight, mute = isHighMute, solo = isHighSolo }, new(low) { priority = lowWeight }],
        });
        var heard = new HashSet<string>();
        // The choice differs from play to play, so one play proves little; with fifty it is very
        // unlikely that a sound that may be heard is missed.
        for (int i = 0; i < 50; i++)
        {
            effect.Play();
            Assert.True(source.IsPlaying);
            heard.Add(source.Clip!.Name);
        }
        Assert.Equal(expected, heard.Order());
    }

    [Fact]
    public void One_that_is_always_passed_over_ends_its_effect_at_once()
    {
        var (effect, source) = Make(new SoundVFXA { bypassChance = 100, sounds = [new(high)] });
        effect.Play();
        Assert.False(effect.IsPlaying || source.IsPlaying);
    }

    [Fact]
    public void A_loop_waits_where_it_was_while_nobody_can_hear_it()
    {
        var ears = new SceneObject("Ears").Add<AudioListener>().Transform;
        var (effect, source) = Make(new SoundVFXA { sounds = [new(high)] });
        (source.Loop, source.SpatialBlend, source.MaxDistance) = (true, 1, 20);
        effect.Play();
        Frames(30);
        ears.Position = new Vector3(0, 0, 25);
        // At a distance of 25 the listener is beyond the 20 of the source for 0.83 s. Had the loop
        // run on unheard, it would stand near 0.33 s afterwards and not near 0.5 s, where the
        // first 30 frames left it.
        Frames(50);
        Assert.Equal((true, false), (effect.IsPlaying, source.IsPlaying));
        ears.Position = Vector3.Zero;
        Frames(1);
        Assert.True(source.IsPlaying);
        Assert.InRange(source.Time, 0.48f, 0.56f);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void A_shared_source_plays_it_to_the_end_also_while_the_game_stands_still(bool ignoresPause, bool isOverInTime)
    {
        var manager = new SceneObject("Sounds");
        VFXEffect effect;
        using (Lifecycle.Build())
        {
            var shared = manager.AddChild("Shared");
            shared.Tag = "UI_Audio";
            shared.Add(new AudioSource { IgnoreListenerPause = ignoresPause });
            manager.Add<SFXManager>();
            var root = manager.AddChild("Effect");
            root.AddChild("Sound").Add(new SoundVFXA { audioSourceByTag = true, sounds = [new(high)] });
            effect = root.Add<VFXEffect>();
        }
        effect.Play();
        Time.Scale = 0;
        AudioListener.IsPaused = true;
        // 55 frames are 0.92 s, just short of the end of the clip; ten more pass it at 1.08 s. A
        // source that obeys the pause has not come that far, so its effect still plays.
        Frames(55);
        Assert.True(effect.IsPlaying);
        Frames(10);
        Time.Scale = 1;
        Frames(1);
        Assert.Equal(isOverInTime, !effect.IsPlaying);
    }

    private static (VFXEffect Effect, AudioSource Source) Make(SoundVFXA sound)
    {
        var root = new SceneObject("Effect");
        var source = root.AddChild("Sound").Add<AudioSource>();
        source.SceneObject.Add(sound);
        return (root.Add<VFXEffect>(), source);
    }
}
