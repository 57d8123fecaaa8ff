/*
 * Tests the sound by rendering it into arrays and measuring the samples. Hear is the heart of it:
 * it runs one frame of the world, then renders the 800 sample pairs of that frame, so game and
 * sound advance together. The constructor installs the output and a listener, Source makes looping
 * sources, and Loudness turns what was heard into one number for an ear. Expected levels follow
 * from the known strength of Tone and Constant.
 */
using System.Linq;
using System.Threading.Tasks;

namespace Shoalkin.Engine.Tests;

/// <summary>What is heard, sample by sample.</summary>
public class AudioOutputTests : WorldTest
{
    private const int Rate = 48000;
    /// <summary>
    /// 800 samples for each ear.
    /// </summary>
    private const int FrameLength = Rate / 60;

    private readonly AudioOutput output = new(Rate);
    private readonly Transform ears;

    public AudioOutputTests()
    {
        Audio.Output = output;
        ears = new SceneObject("ears").Add<AudioListener>().Transform;
    }

    /// <summary>
    /// A cosine starts at its peak, so a hard start would be heard as a jump. With whole hertz and
    /// one second it ends on a full cycle and loops smoothly. The peak is 16000 / 32768, about
    /// 0.49.
    /// </summary>
    private static AudioClip Tone(float hertz = 220, float seconds = 1)
    {
        short[] samples = new short[(int)(seconds * Rate)];
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] = (short)(16000 * MathF.Cos(MathF.Tau * hertz * i / Rate));
        }
        return new AudioClip("tone", Rate, 1, samples);
    }

    /// <summary>
    /// Half of full strength, without any wave, so levels can be read from single samples. Each use
    /// makes a new clip.
    /// </summary>
    private static AudioClip Constant => new("constant", Rate, 1, [.. Enumerable.Repeat((short)16384, Rate)]);

    private static AudioSource Source(AudioClip clip, Vector3 place = default, float spatialBlend = 0)
    {
        var source = new SceneObject("source").Add(new AudioSource { Clip = clip, Loop = true, SpatialBlend = spatialBlend });
        source.Transform.Position = place;
        return source;
    }

    /// <summary>Lets the world run and returns what was heard meanwhile, left and right in turn.</summary>
    private float[] Hear(int frames = 1)
    {
        float[] heard = new float[frames * FrameLength * 2];
        for (int i = 0; i < frames; i++)
        {
            // The world goes first, so that what changed in this frame is already in the samples
            // rendered for it.
            Frames(1);
            output.Render(heard.AsSpan(i * FrameLength * 2, FrameLength * 2));
        }
        return heard;
    }

    /// <summary>
    /// The root of the mean square for one ear, 0 for left and 1 for right; the samples alternate,
    /// hence the steps of two.
    /// </summary>
    private static float Loudness(float[] heard, int ear)
    {
        double sum = 0;
        for (int i = ear; i < heard.Length; i += 2)
        {
            sum += heard[i] * heard[i];
        }
        return (float)Math.Sqrt(sum / (heard.Length / 2));
    }

    /// <summary>
    /// Ways to alter or cut off a playing sound. The jump in the clip is the hardest case: three
    /// frames are 0.05 s or 11 whole cycles of 220 Hz, and the target lies 110 and a half cycles
    /// in, so the wave would leap from peak to trough.
    /// </summary>
    public static TheoryData<string, Action<AudioSource>> Changes => new()
    {
        { "volume", source => source.Volume = 0.1f },
        { "silence", source => source.Volume = 0 },
        { "pause", source => source.Pause() },
        { "stop", source => source.Stop() },
        { "switched off", source => source.SceneObject.SetActive(false) },
        { "another place in the clip", source => source.Time = 0.5f + 1 / 440f },
        { "pause of all", _ => AudioListener.IsPaused = true },
        { "in the background", _ => Audio.Output!.IsPaused = true },
        { "master volume", _ => AudioMixer.Main.SetVolume("masterVolume", -80) },
        { "far away", source => source.Transform.Position = new Vector3(-40, 0, 0) },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void No_change_clicks(string name, Action<AudioSource> change)
    {
        var source = Source(Tone(), spatialBlend: 1);
        source.Play();
        // Makes sure that there is a sound to disturb; silence would pass the test for nothing.
        Assert.True(Loudness(Hear(3), 0) > 0.2f);
        change(source);
        float[] heard = Hear(10);

        // A tone of 220 Hz at this strength moves by 0.01 a sample; a click jumps.
        float jump = 0;
        // Compares with two samples back, the previous one of the same ear.
        for (int i = 2; i < heard.Length; i++)
        {
            jump = Math.Max(jump, Math.Abs(heard[i] - heard[i - 2]));
        }
        Assert.True(jump < 0.015f, $"{name}: a jump of {jump}");
    }

    [Fact]
    public void What_was_halted_is_silent_and_goes_on_from_its_place()
    {
        // Grows over its length, so that the strength tells the place.
        short[] ramp = new short[Rate];
        // Ends at 23999, within the range of a short.
        for (int i = 0; i < Rate; i++) { ramp[i] = (short)(i / 2); }
        var source = Source(new AudioClip("ramp", Rate, 1, ramp));
        source.Play();
        Hear(30);
        AudioListener.IsPaused = true;
        Hear(10);
        Assert.Equal(0, Loudness(Hear(), 0));
        AudioListener.IsPaused = false;
        Hear(3);
        // 33 frames were played before this one, so its middle is at 33.5, where the ramp is at
        // 13400. Had the 11 paused frames counted, it would be 44.5 and far off. A centred sound
        // reaches each ear at 1 / sqrt(2), which keeps its power.
        Assert.Equal(33.5f * FrameLength / 2 / 32768 / MathF.Sqrt(2), Loudness(Hear(), 0), 2);
    }

    [Fact]
    public void A_sound_comes_from_its_side_and_loses_strength_and_high_notes_on_its_way()
    {
        // Turned to face +x, so that -z is on the right: the sides must follow the listener and
        // not the world.
        ears.Rotation = Angles.FromEuler(0, 90);
        var source = Source(Tone(3000), spatialBlend: 1);
        (float Left, float Right) At(float x, float z)
        {
            source.Transform.Position = new Vector3(x, 0, z);
            source.Play();
            // Lets the glide to the new place finish before measuring.
            Hear(5);
            float[] heard = Hear(5);
            return (Loudness(heard, 0), Loudness(heard, 1));
        }

        var ahead = At(10, 0);
        var right = At(0, -10);
        var left = At(0, 10);
        Assert.Equal(ahead.Left, ahead.Right, 4);
        Assert.True(right.Right > 3 * right.Left);
        Assert.Equal(right.Right, left.Left, 4);
        // The power of both ears together is the same at equal distance, wherever the sound is.
        Assert.Equal(ahead.Left * ahead.Left * 2, (right.Left * right.Left) + (right.Right * right.Right), 4);

        var farHigh = At(40, 0);
        Assert.Equal((0, 0), At(61, 0));
        source.Clip = Tone(200);
        // High notes' loss from 10 to 40, divided by the low notes' loss over the same way. The
        // loss that both share cancels out, and what remains is the dulling: if 0.1 of the high
        // and 0.2 of the low were left, this would be 0.5.
        float dulled = farHigh.Left / ahead.Left / (At(40, 0).Left / At(10, 0).Left);
        Assert.InRange(dulled, 0.2f, 0.8f);
    }

    [Fact]
    public void Groups_have_volumes_of_their_own_below_the_master()
    {
        Source(Constant).Play();
        float full = Loudness(Hear(), 0);
        AudioMixer.Main.SetVolume("musicVolume", -80);
        Hear(5);
        // The source is not in the music group, so that volume leaves it as it was.
        Assert.Equal(full, Loudness(Hear(), 0), 4);
        // -6.0206 decibels is a factor of one half; group and master multiply, which gives the
        // quarter below.
        AudioMixer.Main.SetVolume("sfxVolume", -6.0206f);
        AudioMixer.Main.SetVolume("masterVolume", -6.0206f);
        Hear(5);
        Assert.Equal(full / 4, Loudness(Hear(), 0), 4);
    }

    [Fact]
    public void Clips_start_at_exact_moments_of_the_audio_clock()
    {
        // Moves the clock off its start, so that the moments are not counted from zero.
        Hear(7);
        double moment = Audio.Now + 0.1;
        Source(Constant).PlayAt(moment);
        // 0.0123 s is 590.4 samples, in the midst of a frame, so a start rounded to frames would
        // show.
        Source(Constant).PlayAt(moment + 0.0123);
        float[] heard = Hear(10);
        // Halved because each moment has two samples, left and right.
        int first = Array.FindIndex(heard, sample => sample > 0) / 2;
        // The second clip doubles the level, so 1.5 times the first level tells them apart.
        int second = Array.FindIndex(heard, sample => sample > heard[first * 2] * 1.5f) / 2;
        Assert.Equal(4800, first);
        Assert.Equal(4800 + 590, second);
    }

    [Fact]
    public void A_crowd_of_faint_sounds_does_not_keep_a_loud_one_from_being_heard()
    {
        for (int i = 0; i < 100; i++)
        {
            var faint = Source(Constant);
            faint.Volume = 0.0005f;
            faint.Play();
        }
        // The crowd is measured alone and subtracted below, which leaves the loud sound: 0.5 of
        // the clip times 0.5 of volume.
        float crowd = Loudness(Hear(2), 0);
        Source(Constant).PlayOneShot(Constant, 0.5f);
        Assert.Equal(0.25f / MathF.Sqrt(2), Loudness(Hear(), 0) - crowd, 2);
    }

    [Fact]
    public async Task A_sound_that_is_still_being_made_joins_in_when_it_is_ready()
    {
        var ready = new TaskCompletionSource<short[]>();
        // The maker blocks until the test hands over the samples, so it must not run on the thread
        // that plays and renders.
        var clip = new AudioClip("late", Rate, 1, Rate, () => ready.Task.Result);
        Source(clip).Play();
        Assert.Equal(0, Loudness(Hear(3), 0));
        ready.SetResult(await Constant.Prepare());
        // Waits for the clip itself, as its maker finishes some time after the result is set. The
        // source is not played again: it must join in by itself.
        await clip.Prepare();
        Assert.True(Loudness(Hear(3), 0) > 0.1f);

        var broken = new AudioClip("broken", Rate, 1, Rate, () => throw new InvalidOperationException("no sound"));
        // Awaited first, so that the failure is settled before the source plays. Three frames may
        // then report it just once.
        await Assert.ThrowsAsync<InvalidOperationException>(broken.Prepare);
        Source(broken).Play();
        Frames(3);
        Assert.Contains("broken", Assert.Single(TakeFaults()));
    }

    [Fact]
    public void Listening_allocates_nothing()
    {
        var tone = Tone();
        var source = Source(tone, new Vector3(3, 0, 3), 1);
        source.Play();
        // Reused in each round, since Hear would allocate an array of its own.
        float[] buffer = new float[FrameLength * 2];
        void Play()
        {
            source.PlayOneShot(tone);
            Frames(1);
            output.Render(buffer);
        }
        // Warms up code and buffers. 100 frames are longer than the one-second tone, so the first
        // single shots have ended and the number sounding at once no longer grows.
        for (int i = 0; i < 100; i++) { Play(); }

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) { Play(); }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
