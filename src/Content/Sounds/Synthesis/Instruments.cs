/*
 * Computes single notes as arrays of samples, from sums of sines, sines that bend each other's
 * phase, filtered noise, a looped string and stored wave tables. A player built on a formula hands
 * Note a function of time; Note records it through Tape and lets Shape round off both ends. Harp
 * and Strings fill their arrays themselves and call Shape directly. What a note remembers between
 * samples, such as its phase or filter, lives in one call, so notes share only the two wave tables
 * and the caller's random. The result's length can differ from the seconds asked for, since
 * releases are added and some players keep a length of their own.
 */
namespace Shoalkin.Content.Synthesis;

/// <param name="strength">0..1: how hard it is played, which changes its colour as well.</param>
public delegate float[] Instrument(float hertz, float seconds, float strength, Random random);

/// <summary>The players of the game's band. Each turns one note into samples; all are soft above some 5 kHz.</summary>
public static class Instruments
{
    /// <summary>
    /// Both tables are built once and then only read. This one has the weaker top: its 16th
    /// harmonic has about 0.3% of the first one's strength, against 0.7% in the bowed table.
    /// </summary>
    private static readonly float[] warm = OnePeriod(harmonic => MathF.Exp(-harmonic / 3.5f) / MathF.Sqrt(harmonic));
    private static readonly float[] bowed = OnePeriod(harmonic => MathF.Exp(-harmonic / 7f) / harmonic);

    /// <summary>An electric piano: a struck tine whose colour fades before its tone does.</summary>
    public static float[] Piano(float hertz, float seconds, float strength, Random random)
    {
        // Seconds until the tone has fallen to 1/e. Higher notes die sooner: 2.6 at 220 Hz, about
        // 1.5 at 880 Hz.
        float ring = 2.6f * MathF.Pow(220 / hertz, 0.4f);
        // Depth of the phase modulation below. It shrinks above 330 Hz, to half at 1320 Hz, so
        // that high notes do not turn shrill.
        float colour = (0.5f + 0.9f * strength) * MathF.Min(1, MathF.Sqrt(330 / hertz));
        return Note(seconds, 0.004f, 0.5f, time =>
        {
            float turn = MathF.Tau * hertz * time;
            // The modulating sine has the note's own frequency, so the overtones it makes stay
            // harmonic. Its depth fades within about half a second and leaves a nearly pure sine.
            float body = MathF.Sin(turn + colour * MathF.Exp(-time / 0.5f) * MathF.Sin(turn));
            float tine = 0.07f * strength * MathF.Exp(-time / 0.09f) * MathF.Sin(turn * 7.02f);
            return (body + tine) * MathF.Exp(-time / ring);
        });
    }

    /// <summary>Wooden bars under water.</summary>
    public static float[] Marimba(float hertz, float seconds, float strength, Random random)
    {
        float ring = 0.55f * MathF.Pow(330 / hertz, 0.5f);
        // The bar rings out whatever length was asked for: after four times ring the main tone is
        // down to e^-4, about 2%, and the release hides the rest.
        return Note(4 * ring, 0.002f, 0.1f, time =>
        {
            float turn = MathF.Tau * hertz * time;
            return MathF.Sin(turn) * MathF.Exp(-time / ring)
                + 0.22f * strength * MathF.Sin(turn * 3.98f) * MathF.Exp(-time / (ring * 0.22f))
                + 0.07f * strength * MathF.Sin(turn * 9.6f) * MathF.Exp(-time / (ring * 0.07f));
        });
    }

