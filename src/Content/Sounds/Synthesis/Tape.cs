namespace Shoalkin.Content.Synthesis;

/// <summary>A stretch of sound in the making, for one ear. Others are laid on it.</summary>
public sealed class Tape(float seconds)
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 48000;

    public float Seconds => seconds;

    public float[] Samples { get; } = new float[LengthOf(seconds)];

    /// <summary>Number of samples.</summary>
    public static int LengthOf(float seconds) => (int)MathF.Round(seconds * Rate);

    /// <param name="wave">The sound as a function of the time in seconds.</param>
    public static float[] Record(float seconds, Func<float, float> wave)
    {
        float[] samples = new float[LengthOf(seconds)];
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] = wave(i / (float)Rate);
        }
        return samples;
    }

    /// <param name="wraps">What reaches beyond the end goes on at the beginning, for sounds that loop.</param>
    public void Add(float[] sound, float at, float volume = 1, bool wraps = false)
    {
        int start = (int)(at * Rate);
        for (int i = 0; i < sound.Length; i++)
        {
            int place = start + i;
            if (place >= Samples.Length)
            {
                if (!wraps) { return; }
                place %= Samples.Length;
            }
            Samples[place] += sound[i] * volume;
        }
    }
}
