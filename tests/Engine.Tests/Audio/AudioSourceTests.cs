/*
 * Checks the state and clock that an audio source shows to the game, and the named volumes of the
 * mixer. xUnit runs the constructor anew for each test, which puts a source with a clip of one
 * second (1000 samples at 1000 a second) on a scene object. A test then gives orders and lets
 * Frames advance the world in steps of 0.1 s, so the expected times are sums of such steps.
 */
namespace Shoalkin.Engine.Tests;

/// <summary>What the game sees of its sounds. Every test holds with and without somebody listening.</summary>
public class AudioSourceTests : WorldTest
{
    private const float Frame = 0.1f;

    private readonly AudioClip second = new("second", 1000, 1, new short[1000]);
    private readonly AudioSource source;

    public AudioSourceTests() => source = new SceneObject("source").Add(new AudioSource { Clip = second });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Time_runs_with_the_frames_and_returns_to_zero_at_the_end(bool isHeard)
    {
        if (isHeard) { Audio.Output = new AudioOutput(1000); }
        source.Play();
        Assert.Equal((true, 0), (source.IsPlaying, source.Time));
        // The source does not follow the game's time scale: at zero, five frames still bring it to
        // 0.5.
        Time.Scale = 0;
        Frames(5, Frame);
        Assert.Equal(0.5f, source.Time, 4);
        // Pitch multiplies the step: 0.5 + 2 × 0.1 × 2 = 0.9. One more frame would reach 1.1, past
        // the end of the clip, so the source stops and returns to 0.
        source.Pitch = 2;
        Frames(2, Frame);
        Assert.Equal(0.9f, source.Time, 4);
        Frames(1, Frame);
        Assert.Equal((false, 0), (source.IsPlaying, source.Time));
    }

    [Fact]
    public void A_paused_source_keeps_its_place_and_a_stopped_one_does_not()
    {
        source.Play();
        Frames(3, Frame);
        source.Pause();
        Frames(3, Frame);
        Assert.False(source.IsPlaying);
        Assert.Equal(0.3f, source.Time, 4);

        source.Unpause();
        Frames(1, Frame);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.4f, source.Time, 4);

        source.Stop();
        // Stop forgets the pause as well, so there is nothing to resume.
        source.Unpause();
        Assert.Equal((false, 0), (source.IsPlaying, source.Time));
    }

    [Fact]
    public void Play_begins_anew_unless_a_place_was_set_after_the_stop()
    {
        source.Play();
        Frames(3, Frame);
        source.Play();
        Assert.Equal(0, source.Time);

        source.Stop();
        source.Time = 0.7f;
        Assert.False(source.IsPlaying);
        source.Play();
        Frames(1, Frame);
        Assert.Equal(0.8f, source.Time, 4);
    }

    [Fact]
    public void A_looping_clip_wraps_to_its_loop_point()
    {
        source.Clip = new AudioClip("with a beginning", 1000, 1, new short[1000]) { LoopStart = 400, LoopEnd = 800 };
        source.Loop = true;
        source.Play();
        // Nine frames make 0.9 s, which is 0.1 past the loop end at 0.8, so the place is 0.4 + 0.1
        // = 0.5.
        Frames(9, Frame);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.5f, source.Time, 4);
    }

    [Fact]
    public void The_pause_of_all_sounds_halts_every_source_but_those_that_ignore_it()
    {
        var menu = new SceneObject("menu").Add(new AudioSource { Clip = second, IgnoreListenerPause = true });
        source.Play();
        menu.Play();
        AudioListener.IsPaused = true;
        Frames(3, Frame);
        // IsPlaying stays true because only the listener is paused, not the source.
        Assert.Equal((true, 0), (source.IsPlaying, source.Time));
        Assert.Equal(0.3f, menu.Time, 4);
        AudioListener.IsPaused = false;
        Frames(1, Frame);
        Assert.Equal(0.1f, source.Time, 4);
    }

    [Fact]
    public void A_source_is_silent_while_its_object_is_switched_off()
    {
        source.Play();
        Frames(1, Frame);
        // Switching off stops rather than pauses: the place is lost, and Play has no effect while
        // the object is off.
        source.SceneObject.SetActive(false);
        Assert.Equal((false, 0), (source.IsPlaying, source.Time));
        source.Play();
        Assert.False(source.IsPlaying);

        source.PlayOnEnable = true;
        source.SceneObject.SetActive(true);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void Volumes_have_names_and_an_unknown_one_is_reported()
    {
        var mixer = AudioMixer.Main;
        Assert.True(mixer.SetVolume("musicVolume", -6));
        Assert.True(mixer.TryGetVolume("musicVolume", out float decibels));
        Assert.Equal(-6, decibels);
        Assert.False(mixer.SetVolume("voiceVolume", -6));
        Assert.False(mixer.TryGetVolume("voiceVolume", out decibels));
        // The variable held -6 from the lookup above; a failed one overwrites it with 0.
        Assert.Equal(0, decibels);
    }
}
