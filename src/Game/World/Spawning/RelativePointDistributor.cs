/// <summary>
/// Hands out points so that those in use keep away from each other: each one in use weighs on its neighbours, the nearer
/// the more, and a request goes to a free point with the least weight on it.
/// </summary>
public sealed class RelativePointDistributor<T> where T : class, IDistributablePoint
{
    /// <summary>What is left of an occupancy by rounding when all around is free again.</summary>
    private const float residue = 0.001f;

    private readonly HashSet<T> freePoints;
    private readonly HashSet<T> busyPoints = [];

    /// <summary>Those in use that weigh on nobody.</summary>
    private readonly HashSet<T> randomBusyPoints = [];

    private readonly Dictionary<T, float> pointToOccupancy = [];
    private readonly Dictionary<T, Dictionary<T, float>> pointToNeighborWeights = [];
    private readonly List<T> suitablePoints = [];
    private readonly Lowest<T> leastOccupiedPoints = new();
    private readonly Random? randomGenerator;

    /// <param name="points">All points, free at first.</param>
    /// <param name="neighborRadius">Points in use weigh on those within this distance.</param>
    /// <param name="randomGenerator">Without it the game's own chance decides.</param>
    public RelativePointDistributor(IReadOnlyList<T> points, float neighborRadius, Random? randomGenerator = null)
    {
        this.randomGenerator = randomGenerator;
        freePoints = [.. points];
        foreach (var point in points)
        {
            pointToOccupancy[point] = 0;
            var weights = pointToNeighborWeights[point] = [];
            foreach (var neighbor in points)
            {
                float distance = Vector3.Distance(point.Position, neighbor.Position);
                if (distance < neighborRadius) { weights[neighbor] = 1 - (distance / neighborRadius); }
            }
        }
    }

    /// <param name="randomPointChance">How likely, 0..1, any suitable point will do; it then weighs on nobody.</param>
    /// <param name="predicate">Which points suit the caller; without it all do.</param>
    public T? GetPoint(float randomPointChance, Func<T, bool>? predicate = null)
    {
        suitablePoints.Clear();
        foreach (var point in freePoints)
        {
            if (predicate?.Invoke(point) != false) { suitablePoints.Add(point); }
        }

        bool isRandom = randomPointChance > 0 && (randomGenerator?.NextSingle() ?? Dice.Float(0, 1)) <= randomPointChance;
        var chosen = Pick(isRandom ? suitablePoints : FindLeastOccupied());
        if (chosen is null) { return null; }
        freePoints.Remove(chosen);
        busyPoints.Add(chosen);
        if (isRandom) { randomBusyPoints.Add(chosen); }
        else { Weigh(chosen, 1); }
        return chosen;
    }

    public void FreePoint(T point)
    {
        if (!busyPoints.Remove(point)) { return; }
        freePoints.Add(point);
        if (!randomBusyPoints.Remove(point)) { Weigh(point, -1); }
    }

    public void FreeAllPoints()
    {
        foreach (var point in pointToNeighborWeights.Keys)
        {
            pointToOccupancy[point] = 0;
            freePoints.Add(point);
        }
        busyPoints.Clear();
        randomBusyPoints.Clear();
    }

    private T? Pick(IReadOnlyList<T> candidates) =>
        randomGenerator is null || candidates.Count == 0 ? candidates.Random() : candidates[randomGenerator.Next(candidates.Count)];

    private IReadOnlyList<T> FindLeastOccupied()
    {
        leastOccupiedPoints.Clear();
        foreach (var point in suitablePoints)
        {
            leastOccupiedPoints.Offer(point, pointToOccupancy[point]);
        }
        return leastOccupiedPoints.Items;
    }

    private void Weigh(T point, float sign)
    {
        foreach (var (neighbor, weight) in pointToNeighborWeights[point])
        {
            float occupancy = pointToOccupancy[neighbor] + (sign * weight);
            pointToOccupancy[neighbor] = sign < 0 && occupancy < residue ? 0 : occupancy;
        }
    }
}