    /// <summary>A plucked string: a burst of noise goes round and loses its edges.</summary>
    public static float[] Harp(float hertz, float seconds, float strength, Random random)
    {
        double period = (double)Tape.Rate / hertz;
        // The burst must cover more than one period, because the loop below reads back by delay
        // and also needs the neighbours of that place.
        float[] line = new float[(int)period + 2];
        float soft = 0;
        for (int i = 0; i < line.Length; i++)
        {
            // Each step moves only 6% to 22% of the way to the new noise value, so a soft touch
            // gives a duller burst. Random is drawn in a fixed order; another order changes the
            // notes that follow from the same seed.
            soft += (random.NextSingle() * 2 - 1 - soft) * (0.06f + 0.16f * strength);
            line[i] = soft * 3;
        }
        // Loss for one round, chosen so that the string is down to a thousandth after 4.5 seconds
        // at 220 Hz. That is 990 rounds, so each keeps about 0.993.
        float loss = MathF.Pow(0.001f, 1 / (hertz * 4.5f * MathF.Pow(220 / hertz, 0.45f)));

        // Half a sample of the way round is spent in the averaging of two neighbours.
        double delay = period - 0.5;
        float[] samples = new float[(int)((Math.Max(seconds, 1.2f) + 1.2f) * Tape.Rate)];
        for (int i = 0; i < samples.Length; i++)
        {
            if (i < line.Length)
            {
                samples[i] = line[i];
                continue;
            }
            // With a period of 100.25 the delay is 99.75 and the burst has 102 samples. Sample 102
            // then reads place 2.25, a quarter of the way from sample 2 to 3. Rounding to whole
            // samples would put high notes out of tune.
            double place = i - delay;
            int before = (int)place;
            float between = (float)(place - before);
            float now = float.Lerp(samples[before], samples[before + 1], between);
            float earlier = before > 0 ? float.Lerp(samples[before - 1], samples[before], between) : now;
            // Averaging two neighbours takes more from high notes than from low ones, so the
            // string grows darker with every round.
            samples[i] = (now + earlier) * 0.5f * loss;
        }
        Shape(samples, 0.002f, 0.8f);
        return samples;
    }

    /// <summary>An ocarina: breath first, then a tone that begins to sway.</summary>
    public static float[] Flute(float hertz, float seconds, float strength, Random random)
    {
        var breath = new Filter();
        // The phase is summed step by step because the pitch moves. Multiplying a changing pitch
        // by time would make the phase jump. Each call advances one sample, so the function must
        // run once for each sample, in order.
        float turn = 0;
        return Note(seconds, 0.07f, 0.16f, time =>
        {
            // No sway before 0.35 seconds, all of it from 0.95 on: 0.6% of the pitch to either
            // side.
            float sway = 0.006f * Math.Clamp((time - 0.35f) / 0.6f, 0, 1) * MathF.Sin(MathF.Tau * 4.8f * time);
            // The note starts 1.2% flat and slides up to its pitch.
            float lift = -0.012f * MathF.Exp(-time / 0.05f);
            turn += MathF.Tau * hertz * (1 + sway + lift) / Tape.Rate;
            float tone = MathF.Sin(turn) + (0.12f + 0.16f * strength) * MathF.Sin(2 * turn) + 0.07f * MathF.Sin(3 * turn);
            float air = breath.Feed(random.NextSingle() * 2 - 1, hertz * 2, 2).Band;
            return tone * 0.8f + air * (0.03f + 0.12f * MathF.Exp(-time / 0.06f));
        });
    }

    /// <summary>A hollow stem with a reed: every other overtone is missing.</summary>
    public static float[] Reed(float hertz, float seconds, float strength, Random random)
    {
        float turn = 0;
        return Note(seconds, 0.05f, 0.14f, time =>
        {
            float sway = 0.005f * Math.Clamp((time - 0.3f) / 0.6f, 0, 1) * MathF.Sin(MathF.Tau * 5.1f * time);
            turn += MathF.Tau * hertz * (1 + sway - 0.008f * MathF.Exp(-time / 0.04f)) / Tape.Rate;
            // Scales only the odd overtones, and halves them at 1760 Hz.
            float bright = (0.5f + 0.6f * strength) * MathF.Min(1, MathF.Sqrt(440 / hertz));
            return MathF.Sin(turn) + 0.06f * MathF.Sin(2 * turn) + bright * (0.34f * MathF.Sin(3 * turn) + 0.14f * MathF.Sin(5 * turn) + 0.05f * MathF.Sin(7 * turn));
        });
    }

