namespace Shoalkin.Content.Sounds;

/// <summary>A state variable filter, steady while its frequency moves. Feed it one sample after the other.</summary>
public sealed class Filter
{
    private float first, second;

    public float Low { get; private set; }

    public float Band { get; private set; }

    public float High { get; private set; }

    /// <param name="resonance">0.7 is flat; higher values ring at the frequency.</param>
    public Filter Feed(float sample, float hertz, float resonance = 0.7f)
    {
        float g = MathF.Tan(MathF.PI * Math.Min(hertz, Tape.Rate * 0.45f) / Tape.Rate);
        float damping = 1 / resonance;
        High = (sample - (damping + g) * first - second) / (1 + g * (g + damping));
        Band = g * High + first;
        Low = g * Band + second;
        first = g * High + Band;
        second = g * Band + Low;
        return this;
    }
}
