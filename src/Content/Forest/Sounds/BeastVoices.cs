/*
 * Synthesizes the voices of animals and the sounds of water, by mixing calls, rushes of air and
 * bubbles onto a tape. Howls are made once, when the class is first used; cries and threats are
 * made when a kind first needs them, and kept by its id. The other public methods are recipes that
 * write onto a tape of the caller's, as Breath does with Pant. The recipes draw their chances in a
 * fixed order from a Random made from the seed, so one more draw changes what follows it.
 */
using System.Collections.Concurrent;
using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>Throats of the forest, and its waters.</summary>
[OutlivesWorld]
internal static class BeastVoices
{
    /// <summary>
    /// The Lazy matters: when two threads ask at once, GetOrAdd may make two of them, but only the
    /// one that is kept gets asked for its value, so the clips are synthesized once. Kinds with the
    /// same id would share the voice of whichever came first.
    /// </summary>
    private static readonly ConcurrentDictionary<string, Lazy<IReadOnlyList<AudioClip>>> cries = [];
    private static readonly ConcurrentDictionary<string, Lazy<IReadOnlyList<AudioClip>>> threats = [];

    /// <summary>Of wolves.</summary>
    public static IReadOnlyList<AudioClip> Howls { get; } = Sounds.Takes("howl", 3, 6.5f, -19, Howl);

    /// <summary>What a kind says when it strikes.</summary>
    public static IReadOnlyList<AudioClip> CriesOf(BeastKind kind) => cries.GetOrAdd(kind.Id, id => new Lazy<IReadOnlyList<AudioClip>>(() =>
        Sounds.Takes($"{id}'s cry", 3, 0.8f, -21, (tape, take) => Cry(tape, take, kind.Voice.Hertz, kind.Voice.Growl)))).Value;

    /// <summary>What is heard while a kind draws back for a blow.</summary>
    public static IReadOnlyList<AudioClip> ThreatsOf(BeastKind kind) => threats.GetOrAdd(kind.Id, id => new Lazy<IReadOnlyList<AudioClip>>(() =>
        Sounds.Takes($"{id}'s threat", 2, 0.8f, -20, (tape, take) => Threaten(tape, take, kind.Voice.Hertz, kind.Voice.Growl)))).Value;

    /// <summary>Climbs, holds, and sinks into the hills' answer.</summary>
    private static void Howl(Tape tape, int seed)
    {
        var random = new Random(seed);
        // Seeds 0, 1 and 2 give 0.88, 0.97 and 1.06 of the pitch.
        float own = 0.88f + (0.09f * seed), seconds = 3.3f + (0.4f * random.NextSingle());
        var breath = new Filter();
        float turn = 0;
        tape.Add(Tape.Record(seconds, time =>
        {
            float part = time / seconds;
            float climb = Smooth.Step(0, 0.2f, part), sink = Smooth.Step(0.72f, 1, part);
            float sway = 0.012f * climb * MathF.Sin((MathF.Tau * 4.4f * time) + seed);
            // The phase is summed sample by sample, because the sine of a changing pitch times the
            // time would jump. Before own and sway, the pitch climbs from 265 to 470 hertz and
            // sinks to 320.
            turn += MathF.Tau * own * (265 + (205 * climb) - (150 * sink)) * (1 + sway) / Tape.Rate;
            // Overtones grow as the mouth opens, from 0 to 1, and fade as it closes to 0.3.
            float open = climb * (1 - (0.7f * sink));
            float tone = MathF.Sin(turn) + ((0.28f + (0.3f * open)) * MathF.Sin(2 * turn)) + (0.2f * open * MathF.Sin(3 * turn)) + (0.07f * open * MathF.Sin(4 * turn));
            float air = breath.Feed((random.NextSingle() * 2) - 1, 900, 1.5f).Band * 0.05f;
            // The second step has its edges reversed: it is 1 up to 0.7 of the howl and falls to 0
            // at its end, so that nothing clicks.
            return (tone + air) * Smooth.Step(0, 0.12f, part) * Smooth.Step(1, 0.7f, part);
        }), 0, 0.7f);
        // Comes last, as the hall answers what is already on the tape.
        SoundRecipes.AddHall(tape, 3.2f, 0.8f);
    }

    /// <summary>The deeper the voice, the longer it takes.</summary>
    private static void Cry(Tape tape, int seed, float hertz, float growl)
    {
        var random = new Random(seed);
        float own = hertz * (0.9f + (0.2f * random.NextSingle()));
        // 100 hertz gives 0.48 seconds; from about 54 hertz down the upper limit holds.
        float seconds = Math.Clamp(0.22f + (26 / hertz), 0.22f, 0.7f);
        // A large animal has a large mouth.
        float mouth = MathF.Pow(hertz / 150, 0.35f);
        // The pitch starts at 0.85 of its own, arches to about 1.13 in the middle and drops to
        // 0.6. At 75 hertz mouth is about 0.78, which lowers both resonances by a fifth.
        tape.Add(SeaNoise.Call(seconds, part => own * (0.85f + (0.4f * MathF.Sin(MathF.PI * part)) - (0.25f * part)), 520 * mouth, 1250 * mouth, growl, random), 0);
        tape.Add(SeaNoise.Rush(seconds, 700 * mouth, 1400 * mouth, random, peak: 0.3f), 0, 0.12f);
    }

