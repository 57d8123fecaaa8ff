/*
 * Writes the music down as text and hands it to Band. Each song property gives a name, a tempo,
 * the beats in a bar, chords with one to a bar, and a function that adds the parts. Parts that
 * follow the chords find them by bar number, so their last bar must not pass the last chord. A
 * melody's measures must fill the bar, as A4/1.5 D5/0.5 F#5/2 makes 4, or Band.Melody throws; a
 * "|" after the last measure opens an empty one and throws too. Moving a part in the chain changes
 * its random seed.
 */
using Shoalkin.Content.Synthesis;

namespace Shoalkin.Content;

/// <summary>The scores of all the game's music. They share the notes of D major, so that any may follow any.</summary>
public static class Songs
{
    /// <summary>
    /// Builds a new list on each read, and the songs named here are made anew with it, since their
    /// properties are expression bodies too; a caller that needs the same objects again must keep
    /// the result. A song added to this class stays out of the list until it is named here, while
    /// ForestSongs brings its own list, which follows the ones named here.
    /// </summary>
    public static IReadOnlyList<Song> All => [Dawn, Shelf, Drift, Kelp, Teeth, Undertow, Lullaby, .. ForestSongs.All];

    /// <summary>The menu: first light, nothing moves yet.</summary>
    public static Song Dawn => new("dawn", 66, 4, """
            Dadd9 | Bm7    | Gmaj7 | A7sus | Dadd9 | F#m7  | Gmaj7 | A7sus |
            Bm7   | F#m7   | Gmaj7 | D/F#  | Em7   | Bm7   | Gmaj7 | A7sus |
            Dadd9 | Bm7    | Gmaj7 | A7sus | Gmaj7 | Gm6   | Dadd9 | A7sus
            """, band => band
        .Chords(Instruments.Pad, 1, 24, -7)
        .Bass(Instruments.Bass, 1, 24, "1 . . . 5 . . .", -5)
        .Figure(Instruments.Harp, 1, 16, "0 2 3 4 5 4 3 2", -6, -0.35f)
        .Figure(Instruments.Harp, 17, 24, "0 2 4 5 6 5 4 2", -6, -0.35f)
        .Melody(Instruments.Piano, 1, """
            A4/1.5 D5/0.5 F#5/2 | E5 D5 A4/2          | B4/1.5 D5/0.5 F#5/2 | E5/3 -            |
            A4/1.5 D5/0.5 A5/2  | F#5 E5 C#5/2        | B4/1.5 D5/0.5 E5 F#5 | E5/3 -           |
            D5 F#5 B5/2         | A5/1.5 F#5/0.5 C#5/2 | B4 D5 G5/2         | F#5/3 E5          |
            G5/1.5 F#5/0.5 E5/2 | F#5/1.5 E5/0.5 D5/2 | B4 D5 E5 F#5        | E5/3 -            |
            A4/1.5 D5/0.5 F#5/2 | E5 D5 A4/2          | B4/1.5 D5/0.5 F#5/2 | A5/3 -            |
            B5/1.5 A5/0.5 F#5/2 | G5/1.5 E5/0.5 D5/2  | F#5 E5 D5/2         | -/4
            """, 0, 0.15f)
        .Melody(Instruments.Glass, 4, "-/2 E6 D6 | -/4 | -/4 | -/4 | -/2 A6 E6 | -/4 | -/4 | -/4 | -/2 D6 F#6 | -/4 | -/4 | -/4 | -/2 E6 A6", -12, 0.5f, 0.9f)
        .Melody(Instruments.Cello, 17, "F#3/4 | D3/4 | B2/4 | E3/2 C#3/2 | D3/4 | D3/2 E3/2 | F#3/4 | E3/4", -6, 0.3f, 0.5f), echo: 4);

