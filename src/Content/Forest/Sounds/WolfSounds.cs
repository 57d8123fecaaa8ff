/*
 * Makes the wolf's clips when the class is first used, and hands them to the components that play
 * them. The fields call Sounds.Takes with a number of takes, a length, a loudness and a recipe,
 * and the recipes below fill a tape from bursts, thuds and bubbles. A recipe draws its chances
 * from a generator made from its seed, so the same seed draws the same numbers. AddTo is the way
 * in: it wires the steps into the player's sounds and into Footing.
 */
using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>What is heard of the wolf: its paws, its voice, its teeth, and the water that it falls into.</summary>
internal static class WolfSounds
{
    /// <summary>In the order of the ground's layers.</summary>
    private static readonly IReadOnlyList<AudioClip>[] steps =
    [
        Sounds.Takes("paw on grass", 5, 0.16f, -34, static (tape, seed) => Step(tape, seed, 700)),
        Sounds.Takes("paw on leaves", 5, 0.22f, -35, StepOnLeaves),
        Sounds.Takes("paw on earth", 5, 0.14f, -33, static (tape, seed) => Step(tape, seed, 420)),
        Sounds.Takes("paw on moss", 4, 0.16f, -37, static (tape, seed) => Step(tape, seed, 300)),
    ];

    /// <summary>
    /// Stone and water stand apart from steps because Make chooses them by tag and not by the
    /// ground's layer.
    /// </summary>
    private static readonly IReadOnlyList<AudioClip> stoneSteps = Sounds.Takes("paw on stone", 5, 0.12f, -34, StepOnStone);
    /// <summary>
    /// Heard when the wolf walks or runs through water, and also when it drinks.
    /// </summary>
    private static readonly IReadOnlyList<AudioClip> wetSteps = Sounds.Takes("paw in water", 4, 0.35f, -31, Splash);
    private static readonly IReadOnlyList<AudioClip> strokes = Sounds.Takes("paws under water", 3, 0.6f, -32, Stroke);
    private static readonly IReadOnlyList<AudioClip> leaps = Sounds.Takes("leap", 3, 0.25f, -29, Leap);
    private static readonly IReadOnlyList<AudioClip> landings = Sounds.Takes("landing", 3, 0.3f, -22, static (tape, seed) => Step(tape, seed, 320));
    private static readonly IReadOnlyList<AudioClip> dives = Sounds.Takes("splash", 3, 1.1f, -18, Dive);

    /// <summary>
    /// Takes returns a list even for a single take, hence the index.
    /// </summary>
    private static readonly AudioClip pluck = Sounds.Takes("pluck", 1, 0.3f, -27, Pluck)[0];
    private static readonly AudioClip putDown = Sounds.Takes("put down", 1, 0.3f, -30, static (tape, seed) => Step(tape, seed, 420))[0];

    public static IReadOnlyList<AudioClip> Growls { get; } = Sounds.Takes("growl", 3, 0.55f, -21, Growl);

    /// <summary>A wet coat that flaps from side to side.</summary>
    public static IReadOnlyList<AudioClip> Shakes { get; } = Sounds.Takes("shake", 2, 1.1f, -23, Shake);

    /// <summary>Both forepaws in turn, to be repeated.</summary>
    public static IReadOnlyList<AudioClip> Digging { get; } = Sounds.Takes("digging", 3, 0.72f, -27, Dig);

    public static void AddTo(SceneObject wolf)
    {
        // Both lists start with grass, steps[0], the walk at volume 70. The same two go into Make,
        // for the tag Ground, and into Footing, beside one list for each layer in the order of
        // steps.
        var (walk, run) = (new ActorSound.SoundEffectsList(steps[0]) { volume = 70 }, new ActorSound.SoundEffectsList(steps[0]));
        wolf.Add(Make(walk, run));
        wolf.Add(new Footing { Steps = [walk, run], Sounds = Array.ConvertAll(steps, static clips => new ActorSound.SoundEffectsList(clips)) });
    }

