/*
 * Holds three scores as text: a row of chords, one a bar, and a chain of calls that lays the parts
 * over it. Recordings takes the file name and the length of each clip from these songs, so a new
 * name, tempo or number of bars also needs a newly made recording. Chord rows end in "|" only
 * where another row follows, because a bar line at the very end would open one more, empty bar.
 * The measures of a melody must each fill the bar: in three beats, "D5/1.5 B4/0.5 D5" does so with
 * 1.5 + 0.5 + 1.
 */
using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>The forest's own music: wood and horns, and the old mode in which E minor has a bright sixth.</summary>
public static class ForestSongs
{
    /// <summary>
    /// Builds the songs anew at each read, as the properties it calls do, so keep a song if you
    /// need the same object twice. A place in this list does not bring a score into the game:
    /// Recordings must read a clip from it, and a playlist in Music must name that clip. Lengths
    /// follow from bars, beats and tempo: Glade has 48 * 3 * 60 / 104 = 83 s, Elders 24 * 4 * 60 /
    /// 60 = 96 s, Hunt 48 * 3 * 60 / 138 = 63 s. First bars and measures must fit these counts:
    /// Glade's reed enters at bar 9 with 16 measures, ends with bar 24, and the flute follows at
    /// 25.
    /// </summary>
    public static IReadOnlyList<Song> All => [Glade, Elders, Hunt];

    /// <summary>A summer morning between the trees, three steps to a bar.</summary>
    public static Song Glade => new("glade", 104, 3, """
            Gadd9 | Gadd9 | D/F# | D/F#  | Em7   | Em7   | Cmaj7 | D7sus |
            Gadd9 | D/F#  | Em7  | Bm7   | Cmaj7 | Gadd9 | Am7   | D7sus |
            Gadd9 | D/F#  | Em7  | Bm7   | Cmaj7 | D7sus | Gadd9 | Gadd9 |
            Em7   | A6    | Em7  | A6    | Gmaj7 | D/F#  | Em7   | Em7   |
            Em7   | A6    | Em7  | A6    | Cmaj7 | D7sus | Bm7   | D7sus |
            Gadd9 | D/F#  | Em7  | Bm7   | Cmaj7 | D7sus | Gadd9 | Gadd9
            """, band => band
        .Chords(Instruments.Pad, 1, 48, -9)
        .Bass(Instruments.Bass, 1, 8, "1 . . . . .", -6)
        .Bass(Instruments.Bass, 9, 48, "1 . . . 5 .", -6)
        .Figure(Instruments.Harp, 1, 24, "0 2 3 4 3 2", -5, -0.35f)
        .Figure(Instruments.Harp, 25, 40, "0 3 2 4 2 3", -5, -0.35f)
        .Figure(Instruments.Harp, 41, 48, "0 2 3 4 5 3", -5, -0.35f)
        .Melody(Instruments.Horn, 3, "- D4 A4 | A4/3 | -/3 | -/3 | - E4 G4 | A4/3", -9, 0.5f, 0.85f)
        .Melody(Instruments.Reed, 9, """
            D5/1.5 B4/0.5 D5 | A5/2 F#5 | G5/1.5 F#5/0.5 E5 | D5/3    | E5/1.5 G5/0.5 C5 | B4/2 D5          | C5 E5 G5 | A5/3 |
            D5/1.5 B4/0.5 D5 | A5/2 F#5 | G5/1.5 F#5/0.5 E5 | F#5/2 D5 | E5 G5 E5        | F#5/1.5 E5/0.5 A4 | G4/3    | -/3
            """, 0, 0.1f, 0.4f)
        .Melody(Instruments.Flute, 25, """
            E5/2 G5 | F#5/1.5 E5/0.5 C#5 | E5/2 B4 | C#5/3 | D5/1.5 E5/0.5 F#5 | A5/2 F#5 | G5 F#5 D5 | E5/3 |
            E5/2 G5 | F#5/1.5 E5/0.5 C#5 | B5/2 G5 | A5/3  | G5/1.5 E5/0.5 C5  | D5 F#5 A5 | B5/2 F#5 | A5/3
            """, 0, 0.2f, 0.5f)
        .Melody(Instruments.Cello, 17, "B3/3 | A3/3 | G3/3 | F#3/3 | E3/3 | A3/3 | B3/3 | G3/3", -6, 0.35f, 0.5f)
        .Melody(Instruments.Reed, 41, "D5/1.5 B4/0.5 D5 | A5/2 F#5 | G5/1.5 F#5/0.5 E5 | F#5/2 D5 | E5 G5 E5 | F#5/1.5 E5/0.5 A4 | G4/3 | -/3", 0, 0.1f, 0.4f)
        .Melody(Instruments.Horn, 33, """
            E4/3 | C#4/3 | B3/3 | C#4/3 | E4/3 | F#4/3 | D4/3 | F#4/3 |
            G4/3 | F#4/3 | E4/3 | D4/3  | C4/3 | A3/3  | B3/3 | -/3
            """, -7, -0.3f, 0.7f));

