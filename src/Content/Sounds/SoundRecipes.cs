/*
 * Mixes rushes, thuds, crunches, bubbles, calls and played notes onto a tape that the caller hands
 * over, each at its own second and volume. Sounds runs a recipe on a new tape and passes the
 * result to Master.Effect. Order counts: first what is added, then Filter.Muffle, which works on
 * what already lies on the tape, and AddHall last, because it also fades the end. Chance comes
 * from generators with set seeds, so a recipe can be repeated, but a draw put in or taken out
 * shifts those after it.
 */
using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>The recipes of all short sounds. Each fills a silent tape; a seed tells apart the takes of one sound.</summary>
public static class SoundRecipes
{
    /// <summary>
    /// The thud and the crunch both start at 0.1 s, while the rush of 0.14 s still sounds, so the
    /// snap falls inside the rush and the bubbles trail after it.
    /// </summary>
    public static void Bite(Tape tape, int seed)
    {
        var random = new Random(seed);
        // Lies between 0.85 and 1.15 and scales thud and crunch together, so that a take sounds
        // larger or smaller as a whole: the thud's 260 becomes 221 to 299.
        float size = 0.85f + 0.3f * random.NextSingle();
        tape.Add(SeaNoise.Rush(0.14f, 350, 1300, random, peak: 0.8f), 0, 0.5f);
        tape.Add(SeaNoise.Thud(260 * size, 105 * size, 0.13f), 0.1f, 0.7f);
        tape.Add(SeaNoise.Crunch(0.07f, 1400 * size, 4, random), 0.1f, 1.7f);
        AddBubbles(tape, 0.18f, 0.2f, 3, random, 0.16f);
        // Changes the samples in place, so it has to follow the last Add; whatever came later
        // would stay unmuffled.
        Filter.Muffle(tape.Samples, 4500);
    }

    /// <summary>A blow against a body.</summary>
    public static void Hit(Tape tape, int seed)
    {
        var random = new Random(seed);
        float size = 0.85f + 0.3f * random.NextSingle();
        tape.Add(SeaNoise.Thud(230 * size, 75 * size, 0.22f), 0, 0.8f);
        // Falls from 900 to 250 where the rush of a bite climbs, and starts together with the
        // thud.
        tape.Add(SeaNoise.Rush(0.12f, 900, 250, random, peak: 0.08f, resonance: 0.8f), 0, 1.6f);
        AddBubbles(tape, 0.1f, 0.3f, 4, random, 0.13f);
        Filter.Muffle(tape.Samples, 3000);
    }

    /// <summary>
    /// Takes no seed, as there is only one take: the fixed seed gives the same draws each time. The
    /// blow lands at 0.13 s, before the rush of 0.16 s has ended.
    /// </summary>
    public static void CriticalHit(Tape tape)
    {
        var random = new Random(5);
        tape.Add(SeaNoise.Rush(0.16f, 300, 1800, random, peak: 0.9f), 0, 0.7f);
        tape.Add(SeaNoise.Thud(280, 52, 0.5f), 0.13f, 1.1f);
        tape.Add(SeaNoise.Crunch(0.13f, 1300, 7, random), 0.13f, 2);
        tape.Add(Play(Instruments.Marimba, "A4", 0.9f), 0.13f, 0.25f);
        // Starts 0.02 s after the A4, so the two notes are slightly spread instead of struck as
        // one.
        tape.Add(Play(Instruments.Marimba, "D5", 0.9f), 0.15f, 0.2f);
        AddBubbles(tape, 0.25f, 0.5f, 8, random, 0.14f);
        Filter.Muffle(tape.Samples, 5000);
        // Comes after the filter, so the echo is made from the muffled sound. On a tape of 1.1 s
        // its fade begins at about 0.83 s, when the last bubble has already started.
        AddHall(tape, 1, 0.25f);
    }

