/*
 * Mixes each short sound from layers of water noise, notes and bubbles, laid on a Tape at set
 * times and loudnesses. Where a seed starts a Random, its layers draw from it in turn: the same
 * seed gives the same take, and a draw added or moved changes what follows it. Chime and Glide
 * build the jingles and window sounds from note names, Play turns one note into a tape, AddBubbles
 * scatters bubbles and InHall adds echo and a fade. Eating and Swim are loops, so they wrap their
 * tails round and stay out of InHall, whose fade would leave a gap at the join.
 */
namespace Shoalkin.Content.Sounds;

/// <summary>The recipes of all short sounds. A seed tells apart the takes of one sound.</summary>
public static class Effects
{
    /// <summary>
    /// The rush of water leads, and thud and crunch land together at 0.1 s, so those two times must
    /// move as a pair. One size from 0.85 to 1.15 scales both: the thud starts between about 195
    /// and 265, and a low thud comes with a low crunch.
    /// </summary>
    public static Tape Bite(int seed)
    {
        var random = new Random(seed);
        float size = 0.85f + 0.3f * random.NextSingle();
        var tape = new Tape(0.45f);
        tape.Add(Water.Rush(0.14f, 350, 1300, random, peak: 0.8f), 0, 0.5f);
        tape.Add(Water.Thud(230 * size, 80 * size, 0.16f), 0.1f);
        tape.Add(Water.Crunch(0.07f, 1500 * size, 4, random), 0.1f, 1.1f);
        AddBubbles(tape, 0.18f, 0.2f, 3, random, 0.16f);
        return tape.Muffle(4500);
    }

    /// <summary>A blow against a body.</summary>
    public static Tape Hit(int seed)
    {
        var random = new Random(seed);
        float size = 0.85f + 0.3f * random.NextSingle();
        var tape = new Tape(0.5f);
        tape.Add(Water.Thud(170 * size, 55 * size, 0.28f), 0);
        tape.Add(Water.Rush(0.12f, 900, 250, random, peak: 0.08f, resonance: 0.8f), 0, 0.9f);
        AddBubbles(tape, 0.1f, 0.3f, 4, random, 0.13f);
        return tape.Muffle(3000);
    }

    /// <summary>
    /// Takes no seed: the fixed one makes each critical hit sound the same. Thud and crunch share
    /// the moment 0.13 s, and the two glass notes follow 0.01 and 0.02 s behind the blow.
    /// </summary>
    public static Tape CriticalHit()
    {
        var random = new Random(5);
        var tape = new Tape(1.1f);
        tape.Add(Water.Rush(0.16f, 300, 1800, random, peak: 0.9f), 0, 0.7f);
        tape.Add(Water.Thud(260, 42, 0.6f), 0.13f, 1.3f);
        tape.Add(Water.Crunch(0.13f, 1300, 7, random), 0.13f, 1.3f);
        tape.Add(Play(Instruments.Glass, "A4", 0.7f), 0.14f, 0.12f);
        tape.Add(Play(Instruments.Glass, "D5", 0.7f), 0.15f, 0.1f);
        AddBubbles(tape, 0.25f, 0.5f, 8, random, 0.14f);
        return tape.Muffle(5000);
    }

    /// <summary>Jaws that close on water.</summary>
    public static Tape Miss(int seed)
    {
        var random = new Random(seed);
        // One factor serves length and pitch, so a quick snap is also a high one: at 0.85 the rush
        // lasts 0.42 s, at 1.15 only 0.31 s.
        float speed = 0.85f + 0.3f * random.NextSingle();
        var tape = new Tape(0.55f);
        tape.Add(Water.Rush(0.36f / speed, 260 * speed, 900 * speed, random, peak: 0.55f), 0);
        tape.Add(Water.Thud(300, 160, 0.05f), 0.2f, 0.12f);
        AddBubbles(tape, 0.26f, 0.2f, 3, random, 0.08f);
        return tape.Muffle(3500);
    }

    /// <summary>
    /// A dull blow first, then the voice from 0.03 s on. The voice's formula gives 330 at part 0,
    /// 325 at 0.5 and 140 at 1, so it holds its height for the first half and then drops; own
    /// shifts the whole curve by up to a tenth.
    /// </summary>
    public static Tape Hurt(int seed)
    {
        var random = new Random(seed);
        float own = 0.9f + 0.2f * random.NextSingle();
        var tape = new Tape(0.6f);
        tape.Add(Water.Thud(150, 60, 0.2f), 0, 0.5f);
        tape.Add(Water.Call(0.42f, part => own * (330 + 90 * MathF.Sin(MathF.PI * part) - 190 * part), 620, 1250, 0.25f, random), 0.03f, 0.9f);
        AddBubbles(tape, 0.2f, 0.3f, 5, random, 0.1f);
        return tape.Muffle(2800);
    }

