namespace Shoalkin.Content;

/// <summary>Everybody who lives in the sea.</summary>
[OutlivesWorld]
public static class Cast
{
    public static readonly Species Garibaldi = new("Garibaldi", Gait.Fish)
    {
        Length = 1.6f,
        Body =
        [
            new(0, 1, -1, 0.5f),
            new(1, 5, -4.5f, 4),
            new(5, 10, -8, 7),
            new(13, 15.5f, -11.5f, 9.5f),
            new(25, 19, -14.5f, 11),
            new(40, 20, -16, 11),
            new(58, 17, -14, 8.5f),
            new(75, 11, -9, 5),
            new(90, 6.5f, -5.5f, 2.4f),
            new(100, 6.5f, -5.5f, 0.5f),
        ],
        Mouth = new(11, 0.4f, 0.42f),
        Eyes = new(14, 0.33f, 4.6f) { Iris = Color.Hex(0x5FE0D8), IrisEdge = Color.Hex(0x0F6E8C) },
        Back = Color.Hex(0xE84A1E),
        Side = Color.Hex(0xFF8A2B),
        Belly = Color.Hex(0xFFE3B0),
        Fins =
        [
            new(FinPlace.Back, 28, 84, 9, 13, 13, 14, 10, 4) { FirstLean = 30, LastLean = 65, Root = Color.Hex(0xF2601F), Edge = Color.Hex(0xFFC94A) },
            new(FinPlace.Tail, 98, 100, 26, 21, 17, 21, 26) { FirstLean = 38, LastLean = -38, Root = Color.Hex(0xF2601F), Edge = Color.Hex(0xFFC94A) },
            new(FinPlace.Belly, 62, 86, 10, 11, 8, 3) { FirstLean = 35, LastLean = 65, Root = Color.Hex(0xF2601F), Edge = Color.Hex(0xFFC94A) },
            new(FinPlace.Sides, 29, 31, 18, 17, 13, 8) { Around = (0.6f, 0.7f), FirstLean = 40, LastLean = 80, Root = Color.Hex(0xF2601F), Edge = Color.Hex(0xFFC94A) },
            new(FinPlace.Sides, 38, 42, 12, 10, 6) { Around = (0.88f, 0.92f), Droop = 70, FirstLean = 45, LastLean = 75, Root = Color.Hex(0xF2601F), Edge = Color.Hex(0xFFC94A) },
        ],
        Marks = [Marks.Bars(Color.Hex(0xFFF3DC), 5, 0.1f, 3, 27, 56)],
    };
}