    /// <summary>A horn over the hills: the harder it is blown, the brighter it opens.</summary>
    public static float[] Horn(float hertz, float seconds, float strength, Random random)
    {
        float turn = 0;
        return Note(seconds, 0.08f, 0.3f, time =>
        {
            turn += MathF.Tau * hertz * (1 - 0.012f * MathF.Exp(-time / 0.05f)) / Tape.Rate;
            // Ratio of each overtone to the one below. At full strength and up to 440 Hz it opens
            // from about 0.25 to 0.62; staying below 1 keeps the upper ones weaker.
            float open = (0.32f + 0.3f * strength) * (1 - 0.6f * MathF.Exp(-time / 0.12f)) * MathF.Min(1, MathF.Sqrt(440 / hertz));
            float tone = 0, share = 1;
            for (int overtone = 1; overtone <= 7; overtone++, share *= open) { tone += MathF.Sin(overtone * turn) * share; }
            return tone;
        });
    }

    /// <summary>Many soft strings that never play quite the same note.</summary>
    public static float[] Pad(float hertz, float seconds, float strength, Random random) =>
        Strings(warm, hertz, seconds, 1.4f, 2.2f, 0.5f, 0.002f, random);

    /// <summary>A low bowed string that sings.</summary>
    public static float[] Cello(float hertz, float seconds, float strength, Random random) =>
        Strings(bowed, hertz, seconds, 0.16f, 0.35f, 0.12f, 0.005f, random);

    /// <summary>Short bow strokes that drive on.</summary>
    public static float[] Strokes(float hertz, float seconds, float strength, Random random)
    {
        // Sounding for only 60% of the length leaves a gap before the next stroke.
        float[] note = Strings(bowed, hertz, seconds * 0.6f, 0.015f, 0.14f, 0.3f, 0.001f, random);
        for (int i = 0; i < note.Length; i++)
        {
            note[i] *= 0.35f + 0.65f * MathF.Exp(-i / (0.12f * Tape.Rate));
        }
        return note;
    }

    /// <summary>
    /// The overtones fade faster than the fundamental, so the note darkens as it is held. The last
    /// factor sinks from 1 towards 0.55, not to zero, so a long note lasts until its release.
    /// </summary>
    public static float[] Bass(float hertz, float seconds, float strength, Random random) => Note(seconds, 0.02f, 0.2f, time =>
    {
        float turn = MathF.Tau * hertz * time;
        return (MathF.Sin(turn) + 0.35f * MathF.Exp(-time / 0.6f) * MathF.Sin(2 * turn) + 0.12f * MathF.Exp(-time / 0.25f) * MathF.Sin(3 * turn))
            * (0.55f + 0.45f * MathF.Exp(-time / 0.9f));
    });

    /// <summary>Light on the water.</summary>
    public static float[] Glass(float hertz, float seconds, float strength, Random random) => Note(3.5f, 0.003f, 0.5f, time =>
    {
        // The modulator below runs at 3.01 times the pitch; being no whole multiple, it gives
        // partials slightly out of tune, like a struck glass.
        float turn = MathF.Tau * hertz * time;
        return MathF.Sin(turn + 0.8f * strength * MathF.Exp(-time / 0.35f) * MathF.Sin(3.01f * turn)) * MathF.Exp(-time / 0.9f);
    });

    /// <summary>Two small shells that touch.</summary>
    public static float[] Shell(float hertz, float seconds, float strength, Random random) => Note(0.6f, 0.001f, 0.1f, time =>
    {
        float turn = MathF.Tau * hertz * time;
        return MathF.Sin(turn) * MathF.Exp(-time / 0.13f) + 0.3f * strength * MathF.Sin(2.76f * turn) * MathF.Exp(-time / 0.04f);
    });

    /// <summary>A big drum with a soft stick.</summary>
    public static float[] Drum(float hertz, float seconds, float strength, Random random)
    {
        var skin = new Filter();
        float turn = 0;
        return Note(0.9f, 0.002f, 0.2f, time =>
        {
            // The pitch drops from 1.7 times hertz towards hertz: a 100 Hz drum starts at 170 and
            // is near 126 after 0.035 seconds.
            turn += MathF.Tau * hertz * (1 + 0.7f * MathF.Exp(-time / 0.035f)) / Tape.Rate;
            float slap = skin.Feed(random.NextSingle() * 2 - 1, 500 + 700 * strength).Low;
            return MathF.Sin(turn) * MathF.Exp(-time / 0.22f) + slap * 0.5f * strength * MathF.Exp(-time / 0.03f);
        });
    }