    /// <summary>The first hours on the sunlit shelf: curious, at an easy swim.</summary>
    public static Song Shelf => new("shelf", 80, 4, """
            Gadd9 | Gadd9 | Em7   | Em7   | Cmaj7 | Cmaj7 | D7sus | D     |
            Gadd9 | D/F#  | Em7   | Bm7   | Cmaj7 | Gadd9 | Am7   | D7sus |
            Em7   | Bm7   | Cmaj7 | Gadd9 | Em7   | Bm7   | Am7   | D7sus |
            Gadd9 | D/F#  | Em7   | Bm7   | Cmaj7 | D7sus | Gadd9 | Gadd9
            """, band => band
        .Chords(Instruments.Pad, 1, 32, -7)
        .Bass(Instruments.Bass, 1, 8, "1 . . . . . . .", -5)
        .Bass(Instruments.Bass, 9, 32, "1 . . 1 . . 5 .", -5)
        .Figure(Instruments.Marimba, 1, 16, "0 . 3 2 . 4 . 3", -6, -0.3f)
        .Figure(Instruments.Marimba, 17, 24, "0 3 . 4 . 3 2 .", -6, -0.3f)
        .Figure(Instruments.Marimba, 25, 32, "0 . 3 2 . 4 5 3", -6, -0.3f)
        .Figure(Instruments.Harp, 9, 32, ". . 4 . . . 5 .", -9, 0.4f)
        .Beat(Instruments.Shaker, 9, 32, ". . 3 . . . 4 2", "C4", -18, 0.35f)
        .Melody(Instruments.Glass, 2, "-/2 D6 B5 | -/4 | -/2 G6 D6 | -/4 | -/2 B5 E6 | -/4 | -/2 A5 D6", -11, 0.4f, 0.8f)
        .Melody(Instruments.Flute, 9, """
            B4/1.5 D5/0.5 G5/2      | F#5/1.5 E5/0.5 D5/2 | E5/1.5 G5/0.5 B5/2  | A5/3 -          |
            G5/1.5 E5/0.5 B4/2      | D5/3 -              | C5 D5 E5 G5         | A5/3 -          |
            B5/2 G5 E5              | F#5/1.5 E5/0.5 D5/2 | E5 G5 E5 D5         | B4/3 -          |
            -/4                     | -/4                 | -/4                 | -/4             |
            B4/1.5 D5/0.5 G5/2      | F#5/1.5 E5/0.5 D5/2 | E5/1.5 G5/0.5 B5/2  | A5/3 -          |
            G5/1.5 E5/0.5 B4/2      | A4/1.5 B4/0.5 D5/2  | B4/4                | -/4
            """, 0, 0.1f, 0.45f)
        .Melody(Instruments.Piano, 21, "G5/1.5 F#5/0.5 E5/2 | D5 F#5 B5/2 | A5/1.5 G5/0.5 E5/2 | D5/3 -", -2, 0.2f));

    /// <summary>Open water: long breaths over the blue.</summary>
    public static Song Drift => new("drift", 58, 4, """
            Bm9   | Gmaj7 | Dadd9 | A6    | Bm9   | Gmaj7 | Em9   | F#m7  |
            Gmaj7 | A6    | Bm9   | D/F#  | Gmaj7 | Em9   | Gmaj7 | A7sus |
            Bm9   | Gmaj7 | Dadd9 | A6    | Gmaj7 | A6    | Bm9   | Bm9
            """, band => band
        .Chords(Instruments.Pad, 1, 24, -7, 0.65f)
        .Bass(Instruments.Bass, 1, 24, "1 . . .", -5)
        .Figure(Instruments.Piano, 1, 8, "0 . 2 . 4 . . .", -5, -0.3f, 0.5f)
        .Figure(Instruments.Piano, 9, 24, "0 . 2 . 4 . 3 .", -5, -0.3f, 0.5f)
        .Melody(Instruments.Cello, 3, """
            F#4/3 E4      | C#4/4          | D4/3 C#4     | B3/4         | -/4           | -/4          |
            D4/2 F#4/2    | E4/3 C#4       | F#4/4        | A4/3 F#4     | B4/3 A4       | G4/2 F#4/2   | D4/4 | E4/3 - |
            D4/2 C#4/2    | B3/4           | F#4/3 E4     | C#4/4        | D4/2 F#4/2    | E4/2 C#4/2   | B3/4 | -/4
            """, -1, 0.2f, 0.6f)
        .Melody(Instruments.Glass, 1, """
            -/2 F#6 C#6 | -/4 | -/4 | -/2 E6 B5 | -/4 | -/4 | -/2 B5 F#6 | -/4 | -/4 | -/2 C#6 E6 | -/4 | -/4 |
            -/2 D6 B5 | -/4 | -/4 | -/2 A5 E6 | -/4 | -/4 | -/2 F#6 E6 | -/4 | -/4 | -/2 C#6 E6 | -/4 | -/4
            """, -12, 0.55f, 0.9f), echo: 5);

