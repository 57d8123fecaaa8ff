using System.Threading.Tasks;

namespace Shoalkin.Content;

/// <summary>
/// All the rock of the reef as one solid: a crust on the ground wherever that is steep, and the stones that stand on it,
/// melted together and weathered. Tells also how much light reaches a place among them.
/// </summary>
internal sealed class RockMass
{
    /// <summary>The weather takes away or adds no more than this.</summary>
    private const float Relief = 2.3f;

    /// <summary>Nothing throws a shadow farther than this.</summary>
    private const float LongestShadow = 26;

    private const int SquareSize = 16;
    private const int Squares = ((int)ReefMap.Side / SquareSize) + 2;

    private static readonly Vector3 toSun = -Vector3.Transform(Vector3.UnitZ, Waters.SunRotation);

    /// <summary>Where the sun stands, a little to both sides of it, and the sky around, each with its share of the light.</summary>
    private static readonly (Vector3 Direction, float Share)[] lights =
    [
        (Vector3.Normalize(toSun + new Vector3(0.1f, 0, -0.07f)), 0.3f),
        (Vector3.Normalize(toSun + new Vector3(-0.1f, 0, 0.07f)), 0.3f),
        (Vector3.Normalize(new Vector3(0.8f, 1, 0)), 0.14f),
        (Vector3.Normalize(new Vector3(-0.4f, 1, 0.7f)), 0.13f),
        (Vector3.Normalize(new Vector3(-0.4f, 1, -0.7f)), 0.13f),
    ];

    private readonly HeightField ground;
    private readonly HeightField steepness;
    private readonly HeightField crests;
    private readonly Neighbour[][] stones = new Neighbour[Squares * Squares][];
    private readonly bool[] hasShade = new bool[Squares * Squares];

    /// <summary>A stone with a ball around it, which tells faster whether it matters.</summary>
    private readonly record struct Neighbour(Stone Stone, bool IsHollow, Vector3 Middle, float Radius)
    {
        public bool IsWithin(float reach, Vector3 place) => Vector3.DistanceSquared(place, Middle) < (Radius + reach) * (Radius + reach);
    }

    public RockMass(HeightField ground, IReadOnlyList<Stone> all)
    {
        this.ground = ground;
        steepness = FindSteepness(ground);
        crests = FindCrests(ground);
        Parallel.For(0, stones.Length, square => SortStones(square, all));
    }

    public float GroundAt(Vector3 place) => ground.HeightAt(place.X + (ReefMap.Side / 2), place.Z + (ReefMap.Side / 2));

    public Vector3 GroundNormalAt(Vector3 place) => ground.NormalAt(place.X + (ReefMap.Side / 2), place.Z + (ReefMap.Side / 2));

    /// <summary>How far a place is from the surface of the rock, less than 0 inside.</summary>
    public float DistanceTo(Vector3 place)
    {
        float distance = CrustAt(place);
        float hollow = float.MaxValue;
        foreach (ref readonly var stone in stones[SquareOf(place)].AsSpan())
        {
            if (!stone.IsWithin(5, place)) { continue; }
            float own = stone.Stone.DistanceTo(place);
            if (stone.IsHollow) { hollow = MathF.Min(hollow, own); }
            else { distance = Smooth.Min(distance, own, 2.5f); }
        }
        bool isSurface = MathF.Abs(distance) < Relief;
        if (!isSurface && MathF.Abs(hollow) > 1) { return MathF.Max(distance, -hollow); }

        float lumps = Noise.Rough(place * new Vector3(0.2f, 0.26f, 0.2f)) - 0.5f;
        if (isSurface) { distance -= (lumps * 3.4f) + ((Noise.At(place * new Vector3(0.07f, 0.7f, 0.07f)) - 0.5f) * 0.9f); }
        return MathF.Max(distance, (lumps * 2.4f) - hollow);
    }

    /// <summary>
    /// Looks at a cube as a whole. If no surface that anybody could see passes through it, tells whether it is solid.
    /// </summary>
    public bool IsPlain(Vector3 middle, float reach, out bool isSolid)
    {
        float steepest = 0;
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        for (float x = -reach - 1; x <= reach + 1; x += ground.CellSize)
        {
            for (float z = -reach - 1; z <= reach + 1; z += ground.CellSize)
            {
                var place = middle + new Vector3(x, 0, z);
                float height = GroundAt(place);
                (lowest, highest) = (MathF.Min(lowest, height), MathF.Max(highest, height));
                steepest = MathF.Max(steepest, SteepnessAt(place));
            }
        }
        isSolid = middle.Y + reach < lowest - 1;
        if (steepest > 0.05f && middle.Y > lowest - reach - Relief && middle.Y < highest + reach + (Relief * 2)) { return false; }

        bool isHollow = false;
        foreach (ref readonly var stone in stones[SquareOf(middle)].AsSpan())
        {
            if (!stone.IsWithin((reach * 1.8f) + Relief + 1, middle)) { continue; }
            float distance = stone.Stone.DistanceTo(middle);
            if (MathF.Abs(distance) < (reach * 1.8f) + Relief + 1) { return false; }
            if (stone.IsHollow) { isHollow |= distance < 0; }
            else { isSolid |= distance < 0; }
        }
        isSolid &= !isHollow;
        return true;
    }

