namespace Shoalkin.Content;

/// <summary>The parts of the reef, different enough to know where one is.</summary>
public enum Region
{
    Garden,
    Kelp,
    Sand,
    Canyon,
    Deep,
}

/// <summary>How much of each region a place has: where two meet, they mix. All together are 1.</summary>
internal readonly record struct Shares(float Garden, float Kelp, float Sand, float Canyon, float Deep)
{
    /// <summary>How well something does in a place, if these are its likings, 0..1.</summary>
    public float Of(Shares place) => (Garden * place.Garden) + (Kelp * place.Kelp) + (Sand * place.Sand) + (Canyon * place.Canyon) + (Deep * place.Deep);

    public static Shares Lerp(Shares a, Shares b, float t) => new(
        a.Garden + ((b.Garden - a.Garden) * t),
        a.Kelp + ((b.Kelp - a.Kelp) * t),
        a.Sand + ((b.Sand - a.Sand) * t),
        a.Canyon + ((b.Canyon - a.Canyon) * t),
        a.Deep + ((b.Deep - a.Deep) * t));

    public float this[Region region] => region switch
    {
        Region.Garden => Garden,
        Region.Kelp => Kelp,
        Region.Sand => Sand,
        Region.Canyon => Canyon,
        _ => Deep,
    };
}

/// <summary>
/// The plan of the main scene, in metres from its middle: east is x, north is z. The coral garden lies in the middle,
/// kelp in the west, sand in the south, the canyon in the east, and in the north the reef falls away.
/// </summary>
internal static class ReefMap
{
    public const float Side = 500;

    /// <summary>Everything that lives stays within this distance from the middle, east and north.</summary>
    public const float Reach = 215;

    /// <summary>The map goes further, so that whoever swims along the border stands on it whole.</summary>
    public const float MapReach = Reach + 17;

    public const float SurfaceHeight = 72;

    public static readonly Vector2 GreatArch = new(84, 2);
    public static readonly Vector2 Pinnacle = new(-98, -112);
    public static readonly Vector2 FallenColumns = new(-18, 104);
    public static readonly Vector2 SunkenGate = new(-15.5f, -155);
    public static readonly Vector2 CanyonMouth = new(108, 8);
    public static readonly Vector2 AnemoneMeadow = new(62, -104);
    public static readonly Vector2 KelpHall = new(-162, -14);
    public static readonly Vector2 CanyonSquare = new(171.5f, 6);
    public static readonly Vector2 DeepLanterns = new(38, 186);
    public static readonly Vector2 SeagrassRing = new(-20, -138);
    public static readonly Vector2 CanyonBend = new(178, -88);
    public static readonly Vector2 Chimneys = new(-116, 158);

    /// <summary>Where the canyon opens to the deep.</summary>
    public static readonly Vector2 CanyonWayDown = new(142, 118);

    /// <summary>Worth a journey. Whoever comes finds a few coins there.</summary>
    public static readonly Vector2[] Sights = [GreatArch, Pinnacle, FallenColumns, AnemoneMeadow, KelpHall, CanyonSquare, DeepLanterns, SeagrassRing, CanyonBend, Chimneys];

    /// <summary>The canyon's ways, each from bend to bend.</summary>
    public static readonly Vector2[][] CanyonWays =
    [
        [new(70, 2), CanyonMouth, new(134, -10), new(166, 2), new(204, -12)],
        [new(134, -10), new(126, -46), new(146, -76), new(118, -118)],
        [new(166, 2), new(176, 38), new(152, 70), CanyonWayDown],
        [new(204, -12), new(206, -56), new(178, -88), new(146, -76)],
        [new(166, 2), new(184, -32)],
    ];

    /// <summary>Metres between the places for which the regions are worked out; between them they are mixed.</summary>
    private const float SharesStep = 4;

    private const int SharesSide = (int)(Side / SharesStep) + 2;

    private static readonly Vector2 gardenHeart = new(0, 6);
    private static readonly Vector2 kelpHeart = new(-164, -22);
    private static readonly Vector2 sandHeart = new(-4, -168);
    private static readonly Vector2 canyonHeart = new(164, -20);

