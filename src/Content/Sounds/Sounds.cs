/*
 * Declares the game's short sounds as clips and ties each to a recipe, a length and a loudness.
 * Making a clip only registers it: Make, which Takes calls once for each variant, wraps the recipe
 * in a function that fills a new tape and passes it through Master.Effect, and the clip holds that
 * function until samples are needed. Prepare asks the registered clips for theirs ahead of time.
 * Static fields are set from top to bottom, so the list that Make adds to has to stand above the
 * clips.
 */
using System.Linq;
using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>All short sounds of the game. Their samples are made from recipes, in the background.</summary>
[OutlivesWorld]
public static class Sounds
{
    /// <summary>
    /// Must stay the first field: the clips below add themselves to it while they are being set,
    /// and further down it would still be null at that moment.
    /// </summary>
    private static readonly List<AudioClip> all = [];

    /// <summary>
    /// Hands out the list itself and not a copy, so clips made later through Takes show up in it
    /// too.
    /// </summary>
    public static IReadOnlyList<AudioClip> All => all;

    // Name, takes or not, seconds, loudness in LUFS. Music stands at -23.

    public static readonly IReadOnlyList<AudioClip> Bites = Takes("bite", 4, 0.45f, -21, SoundRecipes.Bite);
    public static readonly IReadOnlyList<AudioClip> Hits = Takes("hit", 3, 0.5f, -21, SoundRecipes.Hit);
    /// <summary>
    /// The three sizes differ in pitch and length: 260, 150 and 85 Hz over 0.6, 0.75 and 0.95 s.
    /// Their takes use the same seeds, so take 1 of each is shifted from its base pitch by the same
    /// ratio.
    /// </summary>
    public static readonly IReadOnlyList<AudioClip> SmallThreats = Takes("small threat", 2, 0.6f, -24, static (tape, take) => SoundRecipes.Threat(tape, take, 260));
    public static readonly IReadOnlyList<AudioClip> Threats = Takes("threat", 2, 0.75f, -22, static (tape, take) => SoundRecipes.Threat(tape, take, 150));
    public static readonly IReadOnlyList<AudioClip> LargeThreats = Takes("large threat", 2, 0.95f, -20, static (tape, take) => SoundRecipes.Threat(tape, take, 85));
    public static readonly IReadOnlyList<AudioClip> Misses = Takes("miss", 3, 0.55f, -25, SoundRecipes.Miss);
    public static readonly IReadOnlyList<AudioClip> Hurts = Takes("hurt", 3, 0.6f, -20, SoundRecipes.Hurt);
    public static readonly AudioClip CriticalHit = Make("critical hit", 1.1f, -18, SoundRecipes.CriticalHit);
    public static readonly AudioClip Stun = Make("stun", 1.5f, -21, SoundRecipes.Stun);
    public static readonly AudioClip FightBegins = Make("fight begins", 1.2f, -23, tape => SoundRecipes.Chime(tape, Instruments.Marimba, "D3 A3 D4", 0.07f));
    public static readonly AudioClip Death = Make("death", 3.2f, -20, SoundRecipes.Death);

    /// <summary>
    /// The 2.4 s belong to the recipe's four bites of 0.6 s; change them only together.
    /// </summary>
    public static readonly IReadOnlyList<AudioClip> Eating = Takes("eating", 2, 2.4f, -25, SoundRecipes.Eating);
    public static readonly AudioClip Fed = Make("fed", 0.6f, -23, tape => SoundRecipes.Glide(tape, "D4 A4 D5", 0.8f));
    public static readonly IReadOnlyList<AudioClip> ChildGrowls = Takes("child's growl", 2, 0.8f, -21, SoundRecipes.ChildGrowl);
    /// <summary>
    /// Three strokes in 6 s make one every 2 s; the fast clip below has eight in 4 s, one every
    /// half second.
    /// </summary>
    public static readonly AudioClip SwimSlow = Make("swim slowly", 6, -36, tape => SoundRecipes.Swim(tape, 3, 190));
    public static readonly AudioClip SwimFast = Make("swim fast", 4, -30, tape => SoundRecipes.Swim(tape, 8, 380));