    /// <summary>Among the swaying stems, three steps to a bar.</summary>
    public static Song Kelp => new("kelp", 92, 3, """
            Em9   | Em9   | Gmaj7 | Gmaj7 | Dadd9 | Dadd9 | A6    | A6    |
            Em9   | Em9   | Gmaj7 | Gmaj7 | Bm7   | Bm7   | A7sus | A     |
            Cmaj7 | Cmaj7 | Gadd9 | D/F#  | Em7   | Em7   | Bm7   | Bm7   |
            Cmaj7 | Cmaj7 | Gadd9 | D/F#  | Am7   | Am7   | Bm7   | Bm7   |
            Em9   | Em9   | Gmaj7 | Gmaj7 | Dadd9 | A6    | Em9   | Em9
            """, band => band
        .Chords(Instruments.Pad, 1, 40, -7)
        .Bass(Instruments.Bass, 1, 40, "1 . . . 5 .", -5)
        .Figure(Instruments.Harp, 1, 40, "0 2 4 5 4 2", -6, -0.3f)
        .Figure(Instruments.Marimba, 9, 40, ". . 5 . 4 .", -9, 0.45f)
        .Melody(Instruments.Glass, 2, "-/2 B5 | - F#6/2 | -/3 | -/2 E6 | - A5/2 | -/3 | - E6 C#6", -11, 0.4f, 0.8f)
        .Melody(Instruments.Flute, 9, """
            B4 E5 F#5    | G5/2 F#5     | D5/3         | -/3       | F#5 E5 D5  | B4/2 D5     | E5/3        | -/3 |
            G5/2 E5      | B4/3         | D5/2 G5      | F#5/3     | E5/2 B4    | G4/3        | F#4 A4 D5   | B4/3 |
            G5/2 E5      | B5/3         | A5/2 G5      | F#5/3     | E5 C5 E5   | A5/2 G5     | F#5/3       | -/3 |
            B4 E5 F#5    | G5/2 F#5     | D5/2 B4      | D5/3      | F#5 E5 D5  | C#5/2 B4    | E5/3        | -/3
            """, 0, 0.15f, 0.45f)
        .Melody(Instruments.Cello, 17, """
            E3/3 | G3/3 | B3/3 | A3/3 | G3/3 | B3/3 | F#3/3 | D3/3 | E3/3 | G3/3 | B3/3 | A3/3 | C4/3 | E3/3 | F#3/3 | D3/3
            """, -5, 0.35f, 0.5f));