    /// <summary>Jaws that close on water.</summary>
    public static void Miss(Tape tape, int seed)
    {
        var random = new Random(seed);
        // A faster snap is both shorter and higher: at 0.85 the rush lasts 0.42 s and starts at
        // 221 Hz, at 1.15 it lasts 0.31 s and starts at 299 Hz.
        float speed = 0.85f + 0.3f * random.NextSingle();
        tape.Add(SeaNoise.Rush(0.36f / speed, 260 * speed, 900 * speed, random, peak: 0.55f), 0);
        tape.Add(SeaNoise.Thud(300, 160, 0.05f), 0.2f, 0.12f);
        AddBubbles(tape, 0.26f, 0.2f, 3, random, 0.08f);
        Filter.Muffle(tape.Samples, 3500);
    }

    public static void Hurt(Tape tape, int seed)
    {
        var random = new Random(seed);
        float own = 0.9f + 0.2f * random.NextSingle();
        tape.Add(SeaNoise.Thud(150, 60, 0.2f), 0, 0.5f);
        // As part goes from 0 to 1 the pitch starts at 330, rises to about 346 after a quarter of
        // the way and sinks to 140 at the end, all times own: the sine lifts the middle while the
        // last term pulls down steadily.
        tape.Add(SeaNoise.Call(0.42f, part => own * (330 + 90 * MathF.Sin(MathF.PI * part) - 190 * part), 620, 1250, 0.25f, random), 0.03f, 0.9f);
        AddBubbles(tape, 0.2f, 0.3f, 5, random, 0.1f);
        Filter.Muffle(tape.Samples, 2800);
    }

    /// <summary>Chewing, for as long as the meal lasts: begins anew where it ends.</summary>
    public static void Eating(Tape tape, int seed)
    {
        var random = new Random(seed);
        // Four bites 0.6 s apart fill 2.4 s, the length that Sounds gives this tape. Change one
        // without the other and the loop gets a gap or its bites overlap at the seam.
        for (int i = 0; i < 4; i++)
        {
            float at = 0.6f * i + 0.05f * random.NextSingle();
            tape.Add(SeaNoise.Thud(200, 95, 0.1f), at, 0.5f, wraps: true);
            tape.Add(SeaNoise.Crunch(0.13f, 900 + 500 * random.NextSingle(), 5, random), at, 0.8f, wraps: true);
            tape.Add(SeaNoise.Rush(0.25f, 700, 300, random), at + 0.18f, 0.25f, wraps: true);
            // Bubbles are added without wrapping, so they must begin before the tape ends: the
            // last bite's begin before 1.85 + 0.2 + 0.25 = 2.3 s.
            AddBubbles(tape, at + 0.2f, 0.25f, 2, random, 0.08f);
        }
        Filter.Muffle(tape.Samples, 3500);
    }

    /// <summary>Stars before the eyes.</summary>
    public static void Stun(Tape tape)
    {
        var random = new Random(11);
        tape.Add(SeaNoise.Thud(210, 60, 0.3f), 0, 0.9f);
        for (int i = 0; i < 6; i++)
        {
            string note = i % 2 == 0 ? "F#5" : "D5";
            // The notes take turns, F#5 first, from 0.08 s to 0.83 s, and each has about 78 % of
            // the volume of the one before: 0.6 at first, 0.17 for the sixth.
            tape.Add(Play(Instruments.Shell, note, 0.4f), 0.08f + 0.15f * i, 0.6f * MathF.Exp(-0.25f * i));
        }
        AddBubbles(tape, 0.1f, 0.9f, 10, random, 0.1f);
        Filter.Muffle(tape.Samples, 4000);
        AddHall(tape, 1.2f, 0.5f);
    }

    /// <summary>A last breath that rises to the light.</summary>
    public static void Death(Tape tape)
    {
        var random = new Random(13);
        tape.Add(SeaNoise.Thud(120, 38, 0.9f), 0, 0.8f);
        // The pitch sinks from 230 to about 97, by equal ratios in equal times, and the sine makes
        // it waver by 2 % nearly five times on the way.
        tape.Add(SeaNoise.Call(1.9f, part => 230 * MathF.Pow(0.42f, part) * (1 + 0.02f * MathF.Sin(30 * part)), 420, 900, 0.15f, random), 0.1f, 0.9f);
        // These start between 0.5 s and 2.7 s. On a tape of 3.2 s the hall's fade begins at 2.4 s,
        // so the last of them die away with it.
        AddBubbles(tape, 0.5f, 2.2f, 34, random, 0.12f);
        Filter.Muffle(tape.Samples, 2400);
        AddHall(tape, 2.4f, 0.7f);
    }

