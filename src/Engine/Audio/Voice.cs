namespace Shoalkin.Engine;

/// <summary>One sound on its way to the ears. All changes of strength glide, so that nothing clicks.</summary>
internal sealed class Voice
{
    /// <summary>Part of the way to a new strength that each sample goes: some 4 ms at 48 kHz.</summary>
    public const float Glide = 0.005f;

    private const float FromSample = 1f / 32768;

    /// <summary>Two channels in the middle keep their strength, where one is shared between both ears.</summary>
    private const float FromStereo = FromSample * 1.41421356f;

    private short[] samples = [];
    private int channels;
    private int start;
    private int end;
    private bool isLooping;
    private double cursor;
    private double speed;
    private long delay;
    private Hearing wanted;
    private float left, right;
    private float lowLeft, lowRight;

    public Playback? Owner { get; private set; }

    /// <summary>Its owner asked for it in this frame.</summary>
    public bool IsWanted;

    public bool IsSounding { get; private set; }

    public float Strength => wanted.Left + wanted.Right;

    /// <param name="wait">Samples to pass before the first one sounds.</param>
    public void Begin(Playback owner, short[] clipSamples, Hearing hearing, long wait)
    {
        var clip = owner.Clip;
        Owner = owner;
        samples = clipSamples;
        channels = clip.Channels;
        cursor = owner.Time * clip.Rate;
        delay = wait;
        IsSounding = true;
        // The first sample of a clip is meant to be heard at once, one from its midst would crack.
        (left, right) = cursor == 0 ? (hearing.Left, hearing.Right) : (0, 0);
        (lowLeft, lowRight) = (0, 0);
    }

    public void Follow(Hearing hearing, int rate)
    {
        var clip = Owner!.Clip;
        wanted = hearing;
        speed = Owner.Source.Pitch * clip.Rate / rate;
        isLooping = Owner.IsLooping && clip.LoopEnd > clip.LoopStart;
        start = clip.LoopStart;
        end = Math.Min(isLooping ? clip.LoopEnd : clip.Frames, samples.Length / channels);
        IsWanted = true;
    }

    public void FadeOut()
    {
        Owner = null;
        wanted = wanted with { Left = 0, Right = 0 };
    }

    /// <summary>Adds its sound to what is there, samples for the left and right ear in turn.</summary>
    public void AddTo(Span<float> stereo)
    {
        int first = (int)Math.Min(delay * 2, stereo.Length);
        delay -= first / 2;
        for (int i = first; i < stereo.Length; i += 2)
        {
            while (cursor >= end)
            {
                if (!isLooping || end <= start)
                {
                    IsSounding = false;
                    return;
                }
                cursor -= end - start;
            }

            int frame = (int)cursor;
            int next = frame + 1 < end ? frame + 1 : isLooping ? start : frame;
            float between = (float)(cursor - frame);
            float toLeft, toRight;
            if (channels == 2)
            {
                toLeft = float.Lerp(samples[frame * 2], samples[next * 2], between) * FromStereo;
                toRight = float.Lerp(samples[frame * 2 + 1], samples[next * 2 + 1], between) * FromStereo;
            }
            else
            {
                toLeft = toRight = float.Lerp(samples[frame], samples[next], between) * FromSample;
            }

            left += (wanted.Left - left) * Glide;
            right += (wanted.Right - right) * Glide;
            lowLeft += (toLeft - lowLeft) * wanted.Clarity;
            lowRight += (toRight - lowRight) * wanted.Clarity;
            stereo[i] += lowLeft * left;
            stereo[i + 1] += lowRight * right;
            cursor += speed;
        }
        if (Owner is null && left + right < 1e-4f) { IsSounding = false; }
    }
}
