using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>What birds sing and knock. A seed tells apart the takes, as one bird never sings quite like the next.</summary>
internal static class BirdSongs
{
    /// <summary>Runs downhill, faster and faster, and ends with a flourish.</summary>
    public static void Chaffinch(Tape tape, int seed)
    {
        var random = new Random(seed);
        float own = 0.92f + (0.16f * random.NextSingle());
        float at = 0;
        for (int i = 0; i < 11; i++)
        {
            float hertz = own * (5200 - (210 * i));
            Sing(tape, at, 0.06f, hertz * 1.12f, hertz * 0.86f, 0.5f + (0.03f * i));
            at += 0.125f - (0.006f * i);
        }
        Sing(tape, at, 0.1f, own * 2500, own * 3900, 0.9f);
        Sing(tape, at + 0.11f, 0.16f, own * 4400, own * 2300, 1);
    }

    /// <summary>A small saw: high, low, high, low.</summary>
    public static void Tit(Tape tape, int seed)
    {
        var random = new Random(seed);
        float own = 0.92f + (0.16f * random.NextSingle());
        for (int i = 0; i < 4 + (seed % 3); i++)
        {
            Sing(tape, i * 0.34f, 0.11f, own * 5100, own * 4950, 0.8f);
            Sing(tape, (i * 0.34f) + 0.15f, 0.14f, own * 3800, own * 3700, 1);
        }
    }

    /// <summary>A flute that thinks of something, and chuckles at the end.</summary>
    public static void Blackbird(Tape tape, int seed)
    {
        var random = new Random(seed);
        float at = 0, hertz = 1900 + (300 * random.NextSingle());
        for (int i = 0; i < 5; i++)
        {
            float next = Math.Clamp(hertz * (0.78f + (0.5f * random.NextSingle())), 1500, 2900);
            float length = 0.16f + (0.22f * random.NextSingle());
            Sing(tape, at, length, hertz, next, 1);
            at += length + 0.05f;
            hertz = next;
        }
        for (int i = 0; i < 5; i++) { Sing(tape, at + (i * 0.07f), 0.05f, 4200 + (1500 * random.NextSingle()), 3600, 0.3f); }
    }

    public static void Cuckoo(Tape tape, int seed)
    {
        float own = 1 - (0.03f * seed);
        for (int i = 0; i < 3; i++)
        {
            Sing(tape, i * 1.35f, 0.2f, own * 672, own * 655, 0.8f);
            Sing(tape, (i * 1.35f) + 0.36f, 0.34f, own * 545, own * 532, 1);
        }
    }

    /// <summary>A dead trunk is a drum.</summary>
    public static void Woodpecker(Tape tape, int seed)
    {
        var random = new Random(seed);
        float own = 780 + (260 * random.NextSingle());
        float at = 0;
        for (int i = 0; i < 17; i++)
        {
            float[] knock = Tape.Record(0.06f, time => ((MathF.Sin(MathF.Tau * own * time) * MathF.Exp(-time / 0.011f)) + (0.5f * MathF.Sin(MathF.Tau * own * 2.7f * time) * MathF.Exp(-time / 0.004f))) * MathF.Min(1, time / 0.0006f));
            tape.Add(knock, at, MathF.Sin(MathF.PI * (i + 3) / 21f));
            at += 0.05f - (0.0009f * i);
        }
    }

    /// <summary>One slur from a note to another, with a touch of its octave.</summary>
    private static void Sing(Tape tape, float at, float seconds, float from, float to, float volume)
    {
        float turn = 0;
        tape.Add(Tape.Record(seconds, time =>
        {
            float part = time / seconds;
            turn += MathF.Tau * from * MathF.Pow(to / from, part) / Tape.Rate;
            float swell = MathF.Sin(MathF.PI * MathF.Sqrt(part));
            return (MathF.Sin(turn) + (0.08f * MathF.Sin(2 * turn))) * swell * swell;
        }), at, volume);
    }
}
