namespace Shoalkin.Content.Sounds;

/// <summary>A stretch of sound in the making, for one ear. Waves are functions of the time in seconds.</summary>
public sealed class Tape
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 48000;

    public Tape(float seconds) => Samples = new float[(int)MathF.Ceiling(seconds * Rate)];

    public Tape(float seconds, Func<float, float> wave) : this(seconds)
    {
        for (int i = 0; i < Samples.Length; i++)
        {
            Samples[i] = wave(i / (float)Rate);
        }
    }

    public float[] Samples { get; }

    /// <param name="wraps">What reaches beyond the end goes on at the beginning, for sounds that loop.</param>
    public void Add(Tape other, float at, float volume = 1, bool wraps = false)
    {
        int start = (int)(at * Rate);
        for (int i = 0; i < other.Samples.Length; i++)
        {
            int place = start + i;
            if (place >= Samples.Length)
            {
                if (!wraps) { return; }
                place %= Samples.Length;
            }
            Samples[place] += other.Samples[i] * volume;
        }
    }
}
