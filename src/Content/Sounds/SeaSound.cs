/*
 * Computes 64 seconds of sea as a stereo loop. Listen first lays stream and surf into the near
 * sound and muffles them, then adds crackle and bubbles to both the near and the far sound, and
 * songs to the far one alone. The far sound is heard through the reverb, which is mixed in last.
 * One Random with a fixed seed passes through the steps in order, so the result can be repeated,
 * but a step moved or a draw added changes what comes after.
 */
using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>The sea when nothing happens: depth, a far surf, the crackle of small life, and sometimes somebody singing out there.</summary>
public static class SeaSound
{
    public const float Seconds = 64;

    /// <summary>A ring of sound, like the music.</summary>
    public static Stereo Listen()
    {
        var random = new Random(1);
        int frames = Tape.LengthOf(Seconds);
        var sea = new Stereo(frames);
        var far = new Stereo(frames);

        AddStream(sea.Left, random, 0);
        // The other phase shifts the slow swells, and the noise is drawn afresh, so the two ears
        // differ and the water sounds wide.
        AddStream(sea.Right, random, 1.5f);
        AddSurf(sea, random);
        // Must come before the crackle, whose snaps lie between 1700 and 3900 Hz and would be
        // dulled by it.
        Filter.Muffle(sea.Left, 900);
        Filter.Muffle(sea.Right, 900);
        AddCrackle(sea, far, random);
        AddBubbles(sea, far, random);
        AddSongs(far);

        sea.Add(Reverb.Of(far, 6, 1800));
        return sea;
    }

    /// <summary>The weight of the water, and a current that wanders.</summary>
    private static void AddStream(float[] ear, Random random, float phase)
    {
        float[] noise = Tape.Record(Seconds, _ => random.NextSingle() * 2 - 1);
        var depth = new Filter();
        var current = new Filter();
        // The first round brings the filters to where the last one leaves them.
        for (int i = -noise.Length; i < noise.Length; i++)
        {
            // Runs through the noise twice: i = -noise.Length and i = 0 both give place 0. Only
            // the second round is written.
            int place = (i + noise.Length) % noise.Length;
            float turn = MathF.Tau * place / noise.Length;
            // Whole numbers of swings in a round (3, 7, and 5 below) bring the sines back to their
            // start at the join. The sum stays within 1.6 either way, which keeps the current
            // between 148 and 372 Hz.
            float wander = MathF.Sin(3 * turn + phase) + 0.6f * MathF.Sin(7 * turn + 2 * phase);
            float low = depth.Feed(noise[place], 110).Low * (1 + 0.3f * MathF.Sin(5 * turn + phase));
            float middle = current.Feed(noise[place], 260 + 70 * wander, 0.6f).Band * (0.2f + 0.05f * wander);
            if (i >= 0) { ear[place] += low * 0.5f + middle * 0.6f; }
        }
    }

    private static void AddSurf(Stereo sea, Random random)
    {
        // Waves start 6 to 10 s apart but last 9 to 13 s, so the next often rises before the last
        // is gone; a round holds 7 to 11.
        for (float at = 0; at < Seconds; at += 6 + 4 * random.NextSingle())
        {
            float[] wave = SeaNoise.Rush(9 + 4 * random.NextSingle(), 620, 260, random, peak: 0.35f, resonance: 0.5f);
            sea.Add(wave, Tape.LengthOf(at), 0.05f + 0.04f * random.NextSingle(), 1.4f * random.NextSingle() - 0.7f);
        }
    }

    /// <summary>Shrimps that snap their claws, near and far, in bouts.</summary>
    private static void AddCrackle(Stereo sea, Stereo far, Random random)
    {
        for (int i = 0; i < 420; i++)
        {
            float at = Seconds * random.NextSingle();
            // Swells between 0 and 1 and closes on itself after 64 s. It changes how loud a snap
            // is, not when it comes.
            float bout = 0.5f + 0.5f * MathF.Sin(MathF.Tau * 5 * at / Seconds + 2 * MathF.Sin(MathF.Tau * 2 * at / Seconds));
            float nearness = random.NextSingle() * random.NextSingle() * bout;
            float hertz = 1700 + 2200 * random.NextSingle();
            // Rises within 0.4 ms and dies away so fast that about a thousandth is left when the
            // 12 ms end.
            float[] snap = Tape.Record(0.012f, time => MathF.Sin(MathF.Tau * hertz * time) * MathF.Min(1, time / 0.0004f) * MathF.Exp(-time / 0.0018f));
            float side = 1.8f * random.NextSingle() - 0.9f;
            sea.Add(snap, Tape.LengthOf(at), 0.12f * nearness, side);
            far.Add(snap, Tape.LengthOf(at), 0.12f * nearness, side);
        }
    }

    private static void AddBubbles(Stereo sea, Stereo far, Random random)
    {
        // Each start sends up seven bubbles from one side, less than 0.21 s apart, so even the
        // last group is over long before the end.
        foreach (float start in (ReadOnlySpan<float>)[7, 19.5f, 33, 47.5f, 58])
        {
            float side = 1.4f * random.NextSingle() - 0.7f;
            float at = start;
            for (int i = 0; i < 7; i++)
            {
                float[] bubble = SeaNoise.Bubble(380 + 500 * random.NextSingle(), 0.06f + 0.05f * random.NextSingle());
                sea.Add(bubble, Tape.LengthOf(at), 0.018f * random.NextSingle(), side);
                far.Add(bubble, Tape.LengthOf(at), 0.02f * random.NextSingle(), side);
                at += 0.05f + 0.16f * random.NextSingle();
            }
        }
    }

    /// <summary>Great animals far away. Their notes are those of the music.</summary>
    private static void AddSongs(Stereo far)
    {
        Sing(12, "A3 D4 B3", -0.5f);
        Sing(17.5f, "D4 A3", 0.3f);
        Sing(41, "F#3 A3 E3", 0.6f);
        Sing(47, "A3 B3 F#3", -0.2f);

        // Needs two notes or more, because it glides between neighbours; a single one would give
        // the index -1. Three notes last 5.1 s, with 2.55 s for each glide.
        void Sing(float at, string notes, float side)
        {
            float[] path = Array.ConvertAll(notes.Split(' '), note => Pitch.Hertz(Pitch.Of(note)));
            float seconds = 1.7f * path.Length;
            float turn = 0;
            far.Add(Tape.Record(seconds, time =>
            {
                float part = time / seconds * (path.Length - 1);
                int from = Math.Min((int)part, path.Length - 2);
                float glide = part - from;
                // Starts and ends each glide at rest, so the voice lingers on its notes: a quarter
                // of the way gives 0.10, half gives 0.5.
                glide = glide * glide * glide * (10 - glide * (15 - 6 * glide));
                // Glides by ratio, as the ear hears pitch: halfway from 220 to 294 Hz lies 254. A
                // slow tremble of 0.6 percent is laid over it.
                float hertz = path[from] * MathF.Pow(path[from + 1] / path[from], glide) * (1 + 0.006f * MathF.Sin(MathF.Tau * 4.2f * time));
                // Adds up the phase sample by sample, so a moving pitch makes no jumps. This
                // relies on the function being called once for each sample, in order.
                turn += MathF.Tau * hertz / Tape.Rate;
                float swell = MathF.Sin(MathF.PI * time / seconds);
                return (MathF.Sin(turn) + 0.25f * MathF.Sin(2 * turn) + 0.08f * MathF.Sin(3 * turn)) * swell * swell;
            }), Tape.LengthOf(at), 0.02f, side);
        }
    }
}