    /// <summary>Sand in a shell.</summary>
    public static float[] Shaker(float hertz, float seconds, float strength, Random random)
    {
        var grain = new Filter();
        return Note(0.12f, 0.012f, 0.03f, time => grain.Feed(random.NextSingle() * 2 - 1, 3800, 1.2f).Band * MathF.Exp(-time / 0.028f));
    }

    /// <param name="attack">Seconds of rising at the start.</param>
    /// <param name="release">Seconds of fading after the note's own length.</param>
    private static float[] Note(float seconds, float attack, float release, Func<float, float> wave)
    {
        // The release is added to the length, so the fade starts only when the note's own time is
        // over.
        float[] samples = Tape.Record(seconds + release, wave);
        Shape(samples, attack, release);
        return samples;
    }

    /// <summary>
    /// Changes the array in place. The first and last samples become zero, which prevents clicks.
    /// In an array shorter than both ramps together they overlap and multiply; a ramp of zero
    /// samples is skipped, so nothing is divided by zero.
    /// </summary>
    private static void Shape(float[] samples, float attack, float release)
    {
        int rise = (int)(attack * Tape.Rate), fall = (int)(release * Tape.Rate);
        for (int i = 0; i < rise && i < samples.Length; i++)
        {
            samples[i] *= Ease(i / (float)rise);
        }
        for (int i = 0; i < fall && i < samples.Length; i++)
        {
            samples[^(i + 1)] *= Ease(i / (float)fall);
        }
    }

    /// <summary>
    /// Half a cosine from 0 to 1, flat at both ends so that the ramp has no corners: a quarter of
    /// the way gives 0.15, half gives 0.5.
    /// </summary>
    private static float Ease(float part) => 0.5f - 0.5f * MathF.Cos(MathF.PI * part);

    /// <summary>Three players of the same note, each swaying a little by itself.</summary>
    /// <param name="others">0..1: how strong the second and third are beside the first.</param>
    /// <param name="sway">Part of the pitch by which a finger rocks.</param>
    private static float[] Strings(float[] period, float hertz, float seconds, float attack, float release, float others, float sway, Random random)
    {
        float[] samples = new float[(int)((seconds + release) * Tape.Rate)];
        foreach (var (cents, volume) in (ReadOnlySpan<(float, float)>)[(0, 1), (-6, others), (7, others)])
        {
            // Cents are hundredths of a half tone, 1200 to the octave. At 440 Hz the second player
            // lands between 438.5 and 438.7; the small differences make the three beat slowly
            // against each other.
            float own = hertz * MathF.Pow(2, (cents + random.NextSingle()) / 1200);
            float rock = 3.8f + 1.4f * random.NextSingle(), phase = MathF.Tau * random.NextSingle();
            // Each player starts somewhere else in the wave, so the three do not begin in step.
            double place = random.NextDouble() * period.Length;
            for (int i = 0; i < samples.Length; i++)
            {
                float pitch = own * (1 + sway * MathF.Sin(phase + MathF.Tau * rock * i / Tape.Rate));
                // Moves on by pitch times the table's length for each second, and wraps round. The
                // place is carried over, so the rocking pitch bends the wave without breaking it.
                place = (place + pitch * period.Length / Tape.Rate) % period.Length;
                int before = (int)place;
                // The entry after the last is the first; without the wrap the final step would
                // read past the table.
                samples[i] += volume * float.Lerp(period[before], period[(before + 1) % period.Length], (float)(place - before));
            }
        }
        Shape(samples, attack, release);
        return samples;
    }

    /// <summary>
    /// Sums 16 sines, each with a whole number of turns, so the end of the table meets its
    /// beginning. Even the highest has 128 entries to a turn, fine enough for straight lines
    /// between them. The sum is not scaled, so strengthOf also sets how loud the table is.
    /// </summary>
    private static float[] OnePeriod(Func<int, float> strengthOf)
    {
        float[] period = new float[2048];
        for (int harmonic = 1; harmonic <= 16; harmonic++)
        {
            float strength = strengthOf(harmonic);
            for (int i = 0; i < period.Length; i++)
            {
                period[i] += strength * MathF.Sin(MathF.Tau * harmonic * i / period.Length);
            }
        }
        return period;
    }
}
