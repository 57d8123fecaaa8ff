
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

    /// <summary>It is nowhere darker than this.</summary>
    private const float Twilight = 0.3f;

    private const int SquareSize = 16;
    private const int Squares = ((int)ReefMap.Side / SquareSize) + 2;

    private static readonly Vector3 toSun = -Vector3.Transform(Vector3.UnitZ, Waters.SunRotation);

    /// <summary>To both sides of the sun, which makes shadows soft, and from the sky around, each with its share of the light.</summary>
    private static readonly (Vector3 Direction, float Share)[] lights =
    [
        (Vector3.Normalize(toSun + new Vector3(0.1f, 0, -0.07f)), 0.3f),
        (Vector3.Normalize(toSun + new Vector3(-0.1f, 0, 0.07f)), 0.3f),
        (Vector3.Normalize(new Vector3(0.7f, 1, -0.3f)), 0.2f),
        (Vector3.Normalize(new Vector3(-0.7f, 1, 0.3f)), 0.2f),
    ];

    private readonly HeightField ground;
    private readonly HeightField steepness;
    private readonly HeightField crests;
    private readonly Strata walls;
    private readonly Square[] squares = new Square[Squares * Squares];
    private HeightField? groundLight;

    public RockMass(HeightField ground, IReadOnlyList<Stone> all)
    {
        this.ground = ground;
        steepness = FindSteepness(ground);
        crests = FindCrests(ground);
        walls = new Strata(ground);
        ParallelWork.For(0, squares.Length, square => squares[square] = Survey(square, all));
        FindShade();
    }

    /// <summary>What there is to know about the ground at a place of the map, whatever the height.</summary>
    /// <param name="Steepness">0 on sand, 1 where there is nothing but rock.</param>
    /// <param name="Crest">The highest ground within a few steps.</param>
    /// <param name="Inwards">How far within the canyon's walls it is.</param>
    public readonly record struct Column(float Ground, float Steepness, float Crest, float Inwards);

    /// <summary>A stone with a ball around it, which tells faster whether it matters.</summary>
    private readonly record struct Neighbour(Stone Stone, bool IsHollow, Vector3 Middle, float Radius)
    {
        public bool IsWithin(float reach, Vector3 place) => Vector3.DistanceSquared(place, Middle) < (Radius + reach) * (Radius + reach);
    }

    /// <summary>A part of the map, with the stones that reach into it.</summary>
    /// <param name="Top">The ground is nowhere higher.</param>
    /// <param name="HasWalls">The canyon's walls reach into it.</param>
    /// <param name="HasShade">Something around may throw a shadow on it.</param>
    private readonly record struct Square(Neighbour[] Stones, float Top, bool IsSteep, bool HasWalls, bool HasShade);

    public float GroundAt(Vector3 place) => Read(ground, place);

    public Vector3 GroundNormalAt(Vector3 place) => ground.NormalAt(place.X + (ReefMap.Side / 2), place.Z + (ReefMap.Side / 2));

    public Column ColumnAt(Vector3 place) => new(Read(ground, place), Read(steepness, place), Read(crests, place), walls.InwardsAt(place));

    /// <summary>How far a place is from the surface of the rock, less than 0 inside.</summary>
    public float DistanceTo(Vector3 place) => DistanceTo(place, ColumnAt(place));

    public float DistanceTo(Vector3 place, in Column column)
    {
        float distance = MathF.Min(CrustAt(place.Y, column), walls.DistanceTo(place, column.Inwards));
        float hollow = float.MaxValue, wear = 1;
        foreach (ref readonly var stone in squares[SquareOf(place)].Stones.AsSpan())
        {
            if (!stone.IsWithin(5, place)) { continue; }
            float own = stone.Stone.DistanceTo(place);
            if (stone.IsHollow)
            {
                hollow = MathF.Min(hollow, own);
                continue;
            }
            // Whose surface is nearest decides.
            wear += (stone.Stone.Wear - wear) * Smooth.Step(-1, 1, distance - own);
            distance = Smooth.Min(distance, own, stone.Stone.Softness);
        }
        bool isSurface = MathF.Abs(distance) < Relief;
        if (!isSurface && MathF.Abs(hollow) > 1) { return MathF.Max(distance, -hollow); }

        float lumps = Noise.Rough(place * new Vector3(0.2f, 0.26f, 0.2f)) - 0.5f;
        if (isSurface)
        {
            // The canyon's walls have edges of their own, which lumps would round off.
            float wall = Smooth.Step(-Relief, 0, column.Inwards);
            wear += (1 - wear) * wall;
            distance -= ((lumps * 3 * (1 - (0.65f * wall))) + ((Noise.At(place * new Vector3(0.07f, 0.6f, 0.07f)) - 0.5f) * 1.5f)) * wear;
            // The weather never bares the ground of a wall.
            distance = MathF.Min(distance, HeightOver(place.Y, column) - 1 + ((1 - column.Steepness) * 3));
        }
        return MathF.Max(distance, (lumps * 2.4f) - hollow);
    }

    /// <summary>
    /// Looks at a cube as a whole. If no surface that anybody could see passes through it, tells whether it is solid.
    /// </summary>
    /// <param name="below">The ground all over the cube's side: the lowest, the steepest and the highest.</param>
    public bool IsPlain(Vector3 middle, float reach, in Column below, out bool isSolid)
    {
        isSolid = middle.Y + reach < below.Ground - 1;
        if (below.Inwards > -Relief && !isSolid && middle.Y < Strata.Top + reach) { return false; }
        if (below.Steepness > 0.05f && middle.Y > below.Ground - reach - Relief && middle.Y < below.Crest + reach + (Relief * 2)) { return false; }

        bool isHollow = false;
        foreach (ref readonly var stone in squares[SquareOf(middle)].Stones.AsSpan())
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

    /// <summary>The lowest, the steepest and the highest ground in a square around a place.</summary>
    public Column Survey(Vector3 middle, float reach)
    {
        float lowest = float.MaxValue, steepest = 0, highest = float.MinValue, inmost = float.MinValue;
        for (float x = -reach; x <= reach; x += ground.CellSize)
        {
            for (float z = -reach; z <= reach; z += ground.CellSize)
            {
                var place = middle + new Vector3(x, 0, z);
                float height = Read(ground, place);
                // The crust of a wall reaches out over its foot.
                (lowest, highest) = (MathF.Min(lowest, height), MathF.Max(highest, Read(crests, place)));
                steepest = MathF.Max(steepest, Read(steepness, place));
                inmost = MathF.Max(inmost, walls.InwardsAt(place));
            }
        }
        return new Column(lowest, steepest, highest, inmost);
    }

    /// <summary>The top of the highest stone that reaches into a square around a place, if there is any.</summary>
    public float FindTop(Vector3 middle, float reach)
    {
        float top = float.MinValue;
        for (float x = -reach; x <= reach; x += SquareSize / 2)
        {
            for (float z = -reach; z <= reach; z += SquareSize / 2)
            {
                foreach (ref readonly var stone in squares[SquareOf(middle + new Vector3(x, 0, z))].Stones.AsSpan())
                {
                    top = MathF.Max(top, stone.Stone.Bounds.Max.Y);
                }
            }
        }
        return top;
    }

    /// <summary>The share of the light that reaches a place from the sky and, softly, from the sun.</summary>
    public float LightAt(Vector3 place)
    {
        if (!squares[SquareOf(place)].HasShade) { return 1; }
        float light = 0;
        foreach (var (direction, share) in lights)
        {
            if (IsOpen(place, direction)) { light += share; }
        }
        return Twilight + ((1 - Twilight) * light);
    }

    /// <summary>The same for the ground, from a map that is made when it is first needed.</summary>
    public float GroundLightAt(Vector3 place) => Read(groundLight ??= FindGroundLight(), place);

    private HeightField FindGroundLight()
    {
        var light = new HeightField((ground.Columns + 1) / 2, (ground.Rows + 1) / 2, ground.CellSize * 2);
        ParallelWork.For(0, light.Rows, row =>
        {
            for (int column = 0; column < light.Columns; column++)
            {
                var corner = new Vector3(column * light.CellSize, ground[column * 2, row * 2] + 0.3f, row * light.CellSize);
                light[column, row] = LightAt(corner - new Vector3(ReefMap.Side / 2, 0, ReefMap.Side / 2));
            }
        });
        return light;
    }

    private static HeightField FindSteepness(HeightField ground)
    {
        var steepness = new HeightField(ground.Columns, ground.Rows, ground.CellSize);
        ParallelWork.For(0, ground.Rows, row =>
        {
            for (int column = 0; column < ground.Columns; column++)
            {
                // The steeper side counts, or the edge of a wall would pass for level.
                float here = ground[column, row];
                float alongX = MathF.Max(MathF.Abs(ground[Math.Max(column - 2, 0), row] - here), MathF.Abs(ground[Math.Min(column + 2, ground.Columns - 1), row] - here));
                float alongZ = MathF.Max(MathF.Abs(ground[column, Math.Max(row - 2, 0)] - here), MathF.Abs(ground[column, Math.Min(row + 2, ground.Rows - 1)] - here));
                var slope = new Vector2(alongX, alongZ) / 2;
                steepness[column, row] = Smooth.Step(0.6f, 1.15f, slope.Length() / ground.CellSize);
            }
        });
        return steepness;
    }

    /// <summary>The highest ground within a few steps, in soft bends: what hangs over a wall's foot would show each corner.</summary>
    private static HeightField FindCrests(HeightField ground)
    {
        const int Reach = 3;
        var highest = Combine(ground, Reach, static (all, one) => MathF.Max(all, one), float.MinValue);
        var crests = Combine(highest, 1, static (all, one) => all + one, 0);
        float share = 1 / 5f;
        ParallelWork.For(0, crests.Rows, row =>
        {
            for (int column = 0; column < crests.Columns; column++) { crests[column, row] *= share; }
        });
        return crests;
    }

    /// <summary>Each point with all those within a circle around it.</summary>
    private static HeightField Combine(HeightField field, int reach, Func<float, float, float> add, float start)
    {
        var result = new HeightField(field.Columns, field.Rows, field.CellSize);
        ParallelWork.For(0, field.Rows, row =>
        {
            for (int column = 0; column < field.Columns; column++)
            {
                float all = start;
                for (int down = -reach; down <= reach; down++)
                {
                    for (int right = -reach; right <= reach; right++)
                    {
                        if ((down * down) + (right * right) > reach * (reach + 0.5f)) { continue; }
                        all = add(all, field[Math.Clamp(column + right, 0, field.Columns - 1), Math.Clamp(row + down, 0, field.Rows - 1)]);
                    }
                }
                result[column, row] = all;
            }
        });
        return result;
    }


    private Square Survey(int square, IReadOnlyList<Stone> all)
    {
        var middle = (new Vector2(square % Squares, square / Squares) * SquareSize) - new Vector2((Squares - 1) * SquareSize / 2f);
        var near = new List<Neighbour>();
        bool hasShade = false;
        foreach (var stone in all)
        {
            var away = Vector3.Abs(stone.Bounds.Center - new Vector3(middle.X, stone.Bounds.Center.Y, middle.Y)) - stone.Bounds.Extents;
            float distance = MathF.Max(away.X, away.Z) - (SquareSize / 2);
            if (distance < Relief + 2) { near.Add(new Neighbour(stone, stone.IsHollow, stone.Bounds.Center, stone.Radius)); }
            hasShade |= distance < LongestShadow;
        }
        var place = new Vector3(middle.X, 0, middle.Y);
        var land = Survey(place, (SquareSize / 2) + 2);
        return new Square([.. near], land.Crest, land.Steepness > 0.5f, land.Inwards > 0, hasShade);
    }

    /// <summary>Cliffs throw shadows on the squares around them.</summary>
    private void FindShade()
    {
        const int Reach = (int)(LongestShadow / SquareSize) + 1;
        for (int square = 0; square < squares.Length; square++)
        {
            if (!squares[square].IsSteep && !squares[square].HasWalls) { continue; }
            for (int row = Math.Max(0, (square / Squares) - Reach); row <= Math.Min(Squares - 1, (square / Squares) + Reach); row++)
            {
                for (int column = Math.Max(0, (square % Squares) - Reach); column <= Math.Min(Squares - 1, (square % Squares) + Reach); column++)
                {
                    ref var shaded = ref squares[(row * Squares) + column];
                    shaded = shaded with { HasShade = true };
                }
            }
        }
    }

    private static int SquareOf(Vector3 place)
    {
        int column = (int)((place.X / SquareSize) + (Squares / 2f)), row = (int)((place.Z / SquareSize) + (Squares / 2f));
        return (Math.Clamp(row, 0, Squares - 1) * Squares) + Math.Clamp(column, 0, Squares - 1);
    }

    private static float Read(HeightField field, Vector3 place) => field.HeightAt(place.X + (ReefMap.Side / 2), place.Z + (ReefMap.Side / 2));

    /// <summary>Under the ground where that is flat, out of it where it is steep.</summary>
    private static float CrustAt(float height, in Column column) => HeightOver(height, column) + Relief - (column.Steepness * Relief * 1.8f);

    /// <summary>On a slope the ground is nearer than it is below, but no nearer than the crest.</summary>
    private static float HeightOver(float height, in Column column) =>
        MathF.Max((height - column.Ground) * (1 - (column.Steepness * 0.72f)), height - column.Crest);

    private bool IsOpen(Vector3 place, Vector3 direction)
    {
        float way = 0.8f;
        while (way < LongestShadow)
        {
            var at = place + (direction * way);
            ref readonly var square = ref squares[SquareOf(at)];
            if (at.Y < square.Top && at.Y < GroundAt(at) - 0.3f) { return false; }
            float distance = square.HasWalls ? MathF.Min(3.5f, walls.DistanceTo(at, walls.InwardsAt(at))) : 3.5f;
            bool isInHollow = false;
            foreach (ref readonly var stone in square.Stones.AsSpan())
            {
                if (!stone.IsWithin(distance, at)) { continue; }
                float own = stone.Stone.DistanceTo(at);
                if (stone.IsHollow) { isInHollow |= own < 0; }
                else { distance = MathF.Min(distance, own); }
            }
            if (distance < -0.2f && !isInHollow) { return false; }
            way += MathF.Max(distance, 0.7f) + (way * 0.15f);
        }
        return true;
    }
}
