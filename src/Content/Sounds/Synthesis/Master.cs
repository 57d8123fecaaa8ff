namespace Shoalkin.Content.Synthesis;

/// <summary>The last step of every sound: no hum below hearing, the loudness that was asked for, no peak cut off.</summary>
public static class Master
{
    private const float HighestPeak = 0.85f;

    /// <param name="loudness">In LUFS: of its loudest moment for an effect, on the whole for music.</param>
    public static short[] Effect(Tape sound, float loudness)
    {
        RemoveHum(sound.Samples);
        return Finish(loudness - Loudness.Momentary(sound.Samples), sound.Samples);
    }

    public static short[] Ring(Stereo sound, float loudness)
    {
        RemoveHum(sound.Left);
        RemoveHum(sound.Right);
        return Finish(loudness - Loudness.Mean(sound.Left, sound.Right), sound.Left, sound.Right);
    }

    private static void RemoveHum(float[] samples)
    {
        var filter = new Filter();
        // What loops has been going round for ever: the first round only brings the filter there.
        for (int i = 0; i < samples.Length; i++)
        {
            filter.Feed(samples[i], 28);
        }
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] = filter.Feed(samples[i], 28).High;
        }
    }

    private static short[] Finish(float decibels, params ReadOnlySpan<float[]> channels)
    {
        float peak = 0;
        foreach (float[] channel in channels)
        {
            foreach (float sample in channel)
            {
                peak = Math.Max(peak, Math.Abs(sample));
            }
        }
        float factor = Math.Min(MathF.Pow(10, decibels / 20), HighestPeak / Math.Max(peak, 1e-6f)) * short.MaxValue;

        short[] finished = new short[channels[0].Length * channels.Length];
        for (int i = 0; i < finished.Length; i++)
        {
            finished[i] = (short)MathF.Round(channels[i % channels.Length][i / channels.Length] * factor);
        }
        return finished;
    }
}