    /// <summary>Somebody draws breath to strike: it swells until the jaws close.</summary>
    /// <param name="hertz">The larger the body, the lower.</param>
    public static void Threat(Tape tape, int seed, float hertz)
    {
        var random = new Random(seed);
        float own = hertz * (0.92f + 0.16f * random.NextSingle());
        // Taken from the tape, so the same recipe serves threats of different lengths; call and
        // rush share it and end together, a tenth before the tape does.
        float length = tape.Seconds * 0.9f;
        // The pitch climbs from 0.85 to 1.3 times own. Squaring part holds most of the climb back
        // for the end: halfway it has only reached 0.96.
        tape.Add(SeaNoise.Call(length, part => own * (0.85f + 0.45f * part * part), 420 + hertz, 900 + 2 * hertz, 0.85f, random), 0);
        tape.Add(SeaNoise.Rush(length, hertz * 1.5f, hertz * 5, random, peak: 0.85f), 0, 0.6f);
        // The limit rises with the voice, so low threats are also duller: 85 gives 2010, 260 gives
        // 3060.
        Filter.Muffle(tape.Samples, 1500 + 6 * hertz);
    }

    /// <summary>A child that wants to be fierce.</summary>
    public static void ChildGrowl(Tape tape, int seed)
    {
        var random = new Random(seed);
        float own = 0.9f + 0.2f * random.NextSingle();
        // Starts and ends at 270 times own and reaches 380 in between. Squaring part moves that
        // top from the middle to about 0.71 of the length.
        tape.Add(SeaNoise.Call(0.65f, part => own * (270 + 110 * MathF.Sin(MathF.PI * part * part)), 750, 1700, 0.75f, random), 0);
        AddBubbles(tape, 0.35f, 0.3f, 4, random, 0.05f);
        Filter.Muffle(tape.Samples, 3800);
    }

    /// <summary>Strokes of the fins: begins anew where it ends.</summary>
    public static void Swim(Tape tape, int strokes, float hertz)
    {
        // The number of strokes doubles as the seed, so changing it also changes the chance in
        // each stroke.
        var random = new Random(strokes);
        float beat = tape.Seconds / strokes;
        for (int i = 0; i < strokes; i++)
        {
            float own = hertz * (0.85f + 0.3f * random.NextSingle());
            // Each stroke lasts 1.6 beats and so overlaps the next. With 3 strokes in 6 s the last
            // starts at 4 s and lasts 3.2 s; wrapping carries its final 1.2 s over to the start,
            // which keeps the seam from being heard as a gap.
            float[] stroke = SeaNoise.Rush(beat * 1.6f, own, own * 1.7f, random, peak: 0.35f, resonance: 0.9f);
            tape.Add(stroke, i * beat, 0.8f + 0.2f * random.NextSingle(), wraps: true);
        }
        Filter.Muffle(tape.Samples, hertz * 4);
    }

    /// <summary>A button gives way.</summary>
    public static void Click(Tape tape)
    {
        tape.Add(SeaNoise.Bubble(620, 0.05f, 0.9f), 0);
        // Starts at 0 like the bubble, since the tape that Sounds gives a click is only 0.09 s
        // long.
        tape.Add(SeaNoise.Thud(240, 170, 0.03f), 0, 0.4f);
    }

    /// <summary>A window floats up or sinks away.</summary>
    public static void Glide(Tape tape, string notes, float rise)
    {
        // The sign of rise gives the direction: 0.8 goes from 500 up to 900, -0.35 from 500 down
        // to 325. It must stay above -1, or the end frequency would no longer be positive. The
        // bubbles below take a tenth of it.
        tape.Add(SeaNoise.Rush(0.3f, 500, 500 * (1 + rise), new Random(17)), 0, 0.35f);
        // Keeps empty entries, so the notes must be parted by exactly one space; a double space
        // would hand an empty name to Pitch.Of.
        string[] names = notes.Split(' ');
        for (int i = 0; i < names.Length; i++)
        {
            tape.Add(SeaNoise.Bubble(Pitch.Hertz(Pitch.Of(names[i])), 0.16f, rise * 0.1f), 0.07f * i, 0.6f);
        }
    }