    private static readonly Shares[] allShares = FindShares();

    /// <summary>Where the reef begins to fall away, for each x.</summary>
    public static float RimAt(float x) => 102 + (10 * MathF.Sin((x * 0.023f) + 1)) + (22 * (Noise.At(new Vector3(x * 0.02f, 0, 7)) - 0.5f));

    public static Shares SharesAt(Vector2 place)
    {
        var at = Vector2.Clamp((place + new Vector2(Side / 2)) / SharesStep, Vector2.Zero, new Vector2(SharesSide - 1.01f));
        var (column, row) = ((int)at.X, (int)at.Y);
        int corner = (row * SharesSide) + column;
        var near = Shares.Lerp(allShares[corner], allShares[corner + 1], at.X - column);
        return Shares.Lerp(near, Shares.Lerp(allShares[corner + SharesSide], allShares[corner + SharesSide + 1], at.X - column), at.Y - row);
    }

    private static Shares[] FindShares()
    {
        var shares = new Shares[SharesSide * SharesSide];
        for (int i = 0; i < shares.Length; i++)
        {
            shares[i] = FindShares((new Vector2(i % SharesSide, i / SharesSide) * SharesStep) - new Vector2(Side / 2));
        }
        return shares;
    }

    private static Shares FindShares(Vector2 place)
    {
        var bend = new Vector2(Noise.Rough(new Vector3(place * 0.018f, 3)), Noise.Rough(new Vector3(place * 0.018f, 9))) - new Vector2(0.5f);
        var bent = place + (bend * 50);
        float garden = Nearness(bent, gardenHeart), kelp = Nearness(bent, kelpHeart), sand = Nearness(bent, sandHeart), canyon = Nearness(bent, canyonHeart);
        float deep = Smooth.Step(-8, 14, place.Y - RimAt(place.X));
        float rest = (1 - deep) / (garden + kelp + sand + canyon);
        return new Shares(garden * rest, kelp * rest, sand * rest, canyon * rest, deep);

        static float Nearness(Vector2 place, Vector2 heart) => MathF.Exp(Vector2.Distance(place, heart) / -7);
    }

    public static Vector3 OnGround(HeightField ground, Vector2 place) => new(place.X, ground.HeightAt(place.X + (Side / 2), place.Y + (Side / 2)), place.Y);

    /// <summary>Whether a stone would be in the way of nothing that is on the plan.</summary>
    public static bool IsFree(Vector2 place, float radius)
    {
        foreach (var cave in Caves.Plans)
        {
            if (Vector2.Distance(place, cave.Place) < radius + (cave.Size * 2.6f)) { return false; }
        }
        return Vector2.Distance(place, GreatArch) > radius + 24
            && Vector2.Distance(place, Pinnacle) > radius + 26
            && Vector2.Distance(place, FallenColumns) > radius + 24
            && Vector2.Distance(place, AnemoneMeadow) > radius + 30
            && DistanceToCanyonWay(place) > radius + 1;
    }

    /// <summary>Measured so that equal distances lie between a square and a circle: the reef has no corners to get lost in.</summary>
    public static float DistanceFromMiddle(Vector3 place)
    {
        var (x, z) = (place.X * place.X, place.Z * place.Z);
        return MathF.Sqrt(MathF.Sqrt((x * x) + (z * z)));
    }

    /// <summary>Where sea grass stands, if the ground is sand, 0..1.</summary>
    public static float MeadowAt(Vector2 place) => Smooth.Step(0.55f, 0.63f, Noise.Rough(new Vector3(place.X / 30, 182.5f, place.Y / 30)));

    /// <summary>Distance to the nearest way through the canyon.</summary>
    public static float DistanceToCanyonWay(Vector2 place)
    {
        float nearest = float.MaxValue;
        foreach (var way in CanyonWays)
        {
            for (int i = 1; i < way.Length; i++)
            {
                var along = way[i] - way[i - 1];
                float share = Math.Clamp(Vector2.Dot(place - way[i - 1], along) / along.LengthSquared(), 0, 1);
                nearest = MathF.Min(nearest, Vector2.Distance(place, way[i - 1] + (along * share)));
            }
        }
        return nearest;
    }
}
