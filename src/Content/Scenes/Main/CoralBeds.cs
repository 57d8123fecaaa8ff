namespace Shoalkin.Content;

/// <summary>Corals crowd together in beds, each with a few kinds around one old giant, and leave the sand between them clear.</summary>
internal static class CoralBeds
{
    /// <param name="Number">0..1. Tells which kinds grow there.</param>
    internal readonly record struct Bed(Vector2 Middle, float Radius, float Number);

    /// <summary>Metres around the middle of a bed that belong to its giant.</summary>
    public const float Heart = 1.6f;

    /// <summary>Metres from one bed to the next.</summary>
    private const float Room = 14;

    private const int Side = (int)(ReefMap.Side / Room) + 1;

    /// <summary>Those before the sights, where chance would leave bare sand.</summary>
    private static readonly Bed[] chosen = [new(new Vector2(-15, 87), 5.5f, 0.3f), new(new Vector2(3, -143), 6, 0.7f)];

    private static readonly Bed[] beds = Lay();

    public static ReadOnlySpan<Bed> All => beds;

    /// <summary>The nearest bed, and how deep within it a place is, 0..1.</summary>
    public static (Bed Bed, float Depth) At(Vector2 place)
    {
        var (column, row) = SquareOf(place);
        // No bed is round.
        float bend = 0.75f + (0.5f * Noise.At(new Vector3(place * 0.3f, 12)));
        var (nearest, most) = (new Bed(place, 0, 0), float.MinValue);
        for (int i = 0; i < 9; i++)
        {
            int square = (Math.Clamp(row + (i / 3) - 1, 0, Side - 1) * Side) + Math.Clamp(column + (i % 3) - 1, 0, Side - 1);
            // Not every square has one.
            if (beds[square].Radius == 0) { continue; }
            float depth = 1 - (Vector2.Distance(place, beds[square].Middle) / (beds[square].Radius * bend));
            if (depth > most) { (nearest, most) = (beds[square], depth); }
        }
        return (nearest, MathF.Max(most, 0));
    }

    private static Bed[] Lay()
    {
        var random = new Random(21);
        var made = new Bed[Side * Side];
        for (int i = 0; i < made.Length; i++)
        {
            // Every other row stands between its neighbours.
            var corner = new Vector2((i % Side) + (i / Side % 2 * 0.4f), i / Side) * Room;
            var middle = corner + (new Vector2(0.1f + (0.4f * random.NextSingle()), 0.2f + (0.6f * random.NextSingle())) * Room) - new Vector2(ReefMap.Side / 2);
            float radius = 4 + (2.5f * random.NextSingle()), chance = random.NextSingle(), number = random.NextSingle();
            if (chance > new Shares(0.95f, 0.3f, 0.3f, 0.85f, 0.9f).Of(ReefMap.SharesAt(middle))) { continue; }
            (middle, radius) = BesideStone(middle, radius);
            if (IsFree(middle)) { made[i] = new Bed(middle, radius, number); }
        }
        foreach (var bed in chosen)
        {
            var (column, row) = SquareOf(bed.Middle);
            made[(row * Side) + column] = bed;
        }
        return made;
    }

    private static (int Column, int Row) SquareOf(Vector2 place) => ((int)((place.X + (ReefMap.Side / 2)) / Room), (int)((place.Y + (ReefMap.Side / 2)) / Room));

    /// <summary>Where there is a boulder, they gather around that.</summary>
    private static (Vector2 Middle, float Radius) BesideStone(Vector2 middle, float radius)
    {
        foreach (var stone in Boulders.Plans)
        {
            var away = middle - stone.Place;
            if (away.Length() < stone.Size + 5) { return (stone.Place + (Vector2.Normalize(away) * (stone.Size + 2)), radius + (stone.Size * 0.5f)); }
        }
        return (middle, radius);
    }

    private static bool IsFree(Vector2 middle) =>
        Vector2.Distance(middle, ReefMap.FallenColumns) > 15
        && Vector2.Distance(middle, ReefMap.SunkenGate) > 8
        && Vector2.Distance(middle, ReefMap.AnemoneMeadow) > 36
        && ReefMap.DistanceToCanyonWay(middle) > 2
        && ReefMap.DistanceFromMiddle(new Vector3(middle.X, 0, middle.Y)) < ReefMap.Reach;
}
