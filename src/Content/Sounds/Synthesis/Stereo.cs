namespace Shoalkin.Content.Synthesis;

/// <summary>Sound in the making for both ears. It is a ring: what reaches beyond the end goes on at the beginning.</summary>
public sealed class Stereo(int frames)
{
    public float[] Left { get; } = new float[frames];

    public float[] Right { get; } = new float[frames];

    public int Frames => frames;

    /// <param name="side">-1 is left, 1 is right.</param>
    public void Add(float[] samples, long start, float volume, float side = 0)
    {
        var (right, left) = MathF.SinCos((side + 1) * MathF.PI / 4);
        int place = (int)((start % frames + frames) % frames);
        foreach (float sample in samples)
        {
            Left[place] += sample * volume * left;
            Right[place] += sample * volume * right;
            if (++place == frames) { place = 0; }
        }
    }

    public void Add(Stereo other, float volume = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Left[i] += other.Left[i] * volume;
            Right[i] += other.Right[i] * volume;
        }
    }
}