    /// <summary>Chewing, for as long as the meal lasts: begins anew where it ends.</summary>
    public static Tape Eating(int seed)
    {
        var random = new Random(seed);
        var tape = new Tape(2.4f);
        for (int i = 0; i < 4; i++)
        {
            // Four bites 0.6 s apart fill the 2.4 s exactly, so the step from the last bite to the
            // first of the next round is like the others. The random delay stays below 0.05 s.
            float at = 0.6f * i + 0.05f * random.NextSingle();
            tape.Add(Water.Thud(200, 95, 0.1f), at, 0.5f, wraps: true);
            tape.Add(Water.Crunch(0.13f, 900 + 500 * random.NextSingle(), 5, random), at, 0.8f, wraps: true);
            tape.Add(Water.Rush(0.25f, 700, 300, random), at + 0.18f, 0.25f, wraps: true);
            // Bubbles are added without wrapping. The last can start just before 1.85 + 0.2 + 0.25
            // = 2.3 s, still inside the tape; a later start would need another look at the join.
            AddBubbles(tape, at + 0.2f, 0.25f, 2, random, 0.08f);
        }
        return tape;
    }

    /// <summary>Stars before the eyes.</summary>
    public static Tape Stun()
    {
        var random = new Random(11);
        var tape = new Tape(1.5f);
        tape.Add(Water.Thud(210, 60, 0.3f), 0, 0.9f);
        for (int i = 0; i < 6; i++)
        {
            string note = i % 2 == 0 ? "F#5" : "E5";
            // Two notes take turns, 0.14 s apart, and each is about three quarters as loud as the
            // one before: 0.3 for the first, 0.07 for the sixth.
            tape.Add(Play(Instruments.Glass, note, 0.4f), 0.08f + 0.14f * i, 0.3f * MathF.Exp(-0.28f * i));
        }
        AddBubbles(tape, 0.1f, 0.9f, 10, random, 0.1f);
        return InHall(tape.Muffle(4000), 1.2f, 0.5f);
    }

    /// <summary>A last breath that rises to the light.</summary>
    public static Tape Death()
    {
        var random = new Random(13);
        var tape = new Tape(3.2f);
        tape.Add(Water.Thud(120, 38, 0.9f), 0, 0.8f);
        // The pitch falls by equal ratios, from 230 to 230 * 0.42 = 97, and trembles by 2 percent
        // on the way.
        tape.Add(Water.Call(1.9f, part => 230 * MathF.Pow(0.42f, part) * (1 + 0.02f * MathF.Sin(30 * part)), 420, 900, 0.15f, random), 0.1f, 0.9f);
        AddBubbles(tape, 0.5f, 2.2f, 34, random, 0.12f);
        return InHall(tape.Muffle(2400), 2.4f, 0.7f);
    }

    /// <summary>A child that wants to be fierce.</summary>
    public static Tape ChildGrowl(int seed)
    {
        var random = new Random(seed);
        float own = 0.9f + 0.2f * random.NextSingle();
        var tape = new Tape(0.8f);
        // Squaring part puts the top of the curve late: it climbs from 270 to 380 at part 0.71 and
        // is back at 270 at the end.
        tape.Add(Water.Call(0.65f, part => own * (270 + 110 * MathF.Sin(MathF.PI * part * part)), 750, 1700, 0.75f, random), 0);
        AddBubbles(tape, 0.35f, 0.3f, 4, random, 0.05f);
        return tape.Muffle(3800);
    }

    /// <summary>Strokes of the fins: begins anew where it ends.</summary>
    /// <param name="strokes">In the four seconds that it takes.</param>
    public static Tape Swim(int strokes, float hertz, int seed)
    {
        var random = new Random(seed);
        var tape = new Tape(4);
        // The strokes share the four seconds evenly, which keeps the beat across the join. Each
        // rush lasts 1.6 beats and so overlaps the next; with 4 strokes, one starts each second
        // and lasts 1.6 s.
        float beat = 4f / strokes;
        for (int i = 0; i < strokes; i++)
        {
            float own = hertz * (0.85f + 0.3f * random.NextSingle());
            tape.Add(Water.Rush(beat * 1.6f, own, own * 1.7f, random, peak: 0.35f, resonance: 0.9f), i * beat, 0.8f + 0.2f * random.NextSingle(), wraps: true);
        }
        return tape;
    }

    /// <summary>
    /// Six notes at 0.09 s and a ring of 1.6 s make a tape of 6 * 0.09 + 1.6 = 2.14 s.
    /// </summary>
    public static Tape LevelUp() => Chime(Instruments.Marimba, "D4 A4 D5 F#5 A5 D6", 0.09f, 1.6f, bloom: "D4 A4 F#5");

    public static Tape TalentChosen() => Chime(Instruments.Glass, "A4 D5 F#5 B5", 0.06f, 1.8f, bloom: "G4 D5");

    /// <summary>
    /// Only whether the seed is even counts, so there are two takes: 4 gives "A5 D6", 3 gives "B5
    /// E6".
    /// </summary>
    public static Tape Coin(int seed) => Chime(Instruments.Glass, seed % 2 == 0 ? "A5 D6" : "B5 E6", 0.05f, 0.5f);

    public static Tape QuestReceived() => Chime(Instruments.Piano, "D5 F#5 A5", 0.14f, 1.2f);