    /// <summary>Air is drawn in, and a growl climbs until it would break out.</summary>
    private static void Threaten(Tape tape, int seed, float hertz, float growl)
    {
        // Shifted, so that a threat does not repeat the chances of the cry with the same seed.
        var random = new Random(seed + 7);
        float own = hertz * (0.5f + (0.08f * random.NextSingle()));
        float mouth = MathF.Pow(hertz / 150, 0.35f);
        tape.Add(SeaNoise.Rush(0.3f, 500 * mouth, 1500 * mouth, random, peak: 0.8f), 0, 0.3f);
        // Begins while the breath is still being drawn, and ends at 0.72 seconds. A growl of 0.8
        // would become 1.15, hence the limit.
        tape.Add(SeaNoise.Call(0.6f, part => own * (0.8f + (0.6f * part * part)), 420 * mouth, 1000 * mouth, MathF.Min(growl + 0.35f, 1), random), 0.12f);
    }

    /// <summary>In and out through an open mouth, to be repeated.</summary>
    public static void Pant(Tape tape, int seed)
    {
        var random = new Random(seed);
        for (int i = 0; i < 4; i++)
        {
            // Four even breaths fill the tape. At 1.8 seconds they begin 0.45 apart and the last
            // one ends at 1.76, just before the repeat.
            float begin = i * tape.Seconds / 4;
            tape.Add(SeaNoise.Rush(0.16f, 1500, 2300, random, peak: 0.5f, resonance: 0.9f), begin + 0.01f, 0.4f);
            tape.Add(SeaNoise.Rush(0.21f, 1250, 700, random, peak: 0.25f, resonance: 0.9f), begin + 0.2f, 0.75f + (0.25f * random.NextSingle()));
        }
    }

    public static void Frog(Tape tape, int seed)
    {
        var random = new Random(seed);
        float own = 0.85f + (0.12f * seed);
        for (int i = 0; i < 3; i++)
        {
            // Croaks of 0.24 seconds with 0.12 of silence between them, each a little louder than
            // the one before.
            tape.Add(SeaNoise.Call(0.24f, part => own * (150 + (40 * part)), 620, 1700, 0.9f, random), i * 0.36f, 0.7f + (0.1f * i));
        }
    }

    /// <summary>Small waves that find the shore, to be repeated.</summary>
    public static void Ripples(Tape tape, int seed)
    {
        var random = new Random(seed);
        for (float at = 0; at < tape.Seconds; at += 0.45f + (0.5f * random.NextSingle()))
        {
            float hertz = 260 + (260 * random.NextSingle());
            // Wrapping carries what runs past the end over to the beginning, so the repeat has no
            // seam.
            tape.Add(SeaNoise.Rush(0.9f, hertz, hertz * 1.9f, random, peak: 0.35f, resonance: 0.8f), at, 0.5f, wraps: true);
            for (int i = 0; i < 4; i++)
            {
                tape.Add(SeaNoise.Bubble(360 + (700 * random.NextSingle()), 0.05f + (0.06f * random.NextSingle())), at + 0.2f + (0.4f * random.NextSingle()), 0.16f * random.NextSingle(), wraps: true);
            }
        }
        Filter.Muffle(tape.Samples, 2800);
    }

    /// <summary>Water that falls over stones, to be repeated.</summary>
    public static void Falls(Tape tape, int seed)
    {
        var random = new Random(seed);
        // Rushes of 0.5 seconds every 0.11 overlap four or five deep, which makes a steady roar
        // instead of single waves.
        for (float at = 0; at < tape.Seconds; at += 0.11f)
        {
            float hertz = 420 + (900 * random.NextSingle());
            tape.Add(SeaNoise.Rush(0.5f, hertz, hertz * 1.3f, random, peak: 0.5f, resonance: 0.8f), at, 0.5f, wraps: true);
            for (int i = 0; i < 3; i++)
            {
                // Two chances multiplied average a quarter, so low bubbles outnumber high ones.
                tape.Add(SeaNoise.Bubble(500 + (1500 * random.NextSingle() * random.NextSingle()), 0.03f + (0.05f * random.NextSingle())), at + (0.11f * random.NextSingle()), 0.22f * random.NextSingle(), wraps: true);
            }
        }
        // Muffles the finished mix, so it must follow the loop.
        Filter.Muffle(tape.Samples, 4200);
    }
}
