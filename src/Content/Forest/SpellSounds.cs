/*
 * Composes the clips of the spells when the class is first used; SpellLooks hands most of them to
 * its effects. Single clips go through Make, whose recipes get no seed and bring fixed ones where
 * they need noise. Sounds that are heard often have three takes, told apart by their seed.
 */
using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>What is heard of the wolf's spells: each comes with a chord of its own.</summary>
internal static class SpellSounds
{
    public static readonly AudioClip FireAppears = Make("fireballs come", 1.6f, -21, static tape =>
    {
        tape.Add(SeaNoise.Rush(1, 240, 1500, new Random(3), peak: 0.45f), 0, 0.9f);
        SoundRecipes.Chime(tape, Instruments.Marimba, "D4 F4 A4 D5", 0.08f, "D4");
    });

    public static readonly AudioClip ShieldAppears = Make("ice shield comes", 1.8f, -21, static tape =>
    {
        tape.Add(SeaNoise.Crunch(0.35f, 3200, 14, new Random(5)), 0, 0.35f);
        SoundRecipes.Chime(tape, Instruments.Glass, "E5 B5 E6 G6", 0.05f, "E5 B4");
    });

    public static readonly AudioClip SpiritsAppear = Make("spirits of nature come", 2, -21, static tape =>
        SoundRecipes.Chime(tape, Instruments.Flute, "G4 B4 D5 G5", 0.13f, "G4 D5"));

    public static readonly AudioClip WingsAppear = Make("wings of light come", 2, -20, static tape =>
    {
        tape.Add(SeaNoise.Rush(0.7f, 500, 3200, new Random(7), peak: 0.6f), 0, 0.45f);
        SoundRecipes.Chime(tape, Instruments.Harp, "C5 E5 G5 C6 E6", 0.06f, "C5 G5");
    });

    /// <summary>
    /// The notes go down, whereas the four chords of arrival go up.
    /// </summary>
    public static readonly AudioClip SpellEnds = Make("a spell ends", 1.2f, -25, static tape => SoundRecipes.Chime(tape, Instruments.Glass, "A5 E5 C5", 0.1f));

    public static readonly IReadOnlyList<AudioClip> Fires = Sounds.Takes("fireball hits", 3, 0.5f, -24, static (tape, seed) =>
    {
        var random = new Random(seed);
        tape.Add(SeaNoise.Thud(190, 60, 0.16f), 0, 0.8f);
        tape.Add(SeaNoise.Rush(0.4f, 1800, 380, random, peak: 0.08f), 0, 0.8f);
    });

    public static readonly IReadOnlyList<AudioClip> Ice = Sounds.Takes("ice shield is struck", 3, 0.5f, -24, static (tape, seed) =>
    {
        tape.Add(SeaNoise.Crunch(0.12f, 2900, 8, new Random(seed)), 0, 0.7f);
        // Seed 2 starts from a lower note, B5, and the others from G6; all go to E6.
        SoundRecipes.Chime(tape, Instruments.Glass, seed == 2 ? "B5 E6" : "G6 E6", 0.03f);
    });

    public static readonly IReadOnlyList<AudioClip> Thunder = Sounds.Takes("thunder", 3, 1.7f, -18, static (tape, seed) =>
    {
        var random = new Random(seed);
        tape.Add(SeaNoise.Crunch(0.18f, 2600, 9, random), 0, 0.9f);
        tape.Add(SeaNoise.Thud(160, 38, 0.5f), 0.02f, 1);
        for (int i = 0; i < 4; i++)
        {
            // Four rolls start about 0.26 seconds apart, with a little chance in it, each lower
            // and weaker: 0.8, 0.4, 0.27 and 0.2. The last ends by 1.43 seconds, inside the 1.7 of
            // the take.
            tape.Add(SeaNoise.Rush(0.5f, 420 - (60 * i), 90, random, peak: 0.2f), 0.1f + (0.26f * i) + (0.05f * random.NextSingle()), 0.8f / (i + 1));
        }
    });

    /// <summary>Swells and fades, to be repeated.</summary>
    public static readonly AudioClip Spirits = Make("spirits of nature", 4, -34, static tape =>
    {
        foreach (string note in (string[])["G4", "D5", "B5"])
        {
            float hertz = Pitch.Hertz(Pitch.Of(note));
            tape.Add(Tape.Record(tape.Seconds, time =>
            {
                // Zero at both ends of the tape and 1 in the middle, so the seam is silent when
                // the clip repeats. Below it is squared for a softer start, and a tremble of five
                // beats a second moves the tone between 0.6 and 1.
                float swell = MathF.Sin(MathF.PI * time / tape.Seconds);
                return MathF.Sin(MathF.Tau * hertz * time) * swell * swell * (0.8f + (0.2f * MathF.Sin(MathF.Tau * 5 * time)));
            }), 0, 0.2f);
        }
    });

    /// <summary>
    /// Asks for a single take and drops its seed, so a recipe here cannot vary.
    /// </summary>
    private static AudioClip Make(string name, float seconds, float loudness, Action<Tape> recipe) =>
        Sounds.Takes(name, 1, seconds, loudness, (tape, _) => recipe(tape))[0];
}