    /// <summary>A fight on the reef.</summary>
    public static Song Teeth => new("teeth", 116, 4, """
            Bm    | Bm    | G     | A     | Bm    | Bm    | Em    | F#m   |
            Bm    | A     | G     | D/F#  | Em    | Bm    | G     | A     |
            G     | A     | Bm    | Bm    | G     | A     | F#m   | Bm    |
            Em    | G     | Bm    | A     | Em    | G     | A     | A
            """, band => band
        .Chords(Instruments.Pad, 1, 32, -7, 0.4f)
        .Figure(Instruments.Strokes, 1, 32, "0 0 2 0 0 2 1 2", -5, -0.35f, 0.25f, -1)
        .Figure(Instruments.Strokes, 9, 32, "3 . 3 4 . 3 . 4", -9, 0.4f, 0.3f)
        .Bass(Instruments.Bass, 1, 32, "1 . . 1 . . 1 .", -5)
        .Beat(Instruments.Drum, 1, 32, "9..5 ..7. 9..5 .46.", "B1", -3)
        .Beat(Instruments.Drum, 1, 32, ".... 5... .... 6.34", "F#2", -8, 0.3f)
        .Beat(Instruments.Shaker, 5, 32, "3 5 3 6 3 5 3 6", "C4", -18, -0.3f)
        .Melody(Instruments.Cello, 9, """
            B3/2 F#4/2   | E4/3 C#4      | D4/2 B3/2    | A3/3 -        | G3/2 B3/2    | D4/3 F#4     | E4/2 D4/2    | C#4/4        |
            B4/3 A4      | E4/3 C#4      | D4/2 F#4/2   | B4/4          | B4/3 A4      | E4/2 A4/2    | F#4/2 C#4/2  | D4/4         |
            G4/3 F#4     | D4/2 G4/2     | F#4/4        | E4/2 C#4/2    | G4/3 F#4     | D4/2 B3/2    | C#4/4        | E4/4
            """, -1, 0.1f, 0.35f), echo: 2.2f);

    /// <summary>A fight where the ground has fallen away.</summary>
    public static Song Undertow => new("undertow", 100, 4, """
            Em    | Em    | C     | D     | Em    | Em    | C     | Bm    |
            Am7   | Em    | C     | D     | Am7   | Em    | Bm    | Bm    |
            C     | D     | Em    | G     | C     | D     | Bm    | Em
            """, band => band
        .Chords(Instruments.Pad, 1, 24, -7, 0.45f)
        .Figure(Instruments.Marimba, 1, 24, "0 2 3 2 4 2 3 2 0 2 3 2 5 4 3 2", -6, -0.4f, 0.25f)
        .Figure(Instruments.Strokes, 5, 24, "0 . 0 0 . 0 0 .", -5, 0.35f, 0.25f, -1)
        .Bass(Instruments.Bass, 1, 24, "1 . . . . . 1 8", -5)
        .Beat(Instruments.Drum, 1, 24, "9... ..6. ..8. ....", "E2", -3)
        .Beat(Instruments.Drum, 5, 24, ".... 6... .... 6..4", "B2", -8, -0.25f)
        .Beat(Instruments.Shaker, 9, 24, "5 2 4 2 5 2 4 3", "C4", -18, 0.3f)
        .Melody(Instruments.Cello, 5, """
            E3/2 B3/2    | G3/4          | E3/2 G3/2    | F#3/4         |
            A3/2 C4/2    | B3/3 G3       | E4/3 D4      | F#4/4         | A4/2 G4/2    | E4/3 B3      | D4/2 F#4/2   | B3/4         |
            G4/3 E4      | F#4/3 D4      | B4/4         | A4/2 G4/2     | G4/3 E4      | F#4/2 A4/2   | F#4/2 D4/2   | E4/4
            """, -1, 0.15f, 0.4f), echo: 2.6f);

    /// <summary>A child is on its way.</summary>
    public static Song Lullaby => new("lullaby", 84, 3, "Dadd9 | Gmaj7 | Dadd9 | A7sus | Bm7 | Gmaj7 | A7sus | Dadd9", band => band
        .Chords(Instruments.Pad, 1, 8, -7)
        .Bass(Instruments.Bass, 1, 8, "1 . .", -5)
        .Figure(Instruments.Harp, 1, 8, "0 2 4", -6, -0.3f)
        .Melody(Instruments.Glass, 1, "F#5/2 A5 | B5/2 A5 | F#5/2 E5 | E5/3 | D5/2 F#5 | B5/2 A5 | E5/2 C#5 | D5/3", -3, 0.1f, 0.5f)
        .Melody(Instruments.Marimba, 1, "F#5/2 A5 | B5/2 A5 | F#5/2 E5 | E5/3 | D5/2 F#5 | B5/2 A5 | E5/2 C#5 | D5/3", -4, 0.1f, 0.5f), echo: 3.5f);
}
