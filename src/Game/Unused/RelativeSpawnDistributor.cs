using System.Linq;

namespace Tovik.Spawn;

/// <summary>
/// Draws places for new things. A place is the likelier the longer it has been free, compared with the others, and the
/// farther the busy places are that it keeps an eye on. Close to the players nothing comes.
/// </summary>
public sealed class RelativeSpawnDistributor
{
    /// <summary>Nothing comes within this distance of a block centre; these are meant to be the players.</summary>
    public float spawnBlockRadius = 15;

    /// <summary>How many others each point keeps an eye on.</summary>
    public int computePointsCount = 5;

    /// <summary>What the time counts for, 0..1, as long as no point has been free for any.</summary>
    public float startRandomWeight = 1;

    /// <summary>What the time for which a point has been free counts for, 0..1.</summary>
    public float timeWeight = 1;

    /// <summary>What the distance to the nearest busy point counts for, 0..1.</summary>
    public float occupancyWeight = 1;

    private readonly Dictionary<ISpawnPoint, SpawnPointComputePoints> spawnPointToComputePoints = [];
    private List<ISpawnPoint> spawnPoints = [];
    private float? maxOccupancy;

    /// <param name="spawnPoint">It has just become busy or free.</param>
    public delegate void EventHandler(ISpawnPoint spawnPoint);

    public interface ISpawnPoint
    {
        bool IsBusy { get; }

        /// <summary>The larger, compared with the others, the likelier the point is chosen.</summary>
        float FreeTime { get; }

        Vector3 GetPosition();
    }

    /// <summary>The farthest that any point looks, squared. Settled when it is first needed.</summary>
    private float MaxOccupancy => maxOccupancy ??= spawnPointToComputePoints.Values.MaxBy(static record => record.FarthestPointSqrDistance)!.FarthestPointSqrDistance;

    /// <param name="points">All there are.</param>
    /// <param name="occupyPointEvent">To be raised whenever a point becomes busy.</param>
    /// <param name="freePointEvent">To be raised whenever a point becomes free.</param>
    public void Setup(IEnumerable<ISpawnPoint> points, ref EventHandler? occupyPointEvent, ref EventHandler? freePointEvent)
    {
        spawnPoints = [.. points];
        occupyPointEvent += UpdatePointsOccupancy;
        freePointEvent += UpdatePointsOccupancy;
        spawnPointToComputePoints.Clear();
        foreach (var point in spawnPoints)
        {
            spawnPointToComputePoints[point] = new SpawnPointComputePoints(point, spawnPoints, computePointsCount);
        }
    }

    /// <summary>Null when no free point suits.</summary>
    public ISpawnPoint? SelectSpawnPoint(Func<ISpawnPoint, bool>? predicate, Vector3[] spawnBlockCenters) =>
        Draw(CalculateSpawnPointPriorities(predicate, spawnBlockCenters))?.Record.SpawnPoint;

    /// <summary>
    /// One point after another, each when it is asked for; null when no more suits. Whoever takes a point makes it busy and
    /// tells so before asking for the next, which then keeps away from it.
    /// </summary>
    public IEnumerable<ISpawnPoint?> SelectSpawnPoints(int spawnPointsCount, Func<ISpawnPoint, bool>? predicate, Vector3[] spawnBlockCenters)
    {
        var candidates = CalculateSpawnPointPriorities(predicate, spawnBlockCenters);
        for (int i = 0; i < spawnPointsCount; i++)
        {
            var chosen = Draw(candidates);
            yield return chosen?.Record.SpawnPoint;
            if (chosen is null) { continue; }
            candidates.Remove(chosen);
            foreach (var candidate in candidates)
            {
                if (candidate.Record.LooksAt(chosen.Record.SpawnPoint)) { candidate.UpdatePriorityFromOccupancy(MaxOccupancy, occupancyWeight); }
            }
        }
    }

    public void UpdatePointsOccupancy(ISpawnPoint updatedSpawnPoint)
    {
        foreach (var record in spawnPointToComputePoints.Values)
        {
            if (record.LooksAt(updatedSpawnPoint)) { record.UpdateOccupancy(); }
        }
    }

