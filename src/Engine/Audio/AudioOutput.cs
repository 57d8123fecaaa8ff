using System.Threading;

namespace Shoalkin.Engine;

/// <summary>
/// Makes what the world plays heard: by a sound device, a file or a test, each of which asks for as many samples as it
/// needs, on any thread. The game tells it once a frame what there is to hear.
/// </summary>
public sealed class AudioOutput
{
    private const int MostVoices = 64;

    /// <summary>How far the game's clock and the listener's may drift apart, in seconds.</summary>
    private const double MaxDrift = 0.05;

    private readonly Lock gate = new();
    private readonly Voice[] voices = new Voice[MostVoices];
    private long rendered;
    private double offset;
    private float level = 1;

    /// <param name="rate">Samples a second for each ear.</param>
    public AudioOutput(int rate = 48000)
    {
        Rate = rate;
        for (int i = 0; i < MostVoices; i++)
        {
            voices[i] = new Voice();
        }
    }

    public int Rate { get; }

    /// <summary>Everything fades and holds its place, because the game is in the background and no frame moves it on.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Fills a buffer with the next samples, for the left and right ear in turn.</summary>
    public void Render(Span<float> stereo)
    {
        stereo.Clear();
        if (IsPaused && level < 1e-4f) { return; }
        lock (gate)
        {
            foreach (var voice in voices)
            {
                if (voice.IsSounding) { voice.AddTo(stereo); }
            }
            rendered += stereo.Length / 2;
        }
        float wantedLevel = IsPaused ? 0 : 1;
        foreach (ref float sample in stereo)
        {
            level += (wantedLevel - level) * Voice.Glide / 2;
            sample = Soften(sample * level);
        }
    }

    internal void Follow(List<Playback> playing, double now)
    {
        lock (gate)
        {
            double drift = now * Rate - rendered - offset;
            if (Math.Abs(drift) > MaxDrift * Rate) { offset += drift; }

            foreach (var voice in voices)
            {
                voice.IsWanted = false;
            }
            foreach (var playback in playing)
            {
                Follow(playback);
            }
            foreach (var voice in voices)
            {
                if (!voice.IsWanted && voice.Owner is not null) { voice.FadeOut(); }
            }
        }
    }

    private void Follow(Playback playback)
    {
        if (playback.IsHalted) { return; }
        var hearing = Hearing.Of(playback, AudioListener.Current, Rate);
        if (hearing.IsSilent) { return; }

        if (playback.Voice?.Owner != playback)
        {
            if (playback.Clip.Samples is not { } samples || VoiceFor(hearing) is not { } free) { return; }
            long wait = Math.Max(0, (long)Math.Round(playback.StartsAt * Rate - offset) - rendered);
            free.Begin(playback, samples, hearing, wait);
            playback.Voice = free;
        }
        playback.Voice.Follow(hearing, Rate);
    }

    /// <summary>One that is free, or else the faintest if the newcomer is louder.</summary>
    private Voice? VoiceFor(Hearing newcomer)
    {
        Voice? faintest = null;
        foreach (var voice in voices)
        {
            if (!voice.IsSounding && voice.Owner is null) { return voice; }
            if (faintest is null || voice.Strength < faintest.Strength) { faintest = voice; }
        }
        return faintest!.Strength < newcomer.Left + newcomer.Right ? faintest : null;
    }

    /// <summary>Bends the loudest peaks instead of cutting them off.</summary>
    private static float Soften(float sample)
    {
        const float Knee = 0.8f;
        float over = Math.Abs(sample) - Knee;
        return over <= 0 ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(over / (1 - Knee)), sample);
    }
}
