namespace Shoalkin.Content;

/// <summary>The lie of the forest's land.</summary>
internal static class LandShape
{
    public const float CellSize = ForestMap.Side / 256;

    /// <summary>Metres from the brook within which the land slopes down to it.</summary>
    private const float Valley = 32;

    /// <summary>Metres of the slope around the forest that rise at its foot, too steep to climb.</summary>
    private const float Bank = 3.6f;

    public static HeightField Make()
    {
        int points = (int)(ForestMap.Side / CellSize) + 1;
        var field = new HeightField(points, points, CellSize);
        float[] floors = Array.ConvertAll(Burrows.Plans, static plan => HeightAt(Burrows.Before(plan, 2.7f)));
        ParallelWork.For(0, points, row =>
        {
            for (int column = 0; column < points; column++)
            {
                var place = (new Vector2(column, row) * CellSize) - new Vector2(ForestMap.Side / 2);
                field[column, row] = Burrows.WithFloors(place, HeightAt(place), floors);
            }
        });
        SlideDown(field);
        return field;
    }

    /// <summary>Beside a fall the bank and the step are too steep together: whoever ran up there stuck in the corner.</summary>
    private static void SlideDown(HeightField field)
    {
        const float Steepest = 0.95f * CellSize;
        for (int sweep = 0; sweep < 30; sweep++)
        {
            for (int row = 0; row < field.Rows - 1; row++)
            {
                for (int column = 0; column < field.Columns - 1; column++)
                {
                    Flatten(column, row, ref field[column + 1, row]);
                    Flatten(column, row, ref field[column, row + 1]);
                }
            }
        }

        // One of a cell's two triangles.
        void Flatten(int column, int row, ref float corner)
        {
            ref float low = ref field[column, row], high = ref field[column + 1, row + 1];
            float steepness = new Vector2(corner - low, high - corner).Length();
            if (steepness <= Steepest || !IsInRavine((new Vector2(column, row) * CellSize) - new Vector2(ForestMap.Side / 2))) { return; }
            float middle = (low + corner + high) / 3, share = Steepest / steepness;
            // Nothing is heaped up: the brook would run dry.
            low = MathF.Min(low, float.Lerp(middle, low, share));
            corner = MathF.Min(corner, float.Lerp(middle, corner, share));
            high = MathF.Min(high, float.Lerp(middle, high, share));
        }
    }

    private static bool IsInRavine(Vector2 place) =>
        ForestMap.DistanceFromMiddle(place) < ForestMap.Reach && Brook.Nearest(place) is { Distance: < 14, Part.IsSteep: true };

    /// <summary>The shore of the pond is where this is 1.</summary>
    public static float PondAt(Vector2 place)
    {
        var way = (place - ForestMap.Pond) / new Vector2(24, 17);
        return way.Length() + ((Noise.Rough(new Vector3(place * 0.06f, 13)) - 0.5f) * 0.5f);
    }

    private static float HeightAt(Vector2 place)
    {
        float height = 13.5f + Hills(place, 0.016f, 4.5f) + Hills(place, 0.06f, 1.1f);
        height += 13 * Smooth.Step(38, 104, place.Y + Hills(place, 0.03f, 14));
        height += 3.5f * Smooth.Step(-30, -110, place.X);
        height += Mound(place, ForestMap.Lookout, 30, 7) + Mound(place, ForestMap.StoneRing, 24, 3.5f);

        height = WithSwamp(place, height);
        height += WallAt(place) * (11 - Bank + Hills(place, 0.05f, 4));
        height = WithBrook(place, height);
        height += BankAt(place);
        return WithPond(place, height);
    }

    /// <summary>How far up the slope at the forest's border a place is, 0..1.</summary>
    public static float WallAt(Vector2 place) =>
        Smooth.Step(ForestMap.Reach - 2, ForestMap.Reach + 16, ForestMap.DistanceFromMiddle(place) + Hills(place, 0.05f, 4));

    /// <summary>Where the forest ends, nobody climbs on, and everybody sees why.</summary>
    private static float BankAt(Vector2 place)
    {
        float far = ForestMap.DistanceFromMiddle(place) + Hills(place, 0.13f, 0.6f);
        if (far < ForestMap.Reach) { return 0; }
        // The brook comes through it over a fall, out of an open valley.
        float gap = 2 + (0.8f * MathF.Max(far - ForestMap.Reach - 3, 0));
        return Bank * Smooth.Step(ForestMap.Reach + 0.2f, ForestMap.Reach + 2.9f, far) * Smooth.Step(Brook.HalfWidth, Brook.HalfWidth + gap, Brook.Nearest(place).Distance);
    }

    private static float Hills(Vector2 place, float scale, float height) => (Noise.Rough(new Vector3(place * scale, scale * 100)) - 0.5f) * height * 2;

    private static float Mound(Vector2 place, Vector2 middle, float reach, float height) => height * Smooth.Step(reach, 0, Vector2.Distance(place, middle));

    private static float WithSwamp(Vector2 place, float height)
    {
        float far = Vector2.Distance(place, ForestMap.Swamp) + Hills(place, 0.04f, 7);
        float share = Smooth.Step(46, 26, far);
        float bumps = Brook.SwampLevel + 0.12f + Hills(place, 0.11f, 1.05f);
        return height + ((bumps - height) * share);
    }

    private static float WithBrook(Vector2 place, float height)
    {
        var (distance, part, way) = Brook.Nearest(place);
        if (distance > Valley) { return height; }
        distance += Hills(place, 0.15f, 0.5f) + Hills(place, 0.5f, 0.3f);
        // Under a fall one can climb, and beside it the land only slopes.
        float level = part.LevelAt(way + 0.5f, Math.Clamp((distance - (Brook.HalfWidth / 2)) / 7, 0.12f, 1));
        level = float.Lerp(level, Brook.LevelAround(place, part), Smooth.Step(3, 12, distance));
        // Banks stand above the water, however low the land around, and are nowhere too steep to walk.
        height += (MathF.Max(height, level + 0.9f) - height) * Smooth.Step(20, 8, distance);
        float aside = MathF.Max(distance - Brook.HalfWidth - 1, 0);
        height = Smooth.Min(height, level + 0.5f + (aside * 0.3f) + (aside * aside * 0.012f), 1.5f);
        // It gets shallow towards its end, or it would stand there like a bath.
        float depth = float.Lerp(0.3f, Brook.Depth, Smooth.Step(0, 9, part.Length - way));
        depth = float.Lerp(depth, 0.34f, part.SillAt(way));
        float bed = level - depth + (Smooth.Step(Brook.HalfWidth * 0.5f, Brook.HalfWidth + 1.3f, distance) * (depth + 0.5f));
        return float.Lerp(bed, height, Smooth.Step(Brook.HalfWidth, Brook.HalfWidth + 3, distance));
    }

    private static float WithPond(Vector2 place, float height)
    {
        float far = PondAt(place);
        if (far > 2) { return height; }
        float inside = Brook.PondLevel - (2.5f * Smooth.Step(1, 0.35f, far)) + (0.35f * Smooth.Step(0.9f, 1.15f, far));
        float shore = inside + ((height - inside) * Smooth.Step(0.98f, 1.7f, far));
        // The brook gets in and out through the rim.
        return far > 0.85f ? MathF.Min(shore, height) : shore;
    }
}
