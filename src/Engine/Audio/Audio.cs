namespace Shoalkin.Engine;

/// <summary>
/// All that plays in the world. The frames alone move it on, so a game without a sound device behaves like any other; an
/// <see cref="AudioOutput"/> follows and makes it heard.
/// </summary>
public static class Audio
{
    /// <summary>More than sound at once in a great fight: none has to be made in its midst.</summary>
    private const int PrewarmedCount = 32;

    private static readonly List<Playback> playing = new(PrewarmedCount);
    private static readonly Stack<Playback> spare = new(PrewarmedCount);

    static Audio()
    {
        for (int i = 0; i < PrewarmedCount; i++) { spare.Push(new Playback { IsOnce = true }); }
    }

    /// <summary>The audio clock, in unscaled seconds.</summary>
    public static double Now { get; private set; }

    /// <summary>Who listens, if anybody.</summary>
    public static AudioOutput? Output { get; set; }

    /// <summary>Reads the samples of a sound file. Decoders are the host's; nothing is read unless somebody listens.</summary>
    public static Func<string, short[]> ReadFile { get; set; } = static path => throw new NotSupportedException($"Nobody here can read {path}.");

    internal static void Step(float seconds)
    {
        Output?.Follow(playing, Now);
        Now += seconds;
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            var playback = playing[i];
            if (playback.Advance(Now, seconds)) { continue; }
            End(playback);
            playback.JumpTo(0);
        }
    }

    internal static void Begin(Playback playback)
    {
        if (playback.IsPlaying) { return; }
        playback.IsPlaying = true;
        playing.Add(playback);
    }

    internal static void BeginOnce(AudioSource source, AudioClip clip, float volume)
    {
        if (!spare.TryPop(out var playback)) { playback = new Playback { IsOnce = true }; }
        playback.Source = source;
        playback.Clip = clip;
        playback.Volume = volume;
        playback.JumpTo(0);
        Begin(playback);
    }

    internal static void End(Playback playback)
    {
        if (!playback.IsPlaying) { return; }
        playback.IsPlaying = false;
        playing.Remove(playback);
        if (playback.IsOnce) { spare.Push(playback); }
    }

    internal static void EndAllOf(AudioSource source)
    {
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            if (playing[i].Source == source) { End(playing[i]); }
        }
    }
}