    /// <summary>Notes that run up or down and ring on in the hall.</summary>
    /// <param name="step">Seconds from one to the next.</param>
    /// <param name="bloom">A soft chord that opens under them.</param>
    public static void Chime(Tape tape, Instrument player, string notes, float step, string bloom = "")
    {
        string[] names = notes.Split(' ');
        for (int i = 0; i < names.Length; i++)
        {
            // Later notes are louder, from 0.5 towards 0.8 without reaching it: the last of six
            // gets 0.5 + 0.3 * 5 / 6 = 0.75.
            tape.Add(Play(player, names[i], 0.6f), i * step, 0.5f + 0.3f * i / names.Length);
        }
        // Dropping empty entries is what lets the default bloom mean no chord: an empty text gives
        // no names and the loop does not run.
        foreach (string note in bloom.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            float hertz = Pitch.Hertz(Pitch.Of(note));
            tape.Add(Tape.Record(tape.Seconds, time =>
            {
                // Goes from 0 to 1 at the middle of the tape and back to 0. Used squared, it
                // leaves and reaches silence without a corner, and stands at a half after a
                // quarter of the time.
                float swell = MathF.Sin(MathF.PI * time / tape.Seconds);
                return MathF.Sin(MathF.Tau * hertz * time) * swell * swell;
            }), 0, 0.16f);
        }
        AddHall(tape, tape.Seconds * 0.8f, 0.3f);
    }

    /// <summary>
    /// Holds the note for 0.5 s. The generator is new for each note, so playing one takes no draws
    /// from the recipe's own.
    /// </summary>
    private static float[] Play(Instrument player, string note, float strength) =>
        player(Pitch.Hertz(Pitch.Of(note)), 0.5f, strength, new Random(1));

    /// <summary>
    /// Takes five draws for each bubble, so another count also changes what a recipe draws
    /// afterwards.
    /// </summary>
    private static void AddBubbles(Tape tape, float from, float seconds, int count, Random random, float volume)
    {
        for (int i = 0; i < count; i++)
        {
            // Two draws multiplied lean towards 0, so low bubbles are more common: the range is
            // 420 to 1220 Hz, the mean 620.
            float hertz = 420 + 800 * random.NextSingle() * random.NextSingle();
            // Cuts the span into count equal slots and puts one bubble somewhere in each, so they
            // are uneven but spread out. With 0.18, 0.2 and 3 the second falls between 0.247 s and
            // 0.313 s.
            float at = from + seconds * (i + random.NextSingle()) / count;
            tape.Add(SeaNoise.Bubble(hertz, 0.05f + 0.05f * random.NextSingle()), at, volume * (0.4f + 0.6f * random.NextSingle()));
        }
    }

    /// <summary>Lets the sound ring on and brings it to silence at its end.</summary>
    internal static void AddHall(Tape tape, float seconds, float share)
    {
        var dry = new Stereo(tape.Samples.Length);
        dry.Add(tape.Samples, 0, 1);
        // Worked out in full from a copy before the loop below overwrites the tape, so the echo
        // does not feed on its own result.
        var echo = Reverb.Of(dry, seconds, isRing: false);
        int fade = tape.Samples.Length / 4;
        for (int i = 0; i < tape.Samples.Length; i++)
        {
            // Stays 1 until the last quarter, then falls in a straight line: of 1000 samples,
            // number 750 still has 1, number 875 has 0.5 and the last 0.004. On fewer than four
            // samples fade is 0, the division gives infinity and nothing is faded.
            float end = MathF.Min(1, (tape.Samples.Length - i) / (float)fade);
            // Folds both sides of the echo back into the single channel. The fade covers the dry
            // sound as well, so the tape ends quietly even when a note is still ringing.
            tape.Samples[i] = (tape.Samples[i] + (echo.Left[i] + echo.Right[i]) * share) * end;
        }
    }
}
