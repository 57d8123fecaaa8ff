/// <summary>
/// A few coins along the way that the player has to go to a sight, so far from each other that those to find divide it evenly.
/// The places where coins lie by themselves are too far apart for that: they led to and fro.
/// </summary>
public sealed class CoinLine(FindCoinsQuestBase quest, Journey journey, PlayerMovementModel player)
{
    /// <summary>Coins that lie in a line before the player, and the least metres from one to the next.</summary>
    private const int outlook = 3;
    private const float shortestStep = 6;

    /// <summary>Metres that the first coin may be farther than in a new line: whoever has farther to go has left this one, or woken elsewhere.</summary>
    private const float leeway = 20;

    /// <summary>Metres around a place within which its ground is looked for.</summary>
    private const float groundReach = 20;

    /// <summary>Seconds after which a place of the line may be another one: until then the card may still know it.</summary>
    private const float oblivion = 30;

    /// <summary>Where the coins lie, the nearest one first.</summary>
    private readonly List<ResourceSpawnPoint> points = [];

    private readonly NavPath way = new();

    /// <summary>Null if the player finds its way without one.</summary>
    public ResourceSpawnPoint? Next => points.Count > 0 ? points[0] : null;

    /// <summary>Lays what is missing after the player has picked up some, or a new line if it has left this one. To be called every now and then.</summary>
    public void Lay()
    {
        points.RemoveAll(static point => point.IsFree);
        if (FindEnd() is not { } end || !Navigation.FindNearest(end.Position, groundReach, out var goal, quest.Areas)) { return; }
        if (Next is { } first && IsTooFar(first.Position, goal.Position)) { points.Clear(); }
        // Whoever leaves the way would have more and more of them lying about.
        quest.ClearCoins(point => point.IsOfLine && !points.Contains(point));
        float lift = end.Position.Y - goal.Position.Y;
        // The last one lies at the sight itself.
        for (float left = quest.CoinsLeft - points.Count; left > 1 && points.Count < outlook; left--)
        {
            if (!FindWay(points.Count > 0 ? points[^1].Position : player.Position, goal.Position)) { return; }
            float step = MathF.Max(way.Length / left, shortestStep);
            if (way.Length < step + shortestStep || !Navigation.FindNearest(way.PointAt(step), groundReach, out var ground, quest.Areas) || !quest.IsOpen(ground.Position)) { return; }
            var point = TakePoint();
            point.Transform.Position = ground.Position + new Vector3(0, lift, 0);
            quest.LayCoin(point);
            points.Add(point);
        }
    }

    /// <summary>The next one begins anew.</summary>
    public void Forget() => points.Clear();

    /// <summary>In a new line the first coin would lie much nearer.</summary>
    private bool IsTooFar(Vector3 first, Vector3 goal)
    {
        if (!FindWay(player.Position, goal)) { return false; }
        float step = way.Length / quest.CoinsLeft;
        return FindWay(player.Position, first) && way.Length > step + leeway;
    }

    private bool FindWay(Vector3 from, Vector3 to) =>
        Navigation.FindNearest(from, groundReach, out var start, quest.Areas)
        && Navigation.FindNearest(to, groundReach, out var end, quest.Areas)
        && Navigation.FindPath(start.Position, end.Position, quest.Areas, way)
        && way.Status == PathStatus.Complete;

    private static ResourceSpawnPoint TakePoint() =>
        ResourceSpawnPoint.Instances.Find(static point => point.IsOfLine && point.IsFree && Time.Now - point.FreeTime > oblivion)
        ?? new SceneObject("Line of coins").Add(new ResourceSpawnPoint { IsOfLine = true });

    /// <summary>Of the places for coins at the sight the one nearest to its middle.</summary>
    private ResourceSpawnPoint? FindEnd()
    {
        ResourceSpawnPoint? end = null;
        float least = journey.Arrival;
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            float distance = journey.DistanceFromSight(point.Position);
            if (!point.IsOfLine && distance < least) { (end, least) = (point, distance); }
        }
        return end;
    }
}
