namespace Shoalkin.Content;

/// <summary>How much of each kind of wood a place has: where two meet, they mix. All together are 1.</summary>
internal readonly record struct Woodland(float Meadow, float Oak, float Birch, float Pine, float Spruce, float Swamp)
{
    /// <summary>How well something does in a place, if these are its likings, 0..1.</summary>
    public float Of(Woodland place) =>
        (Meadow * place.Meadow) + (Oak * place.Oak) + (Birch * place.Birch) + (Pine * place.Pine) + (Spruce * place.Spruce) + (Swamp * place.Swamp);
}

/// <summary>
/// The plan of the forest, in metres from its middle: east is x, north is z. A sunny glade lies in the middle, old oaks in the
/// west, birches in the south, dark spruces in the north-west. In the north the land rises to pines and rocks; from there a
/// brook runs to the pond in the east and on into the swamp.
/// </summary>
internal static class ForestMap
{
    /// <summary>Metres along each side of the ground, of which walkers see the outer part only from afar.</summary>
    public const float Side = 320;

    /// <summary>Everybody stays within this distance from the middle, east and north.</summary>
    public const float Reach = 122;

    /// <summary>Water beyond it is seen by nobody.</summary>
    public const float WaterReach = Reach + 18;

    /// <summary>The map goes further, so that whoever runs along the border stands on it whole.</summary>
    public const float MapReach = Reach + 9;

    public static readonly Vector2 Glade = new(-8, -10);
    public static readonly Vector2 StoneRing = new(4, 48);
    public static readonly Vector2 Pond = new(54, 4);
    public static readonly Vector2 Swamp = new(76, -74);
    public static readonly Vector2 Lookout = new(-26, 92);
    public static readonly Vector2 Birches = new(10, -84);
    public static readonly Vector2 Falls = new(41, 90);
    public static readonly Vector2 Meadow = new(-74, -92);
    public static readonly Vector2 EastOaks = new(94, 14);
    public static readonly Vector2 DarkSpruces = new(-84, 84);

    /// <summary>Worth a way: whoever comes there finds coins.</summary>
    public static readonly Vector2[] Sights = [StoneRing, Birches, Falls, Meadow, Lookout, Swamp, EastOaks, DarkSpruces, Burrows.Plans[1].Place];

    /// <summary>Trodden by deer and wolves, each from bend to bend.</summary>
    public static readonly Vector2[][] Paths =
    [
        [new(-44, -58), new(-30, -42), new(-16, -26), new(2, -12), new(20, -4), new(33, 2)],
        [new(2, -12), new(-4, 10), new(2, 34), new(-8, 62), new(-24, 80)],
        [new(-4, 10), new(-24, 14), new(-46, 20), new(-70, 30), new(-84, 44)],
        [new(-16, -26), new(-2, -50), new(6, -78), new(-12, -100)],
        [new(6, -78), new(32, -72), new(54, -70)],
        [new(2, 34), new(22, 44), new(48, 50), new(68, 62), new(80, 74)],
        [new(-30, -42), new(-58, -38), new(-84, -20), new(-90, 8), new(-70, 30)],
        [new(-44, -58), new(-66, -84), new(-84, -92)],
        [new(33, 2), new(36, -22), new(52, -36), new(82, -36), new(98, -10), new(92, 22), new(84, 46), new(80, 74)],
    ];

    private static readonly (Vector2 Place, Woodland Kind)[] hearts =
    [
        (new(-6, -12), new(1, 0, 0, 0, 0, 0)),
        (new(-74, -92), new(1, 0, 0, 0, 0, 0)),
        (new(4, 46), new(0.75f, 0, 0, 0.25f, 0, 0)),
        (new(52, 6), new(0.8f, 0.1f, 0.1f, 0, 0, 0)),
        (new(-62, -14), new(0, 1, 0, 0, 0, 0)),
        (new(-48, -60), new(0, 1, 0, 0, 0, 0)),
        (new(94, 14), new(0, 1, 0, 0, 0, 0)),
        (new(10, -84), new(0, 0, 1, 0, 0, 0)),
        (new(34, -44), new(0, 0.3f, 0.7f, 0, 0, 0)),
        (new(24, 96), new(0, 0, 0, 1, 0, 0)),
        (new(-30, 90), new(0, 0, 0, 1, 0, 0)),
        (new(88, 84), new(0, 0, 0, 0.7f, 0.3f, 0)),
        (new(-84, 66), new(0, 0, 0, 0, 1, 0)),
        (new(-104, 20), new(0, 0.2f, 0, 0, 0.8f, 0)),
        (new(44, 48), new(0, 0.4f, 0.2f, 0.4f, 0, 0)),
        (Swamp, new(0, 0, 0, 0, 0, 1)),
    ];

    public static Woodland WoodlandAt(Vector2 place)
    {
        var bend = new Vector2(Noise.Rough(new Vector3(place * 0.03f, 3)), Noise.Rough(new Vector3(place * 0.03f, 9))) - new Vector2(0.5f);
        var bent = place + (bend * 34);
        Vector2 meadowOak = default, birchPine = default, spruceSwamp = default;
        float all = 0;
        foreach (var (heart, kind) in hearts)
        {
            float near = MathF.Exp(Vector2.Distance(bent, heart) / -5.5f) + 1e-12f;
            all += near;
            meadowOak += new Vector2(kind.Meadow, kind.Oak) * near;
            birchPine += new Vector2(kind.Birch, kind.Pine) * near;
            spruceSwamp += new Vector2(kind.Spruce, kind.Swamp) * near;
        }
        return new Woodland(meadowOak.X / all, meadowOak.Y / all, birchPine.X / all, birchPine.Y / all, spruceSwamp.X / all, spruceSwamp.Y / all);
    }

    public static float DistanceToPath(Vector2 place)
    {
        float nearest = float.MaxValue;
        foreach (var path in Paths)
        {
            for (int i = 1; i < path.Length; i++) { nearest = MathF.Min(nearest, DistanceToLine(place, path[i - 1], path[i], out _)); }
        }
        // Nobody walks in straight lines, and at the water all go their own ways.
        return MathF.Max(nearest + ((Noise.Rough(new Vector3(place * 0.09f, 21)) - 0.5f) * 5) + (4 * Smooth.Step(1.2f, 1.06f, LandShape.PondAt(place))), 0);
    }

    public static float DistanceToLine(Vector2 place, Vector2 from, Vector2 to, out float share)
    {
        var along = to - from;
        share = Math.Clamp(Vector2.Dot(place - from, along) / along.LengthSquared(), 0, 1);
        return Vector2.Distance(place, from + (along * share));
    }

    /// <summary>Measured so that equal distances lie between a square and a circle: there are no corners to get lost in.</summary>
    public static float DistanceFromMiddle(Vector2 place)
    {
        var squares = place * place;
        return MathF.Sqrt(squares.Length());
    }

    public static Vector3 OnGround(HeightField ground, Vector2 place) => new(place.X, HeightAt(ground, place), place.Y);

    public static float HeightAt(HeightField ground, Vector2 place) => ground.HeightAt(place.X + (Side / 2), place.Y + (Side / 2));

    public static Vector3 NormalAt(HeightField ground, Vector2 place) => ground.NormalAt(place.X + (Side / 2), place.Y + (Side / 2));
}
