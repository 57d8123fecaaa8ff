using System.Linq;

namespace Shoalkin.Content.Synthesis;

/// <summary>
/// The parts that are played over a song's chords. Bars are counted from 1, times within the music in beats. The level of a
/// part is the loudness of its loudest moment in decibels, whatever the instrument: a leading voice stands at 0, what
/// carries it at -6 or so.
/// </summary>
public sealed class Band(Song song)
{
    private readonly record struct Note(float Beat, float Beats, int Pitch, float Strength);

    private sealed record Part(Instrument Player, float Level, float Side, float Distance, List<Note> Notes)
    {
        /// <summary>Two players, one on either hand.</summary>
        public bool IsDouble { get; init; }
    }

    private readonly List<Part> parts = [];

    /// <summary>Plays notes as written: "F#5/1.5" lasts one and a half beats, "-" is a rest, "|" ends a bar.</summary>
    /// <param name="distance">0..1: how much of it comes from the hall.</param>
    public Band Melody(Instrument player, int bar, string notes, float level, float side = 0, float distance = 0.35f)
    {
        var part = new List<Note>();
        float beat = (bar - 1) * song.BeatsInBar;
        foreach (string measure in notes.Split('|'))
        {
            float end = beat + song.BeatsInBar;
            foreach (string word in measure.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries))
            {
                string[] pieces = word.Split('/');
                float beats = pieces.Length > 1 ? float.Parse(pieces[1]) : 1;
                if (pieces[0] != "-") { part.Add(new Note(beat, beats, Pitch.Of(pieces[0]), beat % song.BeatsInBar == 0 ? 0.75f : 0.6f)); }
                beat += beats;
            }
            if (Math.Abs(beat - end) > 0.01f) { throw new FormatException($"{song.Name}: \"{measure}\" is {beat - end:+0.##;-0.##} beats off."); }
        }
        return Add(new Part(player, level, side, distance, part));
    }

    /// <summary>Holds every chord for its bar, on both sides of the listener.</summary>
    public Band Chords(Instrument player, int firstBar, int lastBar, float level, float distance = 0.5f)
    {
        var part = new List<Note>();
        EachBar(firstBar, lastBar, (beat, _, voicing) =>
        {
            foreach (int pitch in voicing)
            {
                part.Add(new Note(beat, song.BeatsInBar, pitch, 0.5f));
            }
        });
        return Add(new Part(player, level, 0.75f, distance, part) { IsDouble = true });
    }

    /// <summary>
    /// Breaks every chord into single notes. Each word is one step: a number counts up the chord's notes and on into the
    /// octaves above, "." is a rest. The pattern begins anew with every bar.
    /// </summary>
    public Band Figure(Instrument player, int firstBar, int lastBar, string pattern, float level, float side = 0, float distance = 0.35f, int octave = 0)
    {
        string[] steps = pattern.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float length = song.BeatsInBar / (float)steps.Length;
        var part = new List<Note>();
        EachBar(firstBar, lastBar, (beat, _, voicing) =>
        {
            for (int i = 0; i < steps.Length; i++)
            {
                if (steps[i] == ".") { continue; }
                int index = int.Parse(steps[i]);
                int pitch = voicing[index % voicing.Length] + 12 * (index / voicing.Length + octave);
                part.Add(new Note(beat + i * length, length, pitch, i == 0 ? 0.8f : i % 2 == 0 ? 0.55f : 0.45f));
            }
        });
        return Add(new Part(player, level, side, distance, part));
    }

    /// <summary>Plays each chord's lowest note. Each word of the pattern is one step: 1 is the note, 5 its fifth, 8 its octave, "." holds on.</summary>
    public Band Bass(Instrument player, int firstBar, int lastBar, string pattern, float level)
    {
        string[] steps = pattern.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float length = song.BeatsInBar / (float)steps.Length;
        var part = new List<Note>();
        EachBar(firstBar, lastBar, (beat, bass, voicing) =>
        {
            for (int i = 0; i < steps.Length; i++)
            {
                if (steps[i] == ".") { continue; }
                int held = steps.Skip(i + 1).TakeWhile(step => step == ".").Count() + 1;
                int above = steps[i] switch { "5" => FifthAbove(bass, voicing), "8" => 12, _ => 0 };
                part.Add(new Note(beat + i * length, held * length, bass + above, i == 0 ? 0.7f : 0.5f));
            }
        });
        return Add(new Part(player, level, 0, 0.08f, part));
    }

    /// <summary>Beats a drum: each character is one step, from "1" for a touch to "9" for a blow, "." for none.</summary>
    public Band Beat(Instrument player, int firstBar, int lastBar, string pattern, string pitch, float level, float side = 0, float distance = 0.25f)
    {
        string steps = pattern.Replace(" ", "");
        float length = song.BeatsInBar / (float)steps.Length;
        var part = new List<Note>();
        EachBar(firstBar, lastBar, (beat, _, _) =>
        {
            for (int i = 0; i < steps.Length; i++)
            {
                if (steps[i] != '.') { part.Add(new Note(beat + i * length, length, Pitch.Of(pitch), (steps[i] - '0') / 9f)); }
            }
        });
        return Add(new Part(player, level, side, distance, part));
    }

    public Stereo Perform()
    {
        var near = new Stereo(song.Frames);
        var hall = new Stereo(song.Frames);
        for (int i = 0; i < parts.Count; i++)
        {
            var part = parts[i];
            // Every player has a hand of their own, and the same one each time.
            var random = new Random(i * 7919 + song.Name.Length);
            var sound = new Stereo(song.Frames);
            Play(part, part.Side, random, sound);
            if (part.IsDouble) { Play(part, -part.Side, random, sound); }

            float factor = MathF.Pow(10, (part.Level - Loudness.Momentary(sound.Left, sound.Right)) / 20);
            near.Add(sound, factor * (1 - part.Distance * 0.6f));
            hall.Add(sound, factor * part.Distance);
        }
        near.Add(Reverb.Of(hall, song.Echo));
        return near;
    }

    private void Play(Part part, float side, Random random, Stereo sound)
    {
        foreach (var note in part.Notes)
        {
            // A line that climbs grows, and the band breathes in phrases of eight bars.
            float climb = (note.Pitch - 66) * 0.008f;
            float breath = 0.07f * MathF.Sin(MathF.Tau * note.Beat / (8 * song.BeatsInBar) - 0.8f);
            float strength = Math.Clamp(note.Strength + climb + breath + (random.NextSingle() - 0.5f) * 0.12f, 0.05f, 1);
            float[] samples = part.Player(Pitch.Hertz(note.Pitch), note.Beats * 60 / song.Tempo, strength, random);
            double start = note.Beat * 60 / song.Tempo + (random.NextDouble() - 0.4) * 0.012;
            sound.Add(samples, (long)(start * Tape.Rate), 0.3f + strength, side);
        }
    }

    private Band Add(Part part)
    {
        parts.Add(part);
        return this;
    }

    /// <summary>Or the chord's note that comes closest to it, when the bass is not its root.</summary>
    private static int FifthAbove(int bass, int[] voicing) =>
        voicing.Select(pitch => (pitch - bass + 120) % 12).OrderBy(step => Math.Abs(step - 7)).First();

    private void EachBar(int firstBar, int lastBar, Action<float, int, int[]> play)
    {
        int[] voicing = [];
        for (int bar = 1; bar <= lastBar; bar++)
        {
            voicing = Pitch.Voicing(song.Bars[bar - 1], voicing);
            if (bar >= firstBar) { play((bar - 1) * song.BeatsInBar, Pitch.Bass(song.Bars[bar - 1]), voicing); }
        }
    }
}
