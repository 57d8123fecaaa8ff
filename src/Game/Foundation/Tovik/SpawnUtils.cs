namespace Tovik;

/// <summary>Directions and launch velocities for things that are thrown about.</summary>
public static class SpawnUtils
{
    /// <summary>Spreads directions over an arc, each into the widest gap that the others leave.</summary>
    /// <param name="sourceDirection">The middle of the arc; its height does not matter.</param>
    /// <param name="directionsCount">How many.</param>
    /// <param name="verticalAngle">How far they point up, degrees.</param>
    /// <param name="horizontalAngle">The width of the arc, degrees.</param>
    /// <param name="dispersion">0 puts each into the middle of its gap, 1 anywhere in it.</param>
    public static List<Vector3> GetRandomDirectionsInArc(
        Vector3 sourceDirection, int directionsCount, float verticalAngle, float horizontalAngle = 180, float dispersion = 0.5f)
    {
        var middle = Flatten(sourceDirection);
        var directions = new List<Vector3>(directionsCount);
        foreach (float angle in GeometryUtils.GetSectorRandomAngles(directionsCount, horizontalAngle, dispersion))
        {
            var level = middle.Rotate(angle - (horizontalAngle / 2), Vector3.UnitY);
            directions.Add(level.Rotate(-verticalAngle, Vector3.Cross(Vector3.UnitY, level)));
        }
        return directions;
    }

    /// <summary>Throws things at an even horizontal speed onto random points of a circle.</summary>
    /// <param name="dropElementsCount">How many.</param>
    /// <param name="sourcePosition">Where they start.</param>
    /// <param name="destinationCenter">The middle of the circle.</param>
    /// <param name="spreadRadius">Its radius.</param>
    /// <param name="horizontalSpeed">Above 0.</param>
    /// <param name="gravity">Below 0.</param>
    public static List<Vector3> CalculateDropForcesByHorizontalSpeed(
        int dropElementsCount, Vector3 sourcePosition, Vector3 destinationCenter, float spreadRadius, float horizontalSpeed, float gravity)
    {
        var forces = new List<Vector3>(dropElementsCount);
        for (int i = 0; i < dropElementsCount; i++)
        {
            var aside = new Vector3(Dice.Float(-1, 1), 0, Dice.Float(-1, 1)).Normalized();
            var way = destinationCenter + (aside * spreadRadius) - sourcePosition;
            float time = new Vector2(way.X, way.Z).Length() / horizontalSpeed;
            float rise = (way.Y - (gravity * time * time / 2)) / time;
            forces.Add((Flatten(way) * horizontalSpeed) + (Vector3.UnitY * rise));
        }
        return forces;
    }

    /// <summary>
    /// Throws things in arcs of even height onto points that lie well apart, in a sector around the destination that opens
    /// towards the source.
    /// </summary>
    /// <param name="dropElementsCount">How many.</param>
    /// <param name="sourcePosition">Where they start, and at whose height they come down.</param>
    /// <param name="destinationCenter">The tip of the sector.</param>
    /// <param name="dropMinRadius">Nearest to the tip.</param>
    /// <param name="dropMaxRadius">Farthest from it.</param>
    /// <param name="maxHeight">How far they rise, above 0.</param>
    /// <param name="gravity">Below 0.</param>
    /// <param name="sectorAngle">Degrees.</param>
    public static List<Vector3> CalculateDropForcesByMaxHeight(
        int dropElementsCount,
        Vector3 sourcePosition,
        Vector3 destinationCenter,
        float dropMinRadius,
        float dropMaxRadius,
        float maxHeight,
        float gravity,
        float sectorAngle)
    {
        float riseTime = MathF.Sqrt(maxHeight / (-gravity / 2));
        var rise = Vector3.UnitY * ((maxHeight - (gravity * riseTime * riseTime / 2)) / riseTime);
        var forces = new List<Vector3>(dropElementsCount);
        foreach (var offset in SpreadOverSector(sourcePosition - destinationCenter, dropElementsCount, sectorAngle, dropMinRadius, dropMaxRadius))
        {
            var way = destinationCenter + offset - sourcePosition;
            forces.Add((way with { Y = 0 } / (2 * riseTime)) + rise);
        }
        return forces;
    }

    /// <summary>Random points of a sector. Each is the one of many candidates that lies farthest from those before it.</summary>
    private static List<Vector3> SpreadOverSector(Vector3 direction, int count, float angle, float minRadius, float maxRadius)
    {
        const int candidatesForEach = 3;
        var middle = Flatten(direction);
        if (middle == Vector3.Zero) { middle = Vector3.UnitZ; }

        var candidates = new List<Vector3>(count * candidatesForEach);
        var chosen = new List<Vector3>(count);
        for (int i = 0; i < count; i++)
        {
            for (int j = 0; j < candidatesForEach; j++)
            {
                float turn = Dice.Float(0, angle) - (angle / 2);
                candidates.Add(middle.Rotate(turn, Vector3.UnitY) * Dice.Float(minRadius, maxRadius));
            }
            chosen.Add(i == 0 ? candidates.Random() : candidates.Max(DistanceToChosen));
        }
        return chosen;

        float DistanceToChosen(Vector3 candidate)
        {
            float nearest = float.PositiveInfinity;
            foreach (var point in chosen)
            {
                nearest = Math.Min(nearest, Vector3.DistanceSquared(candidate, point));
            }
            return nearest;
        }
    }

    private static Vector3 Flatten(Vector3 direction) => (direction with { Y = 0 }).Normalized();
}
