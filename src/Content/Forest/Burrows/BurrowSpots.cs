using System.Linq;

namespace Shoalkin.Content;

/// <summary>Where things lie and grow in the burrows, on them and before them.</summary>
internal static class BurrowSpots
{
    /// <summary>Half the width of a nest, in sizes of the burrow.</summary>
    private const float NestSize = 0.36f;

    /// <summary>Where the wolves sleep. Whoever wakes in the middle of the burrow has lain there.</summary>
    public static IEnumerable<Matrix4x4> Nests(HeightField ground) => Burrows.Plans.Select(plan =>
        Matrix4x4.CreateScale(plan.Size * NestSize, 1, plan.Size * NestSize) * Matrix4x4.CreateRotationY(plan.Yaw) * Matrix4x4.CreateTranslation(ForestMap.OnGround(ground, NestOf(plan))));

    /// <summary>At the edge of each nest.</summary>
    public static IEnumerable<Matrix4x4> AroundNests(HeightField ground, int count)
    {
        var random = new Random(82);
        foreach (var plan in Burrows.Plans)
        {
            for (int i = 0; i < count; i++) { yield return Lying(ground, NestOf(plan) + (WayTo(random.NextSingle() * MathF.Tau) * (plan.Size * NestSize * 1.2f)), 1, random.NextSingle() * MathF.Tau); }
        }
    }

    /// <summary>All over the floor, but for the nest.</summary>
    public static IEnumerable<Matrix4x4> OnFloor(HeightField ground, int count, float least, float most)
    {
        var random = new Random(count);
        foreach (var plan in Burrows.Plans)
        {
            for (int i = 0; i < count; i++)
            {
                var place = plan.Place + (WayTo(i * 2.4f) * (plan.Size * float.Lerp(0.2f, 0.88f, (i + random.NextSingle()) / count)));
                if (IsInNest(plan, place)) { continue; }
                yield return Lying(ground, place, float.Lerp(least, most, random.NextSingle()), random.NextSingle() * MathF.Tau);
            }
        }
    }

    /// <summary>Around the spot where the sun lies, though not where all paws go.</summary>
    public static IEnumerable<Matrix4x4> InSun(HeightField ground, int count, float least, float most)
    {
        var random = new Random(count);
        foreach (var plan in Burrows.Plans)
        {
            for (int i = 0, left = count; left > 0 && i < count * 6; i++)
            {
                var place = Burrows.SunSpot(plan) + (WayTo(i * 2.4f) * (plan.Size * float.Lerp(0.12f, 0.42f, random.NextSingle())));
                float aside = ForestMap.DistanceToLine(place, plan.Place, Burrows.Before(plan, 2), out _), far = Vector2.Distance(place, plan.Place);
                if (aside < plan.Size * 0.34f || far > plan.Size * 0.86f || IsInNest(plan, place)) { continue; }
                left--;
                yield return Lying(ground, place, float.Lerp(least, most, random.NextSingle()), random.NextSingle() * MathF.Tau);
            }
        }
    }

    /// <summary>At the foot of the walls, which stand ahead.</summary>
    public static IEnumerable<Matrix4x4> AtWalls(HeightField ground, int count, float least, float most)
    {
        var random = new Random(84);
        foreach (var (plan, crag) in Burrows.Plans.Zip(Burrows.Crags(ground)))
        {
            for (int i = 0; i < count; i++)
            {
                float turn = (plan.Yaw + 34 + (292 * (i + random.NextSingle()) / count)) * Angles.ToRadians, size = float.Lerp(least, most, random.NextSingle());
                var way = WayTo(turn);
                if (crag.Meet(crag.Foot + new Vector3(0, 0.3f, 0), new Vector3(way.X, 0, way.Y)) is { } wall) { yield return Lying(ground, new Vector2(wall.X, wall.Z) - (way * (size * 0.4f)), size, turn); }
            }
        }
    }

    /// <summary>Stones that came out of the earth as it was dug, and lie along the walls.</summary>
    public static IEnumerable<Matrix4x4> WallStones(HeightField ground)
    {
        const int Count = 13;
        var random = new Random(81);
        foreach (var (plan, crag) in Burrows.Plans.Zip(Burrows.Crags(ground)))
        {
            for (int i = 0; i < Count; i++)
            {
                var (sin, cos) = MathF.SinCos((plan.Yaw + 45 + (270 * (i + random.NextSingle()) / Count)) * Angles.ToRadians);
                float size = plan.Size * (0.04f + (0.1f * random.NextSingle() * random.NextSingle()));
                if (crag.Meet(crag.Foot + new Vector3(0, 0.3f, 0), new Vector3(sin, 0, cos)) is not { } wall) { continue; }
                var place = ForestMap.OnGround(ground, new Vector2(wall.X - (sin * size), wall.Z - (cos * size)));
                yield return Matrix4x4.CreateScale(size * 1.3f, size, size) * Matrix4x4.CreateRotationY(random.NextSingle() * 6) * Matrix4x4.CreateTranslation(place + new Vector3(0, size * 0.2f, 0));
            }
        }
    }

