namespace Shoalkin.Content.Synthesis;

/// <summary>A wide, soft hall: eight echoes that feed each other, each losing its high notes on the way.</summary>
public static class Reverb
{
    private const int Lines = 8;

    private static readonly int[] lengths = [1433, 1801, 2143, 2467, 2879, 3271, 3607, 4057];
    private static readonly int[] diffusion = [142, 379, 521, 887];

    /// <summary>Gives the echo of a sound without the sound itself. That of a ring is a ring: the tail of the end lies under the beginning.</summary>
    /// <param name="seconds">Until the echo has lost 60 decibels.</param>
    /// <param name="tone">Highest notes that last, in hertz.</param>
    /// <param name="isRing">False for a sound that is heard once and begins in silence.</param>
    public static Stereo Of(Stereo sound, float seconds, float tone = 3500, bool isRing = true)
    {
        var echo = new Stereo(sound.Frames);
        float[][] delays = new float[Lines][];
        float[] feedback = new float[Lines];
        float[] damped = new float[Lines];
        float[] heads = new float[Lines];
        for (int line = 0; line < Lines; line++)
        {
            delays[line] = new float[lengths[line] + 32];
            feedback[line] = MathF.Pow(10, -3f * lengths[line] / (seconds * Tape.Rate));
        }
        float[][] spread = [.. Array.ConvertAll(diffusion, length => new float[length]), .. Array.ConvertAll(diffusion, length => new float[length + 37])];
        float damping = 1 - MathF.Exp(-MathF.Tau * tone / Tape.Rate);
        // A whole number of turns, so that the last sample leads to the first.
        float sway = MathF.Tau * MathF.Round(sound.Frames * 0.4f / Tape.Rate + 1) / sound.Frames;

        // The first rounds only fill the hall with what the last one leaves in it.
        int rounds = isRing ? 1 + (int)MathF.Ceiling(seconds * Tape.Rate / sound.Frames) : 0;
        long time = 0;
        for (int round = 0; round <= rounds; round++)
        {
            for (int i = 0; i < sound.Frames; i++, time++)
            {
                float left = sound.Left[i], right = sound.Right[i];
                for (int k = 0; k < diffusion.Length; k++)
                {
                    left = Diffuse(spread[k], time, left);
                    right = Diffuse(spread[k + diffusion.Length], time, right);
                }

                float sum = 0;
                var (swayOne, swayTwo) = MathF.SinCos(sway * i);
                for (int line = 0; line < Lines; line++)
                {
                    float length = lengths[line] + (line % 4 < 2 ? swayOne : swayTwo) * (line < 4 ? 8 : -8);
                    heads[line] = Read(delays[line], time - length);
                    damped[line] += (heads[line] * feedback[line] - damped[line]) * damping;
                    sum += damped[line];
                }
                float shared = sum * 2 / Lines;
                for (int line = 0; line < Lines; line++)
                {
                    delays[line][time % delays[line].Length] = damped[line] - shared + (line % 2 == 0 ? left : right);
                }
                if (round < rounds) { continue; }
                echo.Left[i] = (heads[0] - heads[2] + heads[4] - heads[6]) * 0.35f;
                echo.Right[i] = (heads[1] - heads[3] + heads[5] - heads[7]) * 0.35f;
            }
        }
        return echo;
    }

    private static float Diffuse(float[] line, long time, float sample)
    {
        ref float slot = ref line[time % line.Length];
        float delayed = slot;
        slot = sample + delayed * 0.6f;
        return delayed - slot * 0.6f;
    }

    private static float Read(float[] line, double place)
    {
        if (place < 0) { return 0; }
        long before = (long)place;
        return float.Lerp(line[before % line.Length], line[(before + 1) % line.Length], (float)(place - before));
    }
}
