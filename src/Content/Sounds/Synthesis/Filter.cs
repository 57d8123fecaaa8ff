namespace Shoalkin.Content.Synthesis;

/// <summary>A state variable filter, steady while its frequency moves. Feed it one sample after the other.</summary>
public sealed class Filter
{
    private float first, second;
    private float frequency, g;

    public float Low { get; private set; }

    public float Band { get; private set; }

    public float High { get; private set; }

    /// <param name="resonance">0.7 is flat; higher values ring at the frequency.</param>
    public Filter Feed(float sample, float hertz, float resonance = 0.7f)
    {
        if (hertz != frequency)
        {
            frequency = hertz;
            g = MathF.Tan(MathF.PI * Math.Min(hertz, Tape.Rate * 0.45f) / Tape.Rate);
        }
        float damping = 1 / resonance;
        High = (sample - (damping + g) * first - second) / (1 + g * (g + damping));
        Band = g * High + first;
        Low = g * Band + second;
        first = g * High + Band;
        second = g * Band + Low;
        return this;
    }

    /// <summary>Takes the high notes away from a ring, as distance and depth do.</summary>
    public static void Muffle(float[] ring, float hertz)
    {
        var filter = new Filter();
        // A ring has been going round for ever: the first round only brings the filter there.
        for (int i = 0; i < 2 * ring.Length; i++)
        {
            float low = filter.Feed(ring[i % ring.Length], hertz).Low;
            if (i >= ring.Length) { ring[i - ring.Length] = low; }
        }
    }
}