    /// <summary>Under trees that were old before the first wolf came.</summary>
    public static Song Elders => new("elders", 60, 4, """
            Em9 | A6  | Em9   | A6   | Gmaj7 | D/F#  | Em9   | Em9   |
            Bm7 | A6  | Gmaj7 | D/F# | Em9   | Gmaj7 | A7sus | A7sus |
            Em9 | A6  | Em9   | A6   | Gmaj7 | F#m7  | Em9   | Em9
            """, band => band
        .Chords(Instruments.Pad, 1, 24, -7, 0.65f)
        .Bass(Instruments.Bass, 1, 24, "1 . . .", -5)
        .Figure(Instruments.Harp, 1, 24, "0 . 2 . 4 . 3 .", -7, -0.35f, 0.5f)
        .Beat(Instruments.Drum, 9, 24, "5... .... ..3. ....", "E2", -12, 0, 0.7f)
        .Melody(Instruments.Reed, 3, """
            E5/3 D5     | C#5/3 B4    | B4/2 D5/2    | A4/4         | B4/3 -       | -/4         |
            -/4         | -/4         | -/4          | -/4          | -/4          | -/4         | -/4  | -/4 |
            E5/3 F#5    | G5/2 E5/2   | F#5/3 E5     | C#5/4        | B4/2 D5/2    | C#5/2 A4/2  | E4/4 | -/4
            """, -1, 0.15f, 0.6f)
        .Melody(Instruments.Cello, 9, "D4/3 C#4 | E4/4 | F#4/2 D4/2 | A3/4 | B3/2 E4/2 | D4/3 B3 | E4/4 | C#4/3 -", -1, 0.25f, 0.6f)
        .Melody(Instruments.Horn, 11, "G3/4 | A3/4 | G3/4 | B3/4 | D4/4 | E4/4 | -/4 | -/4 | E3/2 B3/2 | A3/4 | B3/4 | A3/4 | G3/4", -8, -0.45f, 0.85f)
        .Melody(Instruments.Flute, 1, "-/2 B5 F#5 | -/4 | -/4 | -/4 | -/4 | -/2 A5 D6 | -/4 | -/2 F#5 B5", -11, 0.55f, 0.95f), echo: 5);

    /// <summary>Teeth, and many feet.</summary>
    public static Song Hunt => new("hunt", 138, 3, """
            Em  | Em  | Em | Em | G | G | D  | D  | Em | Em | C | C | D | D | Bm | Bm |
            Em  | Em  | G  | G  | A | A | Em | Em | C  | C  | D | D | Em | Em | Bm | Bm |
            Am7 | Am7 | Em | Em | C | C | D  | D  | Em | Em | G | A | Em | Em | Em | Em
            """, band => band
        .Chords(Instruments.Pad, 1, 48, -9, 0.4f)
        .Figure(Instruments.Strokes, 1, 48, "0 2 0 1 0 2", -5, -0.35f, 0.25f, -1)
        .Figure(Instruments.Strokes, 9, 48, "3 . . 4 . 3", -9, 0.4f, 0.3f)
        .Bass(Instruments.Bass, 1, 48, "1 . . 1 . 5", -5)
        .Beat(Instruments.Drum, 1, 48, "9..5.6", "E2", -2)
        .Beat(Instruments.Drum, 5, 48, "...7..", "B2", -8, 0.3f)
        .Beat(Instruments.Shaker, 9, 48, "4 2 3 5 2 3", "C4", -18, -0.3f)
        .Melody(Instruments.Horn, 9, """
            E4/3 | B4/2 A4  | G4/3 | E4/3    | F#4/2 G4 | A4/3 | F#4/3 | D4/3 |
            E4/2 F#4 | G4/3 | B4/3 | D5/2 B4 | C#5/3    | A4/3 | B4/3  | -/3  |
            G4/2 E4 | C5/3  | A4/2 F#4 | D5/3 | B4/3 | E5/2 D5 | B4/3 | F#4/3
            """, -1, 0.1f, 0.45f)
        .Melody(Instruments.Cello, 33, """
            A3/3 | C4/2 B3 | B3/3 | G3/3  | E4/2 G4 | C4/3 | D4/2 F#4 | A4/3 |
            E4/3 | B3/3    | D4/3 | C#4/3 | E4/3    | -/3  | -/3      | -/3
            """, -1, -0.1f, 0.4f)
        .Melody(Instruments.Horn, 41, "E4/3 | G4/3 | B4/3 | C#5/3 | E5/3 | -/3 | E3/3 | B3/3", -3, 0.2f, 0.6f), echo: 2.2f);
}