    /// <summary>Along both sides of the way in, where all paws push it that lies in their way.</summary>
    public static IEnumerable<Matrix4x4> Sides(HeightField ground, int count, float least, float most)
    {
        var random = new Random(count);
        foreach (var plan in Burrows.Plans)
        {
            for (int i = 0; i < count; i++)
            {
                float aside = (i % 2 == 0 ? 1 : -1) * (0.46f - (0.3f * random.NextSingle() * random.NextSingle())), size = float.Lerp(least, most, random.NextSingle());
                var place = Burrows.Before(plan, float.Lerp(0.8f, 2.1f, (i + random.NextSingle()) / count)) + (Burrows.SideOf(plan) * (plan.Size * aside));
                yield return Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(ForestMap.OnGround(ground, place) + new Vector3(0, 0.01f, 0));
            }
        }
    }

    /// <summary>Where something can hold on that grows on the mounds.</summary>
    public static IEnumerable<Vector3> Ledges(HeightField ground, int count)
    {
        foreach (var (plan, crag) in Burrows.Plans.Zip(Burrows.Crags(ground)))
        {
            for (int i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var above = crag.Foot + (new Vector3(sin, 0, cos) * (plan.Size * 1.5f * MathF.Sqrt((i + 0.5f) / count))) + new Vector3(0, plan.Size * 2, 0);
                if (crag.Meet(above, -Vector3.UnitY) is { } place && crag.Meet(above + new Vector3(0.4f, 0, 0.4f), -Vector3.UnitY) is { } beside && MathF.Abs(place.Y - beside.Y) < 0.35f && place.Y > crag.Foot.Y + 1) { yield return place; }
            }
        }
    }

    /// <summary>Stones at the feet of the arch of each way in.</summary>
    public static IEnumerable<Matrix4x4> ArchStones(HeightField ground)
    {
        var random = new Random(79);
        foreach (var (plan, crag) in Burrows.Plans.Zip(Burrows.Crags(ground)))
        {
            for (int i = 0; i < 10; i++)
            {
                // On each side four in a row along the foot, the largest at the way in, and one on top.
                int number = i / 2;
                bool isOnTop = number == 4;
                float aside = isOnTop ? 0.7f : 0.6f + (0.17f * number), size = plan.Size * ((isOnTop ? 0.13f : 0.2f - (0.03f * number)) + (0.03f * random.NextSingle()));
                if (Burrows.OnFront(plan, crag, i % 2 == 0 ? aside : -aside, 0.08f) is not { } place) { continue; }
                var inwards = Vector3.Normalize((crag.Foot - place) with { Y = 0 });
                place += inwards * (size * (isOnTop ? 0.5f : 0.2f));
                // The lower ones are more than half in the earth: narrower at the ground than above it, they seemed to hang in the air.
                place = ForestMap.OnGround(ground, new Vector2(place.X, place.Z)) + new Vector3(0, plan.Size * (isOnTop ? 0.11f : -0.035f), 0);
                yield return Matrix4x4.CreateScale(size * 1.15f, size * (0.8f + (0.4f * random.NextSingle())), size) * Matrix4x4.CreateRotationX((random.NextSingle() - 0.5f) * 0.4f) * Matrix4x4.CreateRotationY(random.NextSingle() * 6) * Matrix4x4.CreateTranslation(place);
            }
        }
    }

    private static Matrix4x4 Lying(HeightField ground, Vector2 place, float size, float turn) =>
        Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(ForestMap.OnGround(ground, place) + new Vector3(0, 0.02f, 0));

    private static Vector2 WayTo(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn);
        return new Vector2(sin, cos);
    }

    private static bool IsInNest(Burrows.Plan plan, Vector2 place) => Vector2.Distance(place, NestOf(plan)) < plan.Size * NestSize * 1.15f;

    private static Vector2 NestOf(Burrows.Plan plan) => plan.Place + (WayTo((plan.Yaw + 170) * Angles.ToRadians) * (plan.Size * 0.2f));
}