    private static PlayerSound_Legacy Make(ActorSound.SoundEffectsList walk, ActorSound.SoundEffectsList run) => new()
    {
        hitAttackSounds = new(Sounds.Bites),
        missAttackSounds = new(Sounds.Misses),
        growlAttackSounds = new(Growls),
        growlAttackTriggers = [BeastController.Attacks[1], BeastController.DashAttack],
        stepsSoundSpeedThreshold = 0.6f,
        walkSoundDelay = 0.27f,
        runSoundDelay = 0.15f,
        swimSoundDelay = 0.55f,
        swimSounds = new(strokes),
        jumpSounds = new(leaps),
        fallGroundSounds = [.. new ActorSound.SoundEffectsList(landings).sounds],
        fallWaterSounds = [.. new ActorSound.SoundEffectsList(dives).sounds],
        eatingSounds = new(Sounds.Eating),
        foodPickSound = new(pluck),
        foodDropSound = new(putDown),
        drinkingSounds = new(wetSteps),
        moveSoundsByTags =
        [
            new() { tags = [Tags.Ground], walkSounds = walk, runSounds = run },
            new() { tags = [Tags.Stone], walkSounds = new(stoneSteps) { volume = 70 }, runSounds = new(stoneSteps) },
            new() { tags = ["Water"], walkSounds = new(wetSteps) { volume = 70 }, runSounds = new(wetSteps) },
        ],
    };

    /// <summary>
    /// The pitch sets how hard the ground sounds: grass at 700 gives the thud 168 and 77, moss at
    /// 300 only 72 and 33, before size varies them by up to 15 percent either way. Size is drawn
    /// before the generator goes on to the rush, so another draw in between would change the takes.
    /// </summary>
    private static void Step(Tape tape, int seed, float hertz)
    {
        var random = new Random(seed);
        float size = 0.85f + (0.3f * random.NextSingle());
        tape.Add(SeaNoise.Thud(hertz * 0.24f * size, hertz * 0.11f * size, 0.08f), 0, 0.8f);
        tape.Add(SeaNoise.Rush(0.09f, hertz * 2 * size, hertz * 4 * size, random, peak: 0.2f), 0.01f, 0.5f);
    }

    /// <summary>Dry leaves break one by one.</summary>
    private static void StepOnLeaves(Tape tape, int seed)
    {
        var random = new Random(seed);
        tape.Add(SeaNoise.Thud(140, 65, 0.07f), 0, 0.5f);
        tape.Add(SeaNoise.Rush(0.16f, 2600, 3900, random, peak: 0.25f, resonance: 0.6f), 0, 0.35f);
        tape.Add(SeaNoise.Crunch(0.14f, 2900, 6, random), 0.005f, 0.7f);
        // Comes last because it works on the samples already on the tape; a sound added after it
        // would stay bright.
        Filter.Muffle(tape.Samples, 7000);
    }

    /// <summary>Claws are heard before the pad is.</summary>
    private static void StepOnStone(Tape tape, int seed)
    {
        var random = new Random(seed);
        // Three clicks at 0, 6 and 12 milliseconds; the pad below lands together with the third.
        for (int i = 0; i < 3; i++) { tape.Add(SeaNoise.Thud(2600 + (900 * random.NextSingle()), 2100, 0.012f), 0.006f * i, 0.35f); }
        tape.Add(SeaNoise.Thud(190, 110, 0.06f), 0.012f, 0.7f);
    }

    /// <summary>A stalk snaps, and its leaves rustle.</summary>
    private static void Pluck(Tape tape, int seed)
    {
        var random = new Random(seed);
        tape.Add(SeaNoise.Thud(900, 320, 0.03f), 0, 0.7f);
        tape.Add(SeaNoise.Rush(0.2f, 2200, 5200, random, peak: 0.15f), 0.02f, 0.5f);
    }