    private static SpawnPointPriority? Draw(List<SpawnPointPriority> candidates) => candidates.Random(static candidate => candidate.Priority);

    private List<SpawnPointPriority> CalculateSpawnPointPriorities(Func<ISpawnPoint, bool>? predicate, Vector3[] spawnBlockCenters)
    {
        var candidates = new List<SpawnPointPriority>();
        float maxTime = spawnPoints.MaxBy(static point => point.FreeTime)?.FreeTime ?? 0;
        foreach (var point in spawnPoints)
        {
            if (point.IsBusy || !IsSpawnAllowed(point.GetPosition(), spawnBlockCenters) || predicate?.Invoke(point) == false) { continue; }
            var candidate = new SpawnPointPriority(spawnPointToComputePoints[point]);
            candidate.UpdatePriorityFromTime(maxTime, timeWeight, startRandomWeight);
            candidate.UpdatePriorityFromOccupancy(MaxOccupancy, occupancyWeight);
            candidates.Add(candidate);
        }
        return candidates;
    }

    private bool IsSpawnAllowed(Vector3 position, Vector3[] spawnBlockCenters) =>
        Array.TrueForAll(spawnBlockCenters, center => (position - center).IsLonger(spawnBlockRadius));

    /// <summary>A point and the others that it keeps an eye on.</summary>
    private sealed class SpawnPointComputePoints
    {
        private readonly List<(ISpawnPoint Point, float SqrDistance)> computePoints = [];

        public SpawnPointComputePoints(ISpawnPoint spawnPoint, List<ISpawnPoint> all, int count)
        {
            SpawnPoint = spawnPoint;
            foreach (var other in all)
            {
                if (other == spawnPoint) { continue; }
                float distance = Vector3.DistanceSquared(spawnPoint.GetPosition(), other.GetPosition());
                if (computePoints.Count < count)
                {
                    computePoints.Add((other, distance));
                    continue;
                }
                // Whoever is farther away takes the place of a nearer one.
                int nearer = computePoints.FindIndex(known => known.SqrDistance < distance);
                if (nearer >= 0) { computePoints[nearer] = (other, distance); }
            }
            foreach (var (_, distance) in computePoints)
            {
                FarthestPointSqrDistance = MathF.Max(FarthestPointSqrDistance, distance);
            }
            UpdateOccupancy();
        }

        public ISpawnPoint SpawnPoint { get; }

        public float FarthestPointSqrDistance { get; }

        /// <summary>The largest float while none is busy.</summary>
        public float NearestBusyPointSqrDistance { get; private set; }

        public bool LooksAt(ISpawnPoint other) => computePoints.Exists(known => known.Point == other);

        public void UpdateOccupancy()
        {
            NearestBusyPointSqrDistance = float.MaxValue;
            foreach (var (point, distance) in computePoints)
            {
                if (point.IsBusy) { NearestBusyPointSqrDistance = MathF.Min(NearestBusyPointSqrDistance, distance); }
            }
        }
    }

    /// <summary>How likely a point is in one selection.</summary>
    private sealed class SpawnPointPriority(SpawnPointComputePoints record)
    {
        private float priorityFromTime;
        private float priorityFromOccupancy;

        public SpawnPointComputePoints Record => record;

        public float Priority => priorityFromTime + priorityFromOccupancy;

        public void UpdatePriorityFromTime(float maxTime, float timeWeight, float priorityForZeroMaxTime) =>
            priorityFromTime = maxTime == 0 ? priorityForZeroMaxTime : record.SpawnPoint.FreeTime / maxTime * timeWeight;

        public void UpdatePriorityFromOccupancy(float maxOccupancy, float occupancyWeight)
        {
            float nearest = record.NearestBusyPointSqrDistance;
            priorityFromOccupancy = maxOccupancy == 0 || nearest == float.MaxValue ? 1 : nearest / maxOccupancy * occupancyWeight;
        }
    }
}
