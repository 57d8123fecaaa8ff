using System.Linq;

namespace Shoalkin.Content.Synthesis;

/// <summary>Reads notes and chords as a musician writes them. Pitches are counted in half tones; 69 is the A of 440 Hz.</summary>
public static class Pitch
{
    private static readonly Dictionary<char, int> naturals = new() { ['C'] = 0, ['D'] = 2, ['E'] = 4, ['F'] = 5, ['G'] = 7, ['A'] = 9, ['B'] = 11 };

    /// <summary>Half tones above the root. Where a seventh or ninth would rub against the root, the root is left to the bass.</summary>
    private static readonly Dictionary<string, int[]> chords = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["add9"] = [0, 2, 4, 7],
        ["madd9"] = [0, 2, 3, 7],
        ["maj7"] = [4, 7, 11],
        ["maj9"] = [2, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["m9"] = [2, 3, 7, 10],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["sus2"] = [0, 2, 7],
        ["7"] = [0, 4, 7, 10],
        ["7sus"] = [0, 5, 7, 10],
        ["5"] = [0, 7],
    };

    public static float Hertz(int pitch) => 440 * MathF.Pow(2, (pitch - 69) / 12f);

    /// <summary>Such as "F#4" or "Bb3".</summary>
    public static int Of(string note) => Class(note, out string octave) + 12 * (int.Parse(octave) + 1);

    /// <summary>The lowest note of a chord such as "Gmaj7" or "D/F#", from A1 upwards.</summary>
    public static int Bass(string chord)
    {
        int pitch = Class(chord[(chord.IndexOf('/') + 1)..], out _);
        return 33 + (pitch - 9 + 12) % 12;
    }

    /// <summary>The chord's notes, laid so that each is close to one of the chord before.</summary>
    public static int[] Voicing(string chord, IReadOnlyList<int> previous)
    {
        int root = Class(chord.Split('/')[0], out string kind);
        int[] classes = [.. chords[kind].Select(step => (root + step) % 12)];
        float middle = previous.Count == 0 ? 59 : (float)previous.Average();
        // Holds the harmony in the range of a viola, however the chords wander.
        middle += (59 - middle) * 0.3f;

        int[] best = [];
        float leastWay = float.MaxValue;
        for (int lowest = 48; lowest < 66; lowest++)
        {
            if (!classes.Contains(lowest % 12)) { continue; }
            int[] candidate = [.. Enumerable.Range(lowest, 12).Where(pitch => classes.Contains(pitch % 12))];
            float way = Math.Abs((float)candidate.Average() - middle);
            foreach (int pitch in candidate)
            {
                way += previous.Count == 0 ? 0 : previous.Select(old => Math.Abs(old - pitch)).Min();
            }
            // Neighbours a half tone apart bite.
            way += 20 * candidate.Zip(candidate.Skip(1)).Count(pair => pair.Second - pair.First == 1);
            if (way < leastWay) { (leastWay, best) = (way, candidate); }
        }
        return best;
    }

    private static int Class(string text, out string rest)
    {
        int pitch = naturals[text[0]];
        rest = text[1..];
        if (rest.StartsWith('#')) { (pitch, rest) = (pitch + 1, rest[1..]); }
        else if (rest.StartsWith('b')) { (pitch, rest) = (pitch + 11, rest[1..]); }
        return pitch % 12;
    }
}