    /// <summary>The lowest ground in a square of the map, and the highest thing there.</summary>
    public (float Lowest, float Highest) FindHeights(Vector2 corner, float side)
    {
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        for (float x = -1; x <= side + 1; x += ground.CellSize)
        {
            for (float z = -1; z <= side + 1; z += ground.CellSize)
            {
                var place = new Vector3(corner.X + x, 0, corner.Y + z);
                float height = GroundAt(place);
                (lowest, highest) = (MathF.Min(lowest, height), MathF.Max(highest, height));
                foreach (var stone in stones[SquareOf(place)])
                {
                    highest = MathF.Max(highest, stone.Stone.Bounds.Max.Y);
                }
            }
        }
        return (lowest, highest);
    }

    /// <summary>The share of the light that reaches a place from the sky and, softly, from the sun.</summary>
    public float LightAt(Vector3 place)
    {
        if (!hasShade[SquareOf(place)]) { return 1; }
        float light = 0;
        foreach (var (direction, share) in lights)
        {
            if (IsOpen(place, direction)) { light += share; }
        }
        return light;
    }

    private static HeightField FindSteepness(HeightField ground)
    {
        var steepness = new HeightField(ground.Columns, ground.Rows, ground.CellSize);
        Parallel.For(0, ground.Rows, row =>
        {
            for (int column = 0; column < ground.Columns; column++)
            {
                var (left, right) = (Math.Max(column - 2, 0), Math.Min(column + 2, ground.Columns - 1));
                var (near, far) = (Math.Max(row - 2, 0), Math.Min(row + 2, ground.Rows - 1));
                var slope = new Vector2((ground[right, row] - ground[left, row]) / (right - left), (ground[column, far] - ground[column, near]) / (far - near));
                steepness[column, row] = Smooth.Step(0.75f, 1.5f, slope.Length() / ground.CellSize);
            }
        });
        return steepness;
    }

    /// <summary>The highest ground within a few steps.</summary>
    private static HeightField FindCrests(HeightField ground)
    {
        const int Reach = 3;
        var across = new HeightField(ground.Columns, ground.Rows, ground.CellSize);
        var crests = new HeightField(ground.Columns, ground.Rows, ground.CellSize);
        Fill(across, (column, row, step) => ground[Math.Clamp(column + step, 0, ground.Columns - 1), row]);
        Fill(crests, (column, row, step) => across[column, Math.Clamp(row + step, 0, ground.Rows - 1)]);
        return crests;

        static void Fill(HeightField field, Func<int, int, int, float> heightAt) => Parallel.For(0, field.Rows, row =>
        {
            for (int column = 0; column < field.Columns; column++)
            {
                float highest = float.MinValue;
                for (int step = -Reach; step <= Reach; step++)
                {
                    highest = MathF.Max(highest, heightAt(column, row, step));
                }
                field[column, row] = highest;
            }
        });
    }

    /// <summary>Notes which stones reach into a square of the map, and whether anything around may throw a shadow on it.</summary>
    private void SortStones(int square, IReadOnlyList<Stone> all)
    {
        var middle = (new Vector2(square % Squares, square / Squares) * SquareSize) - new Vector2((Squares - 1) * SquareSize / 2f);
        var near = new List<Neighbour>();
        foreach (var stone in all)
        {
            var away = Vector3.Abs(stone.Bounds.Center - new Vector3(middle.X, stone.Bounds.Center.Y, middle.Y)) - stone.Bounds.Extents;
            float distance = MathF.Max(away.X, away.Z) - (SquareSize / 2);
            if (distance < Relief + 2) { near.Add(new Neighbour(stone, stone.IsHollow, stone.Bounds.Center, stone.Radius)); }
            hasShade[square] |= distance < LongestShadow;
        }
        stones[square] = [.. near];

        for (float x = -LongestShadow; x <= LongestShadow && !hasShade[square]; x += 3)
        {
            for (float z = -LongestShadow; z <= LongestShadow; z += 3)
            {
                hasShade[square] |= SteepnessAt(new Vector3(middle.X + x, 0, middle.Y + z)) > 0.5f;
            }
        }
    }

    private static int SquareOf(Vector3 place)
    {
        int column = (int)((place.X / SquareSize) + (Squares / 2f)), row = (int)((place.Z / SquareSize) + (Squares / 2f));
        return (Math.Clamp(row, 0, Squares - 1) * Squares) + Math.Clamp(column, 0, Squares - 1);
    }

    private float SteepnessAt(Vector3 place) => steepness.HeightAt(place.X + (ReefMap.Side / 2), place.Z + (ReefMap.Side / 2));

    /// <summary>Under the ground where that is flat, out of it where it is steep.</summary>
    private float CrustAt(Vector3 place)
    {
        float steep = SteepnessAt(place);
        // On a slope the ground is nearer than it is below, but no nearer than the crest.
        float distance = MathF.Max((place.Y - GroundAt(place)) * (1 - (steep * 0.72f)), place.Y - crests.HeightAt(place.X + (ReefMap.Side / 2), place.Z + (ReefMap.Side / 2)));
        return distance + Relief - (steep * (Relief + 0.9f));
    }

    private bool IsOpen(Vector3 place, Vector3 direction)
    {
        float way = 0.8f;
        while (way < LongestShadow)
        {
            var at = place + (direction * way);
            if (at.Y < GroundAt(at) - 0.3f) { return false; }
            float distance = 3;
            bool isInHollow = false;
            foreach (ref readonly var stone in stones[SquareOf(at)].AsSpan())
            {
                if (!stone.IsWithin(distance, at)) { continue; }
                float own = stone.Stone.DistanceTo(at);
                if (stone.IsHollow) { isInHollow |= own < 0; }
                else { distance = MathF.Min(distance, own); }
            }
            if (distance < -0.2f && !isInHollow) { return false; }
            way += MathF.Max(distance, 0.7f) + (way * 0.12f);
        }
        return true;
    }
}