    /// <summary>
    /// The sixth note starts at 5 * 0.09 = 0.45 s, which leaves nearly 2 s for the hall and for the
    /// chord, loudest at 1.2 s.
    /// </summary>
    public static readonly AudioClip LevelUp = Make("level up", 2.4f, -18, tape => SoundRecipes.Chime(tape, Instruments.Marimba, "D4 A4 D5 F#5 A5 D6", 0.09f, "D4 A4 F#5"));
    public static readonly AudioClip TalentChosen = Make("talent chosen", 2, -20, tape => SoundRecipes.Chime(tape, Instruments.Glass, "A4 D5 F#5 B5", 0.06f, "G4 D5"));
    public static readonly AudioClip Coin = Make("coin", 0.7f, -25, tape => SoundRecipes.Chime(tape, Instruments.Shell, "A5 D6", 0.06f));
    public static readonly AudioClip QuestReceived = Make("quest received", 1.8f, -21, tape => SoundRecipes.Chime(tape, Instruments.Piano, "D5 F#5 A5", 0.14f));
    public static readonly AudioClip QuestCompleted = Make("quest completed", 2.4f, -19, tape => SoundRecipes.Chime(tape, Instruments.Piano, "A4 D5 F#5 A5 D6", 0.11f, "D4 A4"));
    public static readonly AudioClip QuestCancelled = Make("quest cancelled", 1.4f, -23, tape => SoundRecipes.Chime(tape, Instruments.Marimba, "F#5 D5 B4", 0.15f));
    public static readonly AudioClip Achievement = Make("achievement", 2.2f, -20, tape => SoundRecipes.Chime(tape, Instruments.Glass, "D5 A5 F#5 D6 A6", 0.08f, "D4 F#4"));
    public static readonly AudioClip Notice = Make("notice", 1.1f, -23, tape => SoundRecipes.Chime(tape, Instruments.Marimba, "A5 D6", 0.12f));

    public static readonly AudioClip Click = Make("click", 0.09f, -31, SoundRecipes.Click);
    public static readonly AudioClip Open = Make("open", 0.4f, -28, tape => SoundRecipes.Glide(tape, "D5 A5", 0.7f));
    /// <summary>
    /// The notes of Open in reverse, with a negative rise, so that the rush sinks as well.
    /// </summary>
    public static readonly AudioClip Close = Make("close", 0.4f, -29, tape => SoundRecipes.Glide(tape, "A5 D5", -0.35f));

    /// <summary>Makes all of them now, so that none comes late when it is first wanted.</summary>
    public static void Prepare()
    {
        // Reading the list makes the static fields get their values first, so the clips declared
        // above are in it even if none was used before. Clips that Takes makes after this call are
        // not covered by it.
        foreach (var clip in all)
        {
            clip.Prepare();
        }
    }

    /// <summary>
    /// The number of a take, from 1 up to count, is both the end of its name and the seed of its
    /// recipe. Spreading into an array makes the clips at once and only once; a bare Select would
    /// make and register new ones each time it was read. A count of 0 gives an empty array.
    /// </summary>
    internal static AudioClip[] Takes(string name, int count, float seconds, float loudness, Action<Tape, int> recipe) =>
        [.. Enumerable.Range(1, count).Select(take => Make($"{name} {take}", seconds, loudness, tape => recipe(tape, take)))];

    private static AudioClip Make(string name, float seconds, float loudness, Action<Tape> recipe)
    {
        // The length stated here and the tape inside the function come from the same seconds, so
        // that the two agree; the 1 is the single channel that a tape holds.
        var clip = new AudioClip(name, Tape.Rate, 1, Tape.LengthOf(seconds), () =>
        {
            // Made inside the function, so each run of a recipe starts from silence and no two
            // clips share a tape.
            var tape = new Tape(seconds);
            recipe(tape);
            return Master.Effect(tape, loudness);
        });
        // List cannot take additions from two threads at once, and Takes can be called after the
        // fields are set, hence the lock. Without this entry neither All nor Prepare would know
        // the clip.
        lock (all) { all.Add(clip); }
        return clip;
    }
}
