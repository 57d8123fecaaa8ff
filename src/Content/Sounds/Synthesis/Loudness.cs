namespace Shoalkin.Content.Synthesis;

/// <summary>How loud a sound is for human ears, in the units of broadcasting (LUFS, after ITU-R BS.1770).</summary>
public static class Loudness
{
    /// <summary>The loudest stretch of 0.4 seconds, or the whole of a shorter sound, over all its channels.</summary>
    public static float Momentary(params ReadOnlySpan<float[]> channels) => Measure(Tape.Rate * 2 / 5, channels);

    /// <summary>The mean over the whole sound.</summary>
    public static float Mean(params ReadOnlySpan<float[]> channels) => Measure(channels[0].Length, channels);

    private static float Measure(int window, ReadOnlySpan<float[]> channels)
    {
        int length = channels[0].Length;
        double[] power = new double[length];
        foreach (float[] channel in channels)
        {
            AddPower(channel, power);
        }

        double sum = 0, loudest = 0;
        for (int i = 0; i < length; i++)
        {
            sum += power[i];
            if (i >= window) { sum -= power[i - window]; }
            loudest = Math.Max(loudest, sum);
        }
        return (float)(-0.691 + 10 * Math.Log10(loudest / window + 1e-12));
    }

    /// <summary>Weighs the sound as the ear does: the head lifts high notes, low ones count little.</summary>
    private static void AddPower(float[] samples, double[] power)
    {
        double a1 = 0, a2 = 0, b1 = 0, b2 = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double shelf = samples[i] + 1.69065929318241 * a1 - 0.73248077421585 * a2;
            double head = 1.53512485958697 * shelf - 2.69169618940638 * a1 + 1.19839281085285 * a2;
            (a1, a2) = (shelf, a1);
            double pass = head + 1.99004745483398 * b1 - 0.99007225036621 * b2;
            double weighed = pass - 2 * b1 + b2;
            (b1, b2) = (pass, b1);
            power[i] += weighed * weighed;
        }
    }
}
