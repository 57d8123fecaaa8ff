using System.Linq;

namespace Shoalkin.Content.Sounds;

/// <summary>
/// A piece of music that begins anew where it ends: a row of chords, one a bar, and the parts that are played over them.
/// Bars are counted from 1, times within the music in beats. The level of a part is the loudness of its loudest moment in
/// decibels, whatever the instrument: a leading voice stands at 0, what carries it at -6 or so.
/// </summary>
public sealed class Song(string name, float tempo, int beatsInBar, string chords)
{
    private readonly record struct Note(float Beat, float Beats, int Pitch, float Strength);

    private sealed record Part(Instrument Player, float Level, float Side, float Distance, List<Note> Notes)
    {
        /// <summary>Two players, one on either hand.</summary>
        public bool IsDouble { get; init; }
    }

    private readonly string[] bars = chords.Split('|', StringSplitOptions.TrimEntries);
    private readonly List<Part> parts = [];

    public string Name => name;

    /// <summary>Beats a minute.</summary>
    public float Tempo => tempo;

    public int Frames => (int)MathF.Round(bars.Length * beatsInBar * 60 * Tape.Rate / tempo);

    /// <summary>Of the hall, in seconds.</summary>
    public float Echo { get; init; } = 3.2f;

    /// <summary>Plays notes as written: "F#5/1.5" lasts one and a half beats, "-" is a rest, "|" ends a bar.</summary>
    /// <param name="distance">0..1: how much of it comes from the hall.</param>
    public Song Melody(Instrument player, int bar, string notes, float level, float side = 0, float distance = 0.35f)
    {
        var part = new List<Note>();
        float beat = (bar - 1) * beatsInBar;
        foreach (string measure in notes.Split('|'))
        {
            float end = beat + beatsInBar;
            foreach (string word in measure.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries))
            {
                string[] pieces = word.Split('/');
                float beats = pieces.Length > 1 ? float.Parse(pieces[1]) : 1;
                if (pieces[0] != "-") { part.Add(new Note(beat, beats, Pitch.Of(pieces[0]), beat % beatsInBar == 0 ? 0.75f : 0.6f)); }
                beat += beats;
            }
            if (Math.Abs(beat - end) > 0.01f) { throw new FormatException($"{name}: \"{measure}\" is {beat - end:+0.##;-0.##} beats off."); }
        }
        return Add(new Part(player, level, side, distance, part));
    }

    /// <summary>Holds every chord for its bar, on both sides of the listener.</summary>
    public Song Chords(Instrument player, int firstBar, int lastBar, float level, float distance = 0.5f)
    {
        var part = new List<Note>();
        EachBar(firstBar, lastBar, (beat, _, voicing) =>
        {
            foreach (int pitch in voicing)
            {
                part.Add(new Note(beat, beatsInBar, pitch, 0.5f));
            }
        });
        return Add(new Part(player, level, 0.75f, distance, part) { IsDouble = true });
    }

    /// <summary>
    /// Breaks every chord into single notes. Each word is one step: a number counts up the chord's notes and on into the
    /// octaves above, "." is a rest. The pattern begins anew with every bar.
    /// </summary>
    public Song Figure(Instrument player, int firstBar, int lastBar, string pattern, float level, float side = 0, float distance = 0.35f, int octave = 0)
    {
        string[] steps = pattern.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float length = beatsInBar / (float)steps.Length;
        var part = new List<Note>();
        EachBar(firstBar, lastBar, (beat, _, voicing) =>
        {
            for (int i = 0; i < steps.Length; i++)
            {
                if (steps[i] == ".") { continue; }
                int index = int.Parse(steps[i]);
                int pitch = voicing[index % voicing.Length] + 12 * (index / voicing.Length + octave);
                part.Add(new Note(beat + i * length, length, pitch, i == 0 ? 0.8f : 0.45f + 0.1f * (i % 2 == 0 ? 1 : 0)));
            }
        });
        return Add(new Part(player, level, side, distance, part));
    }

    /// <summary>Plays each chord's lowest note. Each word of the pattern is one step: 1 is the note, 5 its fifth, 8 its octave, "." holds on.</summary>
    public Song Bass(Instrument player, int firstBar, int lastBar, string pattern, float level)
    {
        string[] steps = pattern.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float length = beatsInBar / (float)steps.Length;
        var part = new List<Note>();
        EachBar(firstBar, lastBar, (beat, bass, _) =>
        {
            for (int i = 0; i < steps.Length; i++)
            {
                if (steps[i] == ".") { continue; }
                int held = steps.Skip(i + 1).TakeWhile(step => step == ".").Count() + 1;
                int above = steps[i] switch { "5" => 7, "8" => 12, _ => 0 };
                part.Add(new Note(beat + i * length, held * length, bass + above, i == 0 ? 0.7f : 0.5f));
            }
        });
        return Add(new Part(player, level, 0, 0.08f, part));
    }

    /// <summary>Beats a drum: each character is one step, from "1" for a touch to "9" for a blow, "." for none.</summary>
    public Song Beat(Instrument player, int firstBar, int lastBar, string pattern, string pitch, float level, float side = 0, float distance = 0.25f)
    {
        string steps = pattern.Replace(" ", "");
        float length = beatsInBar / (float)steps.Length;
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

    /// <summary>Plays the whole song once, as it sounds when it has gone round before.</summary>
    public Stereo Perform()
    {
        var near = new Stereo(Frames);
        var hall = new Stereo(Frames);
        for (int i = 0; i < parts.Count; i++)
        {
            var part = parts[i];
            // Every player has a hand of their own, and the same one each time.
            var random = new Random(i * 7919 + name.Length);
            var sound = new Stereo(Frames);
            Play(part, part.Side, random, sound);
            if (part.IsDouble) { Play(part, -part.Side, random, sound); }

            float factor = MathF.Pow(10, (part.Level - Loudness.Momentary(sound.Left, sound.Right)) / 20);
            near.Add(sound, factor * (1 - part.Distance * 0.6f));
            hall.Add(sound, factor * part.Distance);
        }
        near.Add(Reverb.Of(hall, Echo));
        return near;
    }

    private void Play(Part part, float side, Random random, Stereo sound)
    {
        foreach (var note in part.Notes)
        {
            // A line that climbs grows.
            float climb = (note.Pitch - 66) * 0.008f;
            float strength = Math.Clamp(note.Strength + climb + (random.NextSingle() - 0.5f) * 0.12f, 0.05f, 1);
            float[] samples = part.Player(Pitch.Hertz(note.Pitch), note.Beats * 60 / tempo, strength, random);
            double start = note.Beat * 60 / tempo + (random.NextDouble() - 0.4) * 0.012;
            sound.Add(samples, (long)(start * Tape.Rate), 0.3f + strength, side);
        }
    }

    private Song Add(Part part)
    {
        parts.Add(part);
        return this;
    }

    private void EachBar(int firstBar, int lastBar, Action<float, int, int[]> play)
    {
        int[] voicing = [];
        for (int bar = 1; bar <= lastBar; bar++)
        {
            voicing = Pitch.Voicing(bars[bar - 1], voicing);
            if (bar >= firstBar) { play((bar - 1) * beatsInBar, Pitch.Bass(bars[bar - 1]), voicing); }
        }
    }
}
