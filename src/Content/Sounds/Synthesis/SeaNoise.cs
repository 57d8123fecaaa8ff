namespace Shoalkin.Content.Synthesis;

/// <summary>What the sounds of the sea are made of.</summary>
public static class SeaNoise
{
    /// <summary>A bubble that rises sings higher as it shrinks.</summary>
    public static float[] Bubble(float hertz, float seconds = 0.07f, float rise = 0.6f)
    {
        float turn = 0;
        return Tape.Record(seconds, time =>
        {
            float part = time / seconds;
            turn += MathF.Tau * hertz * (1 + rise * part) / Tape.Rate;
            return MathF.Sin(turn) * MathF.Min(1, time / 0.002f) * MathF.Exp(-4 * part) * (1 - part);
        });
    }

    /// <summary>Something heavy meets something soft.</summary>
    public static float[] Thud(float fromHertz, float toHertz, float seconds)
    {
        float turn = 0;
        return Tape.Record(seconds, time =>
        {
            float part = time / seconds;
            turn += MathF.Tau * (toHertz + (fromHertz - toHertz) * MathF.Exp(-6 * part)) / Tape.Rate;
            // Small loudspeakers have no lowest octave: the two above it must tell the story too.
            float body = MathF.Sin(turn) + 0.6f * MathF.Sin(2 * turn) + 0.35f * MathF.Exp(-5 * part) * MathF.Sin(3 * turn);
            return 0.6f * body * MathF.Min(1, time / 0.002f) * MathF.Exp(-4 * part) * (1 - part);
        });
    }

    /// <summary>Water that streams past.</summary>
    /// <param name="peak">0..1: when it is strongest.</param>
    public static float[] Rush(float seconds, float fromHertz, float toHertz, Random random, float peak = 0.4f, float resonance = 1.2f)
    {
        var filter = new Filter();
        return Tape.Record(seconds, time =>
        {
            float part = time / seconds;
            float swell = part < peak ? part / peak : (1 - part) / (1 - peak);
            float hertz = fromHertz * MathF.Pow(toHertz / fromHertz, part);
            return filter.Feed(random.NextSingle() * 2 - 1, hertz, resonance).Band * swell * swell;
        });
    }

    /// <summary>Shell and bone between teeth: a few cracks close together.</summary>
    public static float[] Crunch(float seconds, float hertz, int cracks, Random random)
    {
        var tape = new Tape(seconds + 0.05f);
        for (int i = 0; i < cracks; i++)
        {
            var filter = new Filter();
            float own = hertz * (0.7f + 0.6f * random.NextSingle());
            float[] crack = Tape.Record(0.05f, time => filter.Feed(random.NextSingle() * 2 - 1, own, 2.5f).Band * MathF.Exp(-time / 0.007f));
            tape.Add(crack, seconds * (i + 0.5f * random.NextSingle()) / cracks, 0.6f + 0.4f * random.NextSingle());
        }
        return tape.Samples;
    }

    /// <summary>An animal's voice: cords that buzz, and a mouth that gives them a vowel.</summary>
    /// <param name="pitch">Of the voice, in hertz, by the part of the call that has passed.</param>
    /// <param name="growl">0..1: how rough it is.</param>
    public static float[] Call(float seconds, Func<float, float> pitch, float throat, float mouth, float growl, Random random)
    {
        var low = new Filter();
        var high = new Filter();
        float turn = 0, rattle = 0;
        return Tape.Record(seconds, time =>
        {
            float part = time / seconds;
            float hertz = pitch(part) * (1 + 0.015f * (random.NextSingle() - 0.5f));
            turn = (turn + hertz / Tape.Rate) % 1;
            rattle += MathF.Tau * (23 + 9 * part) / Tape.Rate;
            // A smooth pulse, rich below and poor above.
            float cords = MathF.Exp(-12 * turn) * (1 - turn) - 0.078f;
            float rough = 1 - growl * (0.5f + 0.5f * MathF.Sin(rattle));
            float vowel = low.Feed(cords, throat, 4).Band + 0.6f * high.Feed(cords, mouth, 5).Band + 0.3f * cords;
            return vowel * rough * MathF.Sin(MathF.PI * MathF.Sqrt(part));
        });
    }
}
