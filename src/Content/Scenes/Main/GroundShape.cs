using System.Linq;

namespace Shoalkin.Content;

/// <summary>The lie of the land: how high the seabed is in every place of the reef.</summary>
internal static class GroundShape
{
    public const float CellSize = ReefMap.Side / 320;

    /// <summary>Height of the shelf that everything but the deep lies on.</summary>
    private const float Shelf = 44;

    /// <summary>How far the ground has fallen, by the distance from the rim: down ledges here, along a ramp there.</summary>
    private static readonly Curve ledges = new((0, 0), (9, -2), (15, -14), (34, -16), (41, -28), (66, -30), (73, -37), (120, -38));
    private static readonly Curve ramp = new((0, 0), (18, -6), (62, -28), (100, -38));

    public static HeightField Make()
    {
        int points = (int)(ReefMap.Side / CellSize) + 1;
        var field = new HeightField(points, points, CellSize);
        float[] floors = [.. Caves.Plans.Select(cave => HeightAt(cave.Place))];
        ParallelWork.For(0, points, row =>
        {
            for (int column = 0; column < points; column++)
            {
                var place = new Vector2(column * CellSize, row * CellSize) - new Vector2(ReefMap.Side / 2);
                field[column, row] = WithCaveFloors(place, HeightAt(place), floors);
            }
        });
        return field;
    }

    /// <summary>Caves and the ground before them are level: no wall of the canyon stands in their way.</summary>
    private static float WithCaveFloors(Vector2 place, float height, float[] floors)
    {
        for (int i = 0; i < floors.Length; i++)
        {
            var (_, middle, yaw, size, _) = Caves.Plans[i];
            var (sin, cos) = MathF.SinCos(yaw * Angles.ToRadians);
            var wayOut = new Vector2(sin, cos);
            // The way out is narrower than the chamber.
            float along = Math.Clamp(Vector2.Dot(place - middle, wayOut), 0, size * 2.4f);
            float distance = Vector2.Distance(place, middle + (wayOut * along)) + (along * 0.15f);
            if (distance < size * 1.9f) { return floors[i] + ((height - floors[i]) * Smooth.Step(size * 1.15f, size * 1.9f, distance)); }
        }
        return height;
    }

    private static float HeightAt(Vector2 place)
    {
        var shares = ReefMap.SharesAt(place);
        float hills = Hills(place, 0.011f, 9);
        float bumps = Hills(place, 0.05f, 3);
        float floor = Shelf
            + (shares.Garden * ((hills * 0.6f) + bumps))
            + (shares.Kelp * (hills + (bumps * 1.4f) - 2))
            + (shares.Sand * ((hills * 0.5f) + Dunes(place)))
            + (shares.Canyon * ((bumps * 0.5f) - 4));
        // Its walls end at the surface: on top there would be nothing but a way to lose the family.
        if (shares.Canyon > 0.4f)
        {
            float inwards = Strata.InwardsAt(place);
            // What fell off them lies in a slope at their feet.
            floor += Smooth.Step(-5, 2, inwards) * Smooth.Step(0.4f, 0.6f, shares.Canyon) * (1.2f + (bumps * 0.3f));
            floor += (ReefMap.SurfaceHeight - 0.5f - floor) * Smooth.Step(Strata.Depth, Strata.Depth + 4, inwards);
        }
        if (shares.Deep > 0) { floor += FallAt(place); }
        // Corals grow on what is left of older ones. In the canyon and at its mouth there is no room for that.
        floor += Smooth.Step(0, 0.8f, CoralBeds.At(place).Depth) * Smooth.Step(0.75f, 0.97f, shares.Garden + shares.Sand);
        return WithBorder(place, floor, shares.Deep);
    }

    private static float Hills(Vector2 place, float scale, float height) => (Noise.Rough(new Vector3(place * scale, scale * 100)) - 0.5f) * height * 2;

    private static float Dunes(Vector2 place)
    {
        float along = (place.X * 0.5f) + (place.Y * 0.87f);
        return 1 + MathF.Sin((along * 0.14f) + (Noise.At(new Vector3(place * 0.02f, 1)) * 6));
    }

    private static float FallAt(Vector2 place)
    {
        float beyond = place.Y - ReefMap.RimAt(place.X) + Hills(place, 0.05f, 5);
        if (beyond <= 0) { return 0; }
        float isRamp = Smooth.Step(0.44f, 0.56f, Noise.At(new Vector3((place.X * 0.016f) + 0.7f, 0, 2)));
        // Nobody who has left the canyon by its way into the deep is to look for another way back.
        isRamp = MathF.Max(isRamp, 1 - Smooth.Step(8, 18, MathF.Abs(place.X - ReefMap.CanyonWayDown.X)));
        return ledges.At(beyond) + ((ramp.At(beyond) - ledges.At(beyond)) * isRamp);
    }

    /// <summary>How high up the wall at the reef's border a place is: from 0 at its foot to 1 at its crest.</summary>
    public static float WallAt(Vector2 place) => Smooth.Step(ReefMap.Reach + 8, ReefMap.Reach + 13, BentDistance(place));

    private static float BentDistance(Vector2 place) =>
        ReefMap.DistanceFromMiddle(new Vector3(place.X, 0, place.Y)) + Hills(place, 0.035f, 6) + Hills(place, 0.12f, 1.5f);

    /// <summary>The reef ends in steep walls that reach almost to the surface; in the deep, in a ridge with open water behind.</summary>
    private static float WithBorder(Vector2 place, float floor, float deep)
    {
        if (ReefMap.DistanceFromMiddle(new Vector3(place.X, 0, place.Y)) < ReefMap.Reach - 10) { return floor; }

        float wall = WallAt(place);
        float distance = BentDistance(place);
        float crest = 64 - (deep * 36) + Hills(place, 0.06f, 4 + (deep * 3));
        // Where the ground is high already, a lower wall would look as if one could swim over it.
        crest = MathF.Max(crest, MathF.Min(floor + 15, ReefMap.SurfaceHeight - 0.5f));
        float behind = Smooth.Step(ReefMap.Reach + 20, ReefMap.Reach + 34, distance) * deep * 24;
        return MathF.Max(floor + ((MathF.Max(crest, floor) - floor) * wall) - behind, 0);
    }
}
