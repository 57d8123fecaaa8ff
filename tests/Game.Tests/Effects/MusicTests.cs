/*
 * Renders the music of the game into a buffer and tells by pitch which songs can be heard. Each
 * song is replaced by a tone of its own, from 100 Hz for the first in songs to 600 Hz for the
 * last. SongsAfter moves the game on frame by frame, renders the same span of sound, checks it for
 * clicks and measures each tone at its end. Two other tests work without sound, on the states of
 * the tracks and on MusicRotation itself.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>What a listener hears of the music, with a pure tone in place of each song.</summary>
public class MusicTests : WorldTest
{
    private const int Rate = 48000;
    private const int FramesPerSecond = 30;

    private static readonly string[] songs = ["dawn", "shelf", "drift", "kelp", "teeth", "undertow"];

    private readonly AudioOutput output = new(Rate);

    [Fact]
    public void Each_place_has_its_music_and_nothing_clicks()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Menu);
        foreach (var source in MSXManager.Required.SceneObject.FindAllInChildren<AudioSource>())
        {
            source.Clip = Tone(source.Clip!.Name);
        }
        Frames(1);
        // Other sounds are turned down to -80 dB, as they could pass for clicks or for one of the
        // tones.
        AudioMixer.Main.SetVolume("sfxVolume", -80);
        AudioMixer.Main.SetVolume("musicVolume", 0);
        Audio.Output = output;

        AudioListener.IsPaused = true;
        Assert.Equal(["dawn"], SongsAfter(4));
        AudioListener.IsPaused = false;

        SceneChanger.Required.ChangeActiveScene(SceneChanger.SceneId.Main, async: false);
        // After 1.5 s the old and the new song overlap, and 2.5 s later the fade is over. The
        // result has the order of songs, not of loudness.
        Assert.Equal(["dawn", "shelf"], SongsAfter(1.5f));
        Assert.Equal(["shelf"], SongsAfter(2.5f));

        var combat = ProjectContext.Container!.Resolve<PlayerCombatModel>();
        // It would call the fight off, as there is no enemy.
        Scenes.FindFirst<PlayerDamageDealer>()!.Enabled = false;
        combat.IsInCombat = true;
        string battle = Assert.Single(SongsAfter(4));
        Assert.Contains(battle, new[] { "teeth", "undertow" });

        combat.IsInCombat = false;
        // The change back to the song of the place must not depend on game time, which stands
        // still here.
        Time.Scale = 0;
        Assert.Equal(["shelf"], SongsAfter(4));
    }

    [Fact]
    public void Fights_in_the_forest_have_their_own_music()
    {
        var fight = Clearing.Start().DamageDealer;
        Frames(5);
        Assert.Equal((MusicTrackState.Active, false), States());
        // It would call the fight off, as there is no enemy.
        fight.Enabled = false;
        fight.isInCombat = true;
        Frames(2);
        Assert.Equal((MusicTrackState.Paused, true), States());
        fight.isInCombat = false;
        Frames(2);
        Assert.Equal((MusicTrackState.Active, false), States());

        static (MusicTrackState Game, bool IsFightHeard) States()
        {
            var music = MSXManager.Required;
            // During a fight the song of the place is paused and not stopped, so this search still
            // finds it.
            return (music.gameTracks.Find(static track => track.CurState != MusicTrackState.Stopped)!.CurState, music.battleTracks.Exists(static track => track.CurState == MusicTrackState.Active));
        }
    }

    /// <summary>
    /// The number that must differ in a row is the smaller of tracks and excluded + 1. Three tracks
    /// with nine excluded still give 3, as something must be left to choose from.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(3, 1, 2)]
    [InlineData(3, 2, 3)]
    [InlineData(3, 9, 3)]
    public void The_latest_tracks_are_not_chosen_again(int tracks, int excluded, int leastDifferentInARow)
    {
        var rotation = new MusicRotation([.. Enumerable.Range(0, tracks).Select(_ => new GameTrack())], excluded);
        rotation.ChooseNext();
        var played = new List<IMusicTrack>();
        for (int i = 0; i < 50; i++)
        {
            played.Add(rotation.Current!);
            // The current track has to be remembered before the next is chosen, or it would not
            // count among the latest and could follow itself.
            rotation.RememberCurrent();
            rotation.ChooseNext();
        }
        for (int i = 0; i + leastDifferentInARow <= played.Count; i++)
        {
            Assert.Equal(leastDifferentInARow, played.Skip(i).Take(leastDifferentInARow).Distinct().Count());
        }
    }

    /// <summary>
    /// A name that is not in songs has the index -1 and gets 0 Hz, which is silence.
    /// </summary>
    private static int HertzOf(string song) => 100 * (1 + Array.IndexOf(songs, song));

    private static AudioClip Tone(string song)
    {
        short[] samples = new short[20 * Rate];
        for (int i = 0; i < samples.Length; i++)
        {
            // The remainder keeps the angle within one turn, where a float is precise. 20 s hold
            // whole periods of each tone, so it can loop without a jump.
            samples[i] = (short)(12000 * MathF.Sin(MathF.Tau * (HertzOf(song) * i % Rate) / Rate));
        }
        return new AudioClip(song, Rate, 1, samples);
    }

    private string[] SongsAfter(float seconds)
    {
        // One frame is 48000 / 30 = 1600 samples for each of two channels, 3200 floats in all.
        float[] heard = new float[(int)(seconds * FramesPerSecond) * (Rate / FramesPerSecond) * 2];
        for (int start = 0; start < heard.Length; start += Rate / FramesPerSecond * 2)
        {
            Frames(1, 1f / FramesPerSecond);
            output.Render(heard.AsSpan(start, Rate / FramesPerSecond * 2));
        }
        float[] left = [.. heard.Where((_, index) => index % 2 == 0)];
        for (int i = 2; i < left.Length; i++)
        {
            // This second difference stays tiny in a smooth wave: at most about 0.0023 for 600 Hz
            // at an amplitude of 12000 / 32768. A sudden jump stands out against it.
            Assert.InRange(left[i] - 2 * left[i - 1] + left[i - 2], -0.01f, 0.01f);
        }
        return [.. songs.Where(song => Strength(left.AsSpan(^(Rate / 10)..), HertzOf(song)) > 0.02f)];
    }

    /// <summary>
    /// Gives the amplitude of one frequency, whatever its phase. The 0.1 s passed in hold whole
    /// periods of each multiple of 100 Hz, so the other tones cancel out.
    /// </summary>
    private static float Strength(ReadOnlySpan<float> samples, int hertz)
    {
        var sum = Vector2.Zero;
        for (int i = 0; i < samples.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * hertz * i / Rate);
            sum += samples[i] * new Vector2(cos, sin);
        }
        return 2 * sum.Length() / samples.Length;
    }
}