    public static Tape QuestCompleted() => Chime(Instruments.Piano, "A4 D5 F#5 A5 D6", 0.11f, 1.8f, bloom: "D4 A4");

    public static Tape QuestCancelled() => Chime(Instruments.Marimba, "F#5 D5 B4", 0.15f, 0.9f);

    public static Tape Notice() => Chime(Instruments.Marimba, "A5 D6", 0.12f, 0.8f);

    public static Tape Click()
    {
        var tape = new Tape(0.09f);
        tape.Add(Water.Bubble(620, 0.05f, 0.9f), 0);
        tape.Add(Water.Thud(240, 170, 0.03f), 0, 0.4f);
        return tape;
    }

    /// <summary>
    /// The sign of the first value sets the direction: here the rush climbs from 500 to 850, in
    /// Close it sinks to 325, and the notes are turned round to match.
    /// </summary>
    public static Tape Open() => Glide(0.7f, "D5 A5");

    public static Tape Close() => Glide(-0.35f, "A5 D5");

    /// <summary>A window that floats up or sinks away.</summary>
    private static Tape Glide(float rise, string notes)
    {
        var random = new Random(17);
        var tape = new Tape(0.4f);
        tape.Add(Water.Rush(0.3f, 500, 500 * (1 + rise), random), 0, 0.35f);
        string[] names = notes.Split(' ');
        for (int i = 0; i < names.Length; i++)
        {
            tape.Add(Water.Bubble(Pitch.Hertz(Pitch.Of(names[i])), 0.16f, rise * 0.1f), 0.07f * i, 0.6f);
        }
        return tape;
    }

    /// <summary>Notes that run up or down and ring on in the hall.</summary>
    /// <param name="bloom">A soft chord that opens under them.</param>
    private static Tape Chime(Instrument player, string notes, float step, float ring, string bloom = "")
    {
        string[] names = notes.Split(' ');
        var tape = new Tape(names.Length * step + ring);
        for (int i = 0; i < names.Length; i++)
        {
            // Later notes are louder: of six, the first has 0.5 and the last 0.5 + 0.3 * 5 / 6 =
            // 0.75.
            tape.Add(Play(player, names[i], 0.6f), i * step, 0.5f + 0.3f * i / names.Length);
        }
        foreach (string note in bloom.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            float hertz = Pitch.Hertz(Pitch.Of(note));
            float length = tape.Samples.Length / (float)Tape.Rate;
            // The squared sine is zero at both ends of the tape and full in the middle, so the
            // chord swells and fades without a click.
            tape.Add(new Tape(length, time => MathF.Sin(MathF.Tau * hertz * time) * MathF.Pow(MathF.Sin(MathF.PI * time / length), 2)), 0, 0.16f);
        }
        return InHall(tape, ring, 0.45f);
    }

    private static Tape Play(Instrument player, string note, float strength)
    {
        // A new Random with a fixed seed makes a note sound alike each time and leaves the
        // caller's own draws untouched.
        float[] samples = player(Pitch.Hertz(Pitch.Of(note)), 0.5f, strength, new Random(1));
        var tape = new Tape(samples.Length / (float)Tape.Rate);
        // Copies as much as the tape holds. AsSpan throws if the tape is longer than the samples,
        // so its length must come from them.
        samples.AsSpan(0, tape.Samples.Length).CopyTo(tape.Samples);
        return tape;
    }

    private static void AddBubbles(Tape tape, float from, float seconds, int count, Random random, float volume)
    {
        for (int i = 0; i < count; i++)
        {
            // The product of two draws leans towards 0, so low bubbles are more common; the range
            // is 420 to 1220.
            float hertz = 420 + 800 * random.NextSingle() * random.NextSingle();
            // Each bubble has a slot of its own and a random place in it, which avoids both clumps
            // and a regular beat: 4 bubbles in 0.3 s get slots of 0.075 s.
            float at = from + seconds * (i + random.NextSingle()) / count;
            tape.Add(Water.Bubble(hertz, 0.05f + 0.05f * random.NextSingle()), at, volume * (0.4f + 0.6f * random.NextSingle()));
        }
    }

    /// <summary>Lets the sound ring on and brings it to silence at its end.</summary>
    private static Tape InHall(Tape tape, float seconds, float share)
    {
        var dry = new Stereo(tape.Samples.Length);
        dry.Add(tape.Samples, 0, 1);
        // The echo is finished before the loop below overwrites the tape, so the fade does not get
        // into it.
        var echo = Reverb.Of(dry, seconds, isRing: false);
        int fade = tape.Samples.Length / 4;
        for (int i = 0; i < tape.Samples.Length; i++)
        {
            // Full loudness for three quarters, then a straight line down: of 1000 samples, number
            // 750 still has 1 and the last has 1/250.
            float end = MathF.Min(1, (tape.Samples.Length - i) / (float)fade);
            tape.Samples[i] = (tape.Samples[i] + (echo.Left[i] + echo.Right[i]) * share) * end;
        }
        return tape;
    }
}