    private static void Splash(Tape tape, int seed)
    {
        var random = new Random(seed);
        tape.Add(SeaNoise.Rush(0.25f, 900, 2600 + (900 * random.NextSingle()), random, peak: 0.15f), 0, 0.9f);
        // The bubbles start at 0.04, 0.10, 0.16 and 0.22 seconds, within the 0.35 of the take.
        for (int i = 0; i < 4; i++) { tape.Add(SeaNoise.Bubble(500 + (700 * random.NextSingle())), 0.04f + (0.06f * i), 0.3f); }
    }

    private static void Stroke(Tape tape, int seed)
    {
        var random = new Random(seed);
        tape.Add(SeaNoise.Rush(0.5f, 300, 900 + (300 * random.NextSingle()), random, peak: 0.5f), 0, 0.8f);
        // Half a second of rush has its middle here, at 0.25, so the bubble comes at the height of
        // the stroke.
        tape.Add(SeaNoise.Bubble(420 + (300 * random.NextSingle())), 0.25f, 0.2f);
    }

    private static void Growl(Tape tape, int seed)
    {
        var random = new Random(seed);
        float own = 0.9f + (0.2f * random.NextSingle());
        // The pitch swells and sinks again: with own at 1 it goes from 95 up to 140 in the middle
        // and back to 95.
        tape.Add(SeaNoise.Call(0.5f, part => own * (95 + (45 * MathF.Sin(MathF.PI * part))), 480, 1150, 0.95f, random), 0);
    }

    private static void Shake(Tape tape, int seed)
    {
        var random = new Random(seed);
        for (int i = 0; i < 10; i++)
        {
            // Ten flaps, from 0.08 to about 0.83 seconds, leave room for the last one in a take of
            // 1.1. The first and the last have half the strength, so that the shaking starts and
            // stops softly.
            float begin = 0.08f + (i * 0.083f), strength = i is 0 or 9 ? 0.5f : 1;
            tape.Add(SeaNoise.Thud(210 + (60 * random.NextSingle()), 90, 0.05f), begin, 0.5f * strength);
            tape.Add(SeaNoise.Rush(0.1f, 900, 3200 + (900 * random.NextSingle()), random, peak: 0.3f), begin, 0.7f * strength);
        }
        for (int i = 0; i < 6; i++) { tape.Add(SeaNoise.Bubble(700 + (900 * random.NextSingle())), 0.3f + (0.12f * i), 0.12f); }
    }

    private static void Dig(Tape tape, int seed)
    {
        var random = new Random(seed);
        for (int i = 0; i < 4; i++)
        {
            // Four strokes of 0.18 seconds fill the 0.72 of the take exactly, which keeps the beat
            // when it is repeated. The last sound ends at 0.70; a change of the number or the
            // spacing needs a new length above.
            float begin = i * 0.18f;
            tape.Add(SeaNoise.Rush(0.13f, 500, 1500 + (700 * random.NextSingle()), random, peak: 0.3f), begin, 0.6f);
            tape.Add(SeaNoise.Thud(130, 70, 0.07f), begin, 0.35f);
            tape.Add(SeaNoise.Rush(0.08f, 1400, 700, random, peak: 0.2f), begin + 0.08f, 0.25f);
        }
    }

    private static void Leap(Tape tape, int seed)
    {
        var random = new Random(seed);
        tape.Add(SeaNoise.Rush(0.2f, 500, 1500, random, peak: 0.3f), 0, 0.5f);
        tape.Add(SeaNoise.Thud(150, 70, 0.09f), 0, 0.5f);
    }

    private static void Dive(Tape tape, int seed)
    {
        var random = new Random(seed);
        tape.Add(SeaNoise.Thud(120, 45, 0.3f), 0, 0.8f);
        // The rush sinks from 2600 to 500, while that of a leap climbs from 500 to 1500.
        tape.Add(SeaNoise.Rush(0.8f, 2600, 500, random, peak: 0.08f), 0, 1.2f);
        // Bubbles go on from 0.15 to 0.87 seconds, after the thud has gone and while the rush dies
        // away.
        for (int i = 0; i < 10; i++) { tape.Add(SeaNoise.Bubble(300 + (900 * random.NextSingle())), 0.15f + (0.08f * i), 0.25f); }
    }
}
