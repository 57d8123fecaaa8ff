using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>The forest when nothing happens: wind that wanders through the leaves, crickets in the sun, and birds too far away to be named.</summary>
public static class ForestSound
{
    public const float Seconds = 56;

    /// <summary>A ring of sound, like the music.</summary>
    public static Stereo Listen()
    {
        var random = new Random(3);
        int frames = Tape.LengthOf(Seconds);
        var forest = new Stereo(frames);
        var far = new Stereo(frames);
        AddWind(forest.Left, random, 0);
        AddWind(forest.Right, random, 0.9f);
        AddCrickets(forest, random);
        AddBirds(far, random);
        forest.Add(Reverb.Of(far, 3.5f, 2600));
        return forest;
    }

    /// <summary>A low breath through the trunks, and the rustle that follows each gust through the crowns.</summary>
    /// <param name="phase">The wind comes to one ear a little later than to the other.</param>
    private static void AddWind(float[] ear, Random random, float phase)
    {
        float[] noise = Tape.Record(Seconds, _ => (random.NextSingle() * 2) - 1);
        var breath = new Filter();
        var leaves = new Filter();
        var twigs = new Filter();
        // The first round brings the filters to where the last one leaves them.
        for (int i = -noise.Length; i < noise.Length; i++)
        {
            int place = (i + noise.Length) % noise.Length;
            float turn = MathF.Tau * place / noise.Length;
            float gust = 0.5f + (0.25f * MathF.Sin((4 * turn) - phase)) + (0.17f * MathF.Sin((7 * turn) + 1 - phase)) + (0.08f * MathF.Sin((17 * turn) + 2 - phase));
            float flutter = 0.75f + (0.25f * MathF.Sin((230 * turn) + (3 * MathF.Sin(31 * turn)) + phase));
            float low = breath.Feed(noise[place], 190 + (160 * gust), 0.8f).Band;
            float middle = leaves.Feed(noise[place], 1500 + (900 * gust), 0.5f).Band;
            float high = twigs.Feed(noise[place], 4600, 0.6f).Band;
            if (i >= 0) { ear[place] += (low * (0.25f + (0.5f * gust))) + (((middle * 0.16f) + (high * 0.07f * flutter)) * gust * gust); }
        }
    }

    private static void AddCrickets(Stereo forest, Random random)
    {
        foreach (var (hertz, side, pause) in (ReadOnlySpan<(float, float, float)>)[(4300, -0.7f, 1.9f), (4750, 0.5f, 2.7f), (5200, 0.85f, 3.4f)])
        {
            for (float at = random.NextSingle(); at < Seconds - 1; at += pause * (0.7f + (0.6f * random.NextSingle())))
            {
                float length = 0.35f + (0.5f * random.NextSingle());
                float[] song = Tape.Record(length, time =>
                {
                    float beat = MathF.Max(MathF.Sin(MathF.Tau * 27 * time), 0);
                    return MathF.Sin(MathF.Tau * hertz * time) * beat * beat * MathF.Sin(MathF.PI * time / length);
                });
                forest.Add(song, Tape.LengthOf(at), 0.006f, side);
            }
        }
    }

    private static void AddBirds(Stereo far, Random random)
    {
        for (float at = 1; at < Seconds - 3; at += 1.2f + (3 * random.NextSingle()))
        {
            int take = random.Next(1, 100);
            var tape = new Tape(2.6f);
            switch (random.Next(3))
            {
                case 0: BirdSongs.Chaffinch(tape, take); break;
                case 1: BirdSongs.Tit(tape, take); break;
                default: BirdSongs.Blackbird(tape, take); break;
            }
            far.Add(tape.Samples, Tape.LengthOf(at), 0.012f + (0.02f * random.NextSingle()), (1.8f * random.NextSingle()) - 0.9f);
        }
    }
}
