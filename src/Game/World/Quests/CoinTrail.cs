/// <summary>
/// Sees to it that there is always a next coin on the way to a sight, and a last one there: mostly one of a line, else one at
/// a place where coins lie by themselves.
/// </summary>
public sealed class CoinTrail(FindCoinsQuestBase quest, Journey journey, PlayerMovementModel player)
{
    /// <summary>Metres from where the next coin should lie within which one will do, and by which it may be farther from the sight.</summary>
    private const float wayside = 30, tolerance = 10;

    /// <summary>Metres on both sides of the way within which no others lie but those that the player sees.</summary>
    private const float verge = 60;

    /// <summary>Metres from the player within which none is laid for it while there is another place: whoever wakes there would have it before it moves.</summary>
    private const float nearest = 7;

    /// <summary>Metres from one coin to the next at the sight.</summary>
    private const float stride = 20;

    private readonly CoinLine line = new(quest, journey, player);
    private readonly Timer looking = new(1, Timer.StartState.Expired);

    /// <summary>Where the next coin should lie if there is no line: those to go divide evenly what is left of the way. Null until it is looked for.</summary>
    private Vector3? next;

    /// <summary>Where the way bends the line leads aside, or away from the sight for a while.</summary>
    private Vector3 Next => line.Next?.Position ?? next!.Value;

    /// <summary>The way leads to the sight itself.</summary>
    private bool IsAtLastCoin => quest.CoinsLeft <= 1;

    /// <summary>To be called every frame.</summary>
    public void Update()
    {
        looking.Tick(Time.Delta);
        if (!looking.Expired) { return; }
        looking.Restart();
        Lay();
    }

    /// <summary>To be called before somebody asks for the way.</summary>
    public void Prepare()
    {
        if (next is null) { Lay(); }
    }

    /// <summary>The player has picked up a coin.</summary>
    public void Advance() => next = null;

    public void End()
    {
        next = null;
        line.Forget();
    }

    /// <summary>Not to coins that lie about where the player is already.</summary>
    public bool LeadsTo(Vector3 coin) => journey.WayLeft(coin) <= (IsAtLastCoin ? 0 : journey.WayLeft(Next) + tolerance);

    /// <summary>Nobody who goes there comes farther from the sight.</summary>
    public bool LeadsOn(Vector3 place, Vector3 coin) => journey.WayLeft(coin) <= journey.WayLeft(place);

    /// <summary>Nothing may lie there, or the player may have taken it before.</summary>
    private void Lay()
    {
        if (next is null)
        {
            var sight = new Vector3(journey.Sight.X, player.Position.Y, journey.Sight.Y);
            next = Vector3.Lerp(player.Position, sight, 1 / quest.CoinsLeft);
        }
        line.Lay();
        ClearWay();
        if (!IsNextLaid() && FindPlace() is { } place) { quest.LayCoin(place); }
    }

    /// <summary>Others all around would lead to and fro, and the last one be found far from the sight.</summary>
    private void ClearWay()
    {
        var start = player.Position with { Y = 0 };
        var end = new Vector3(journey.Sight.X, 0, journey.Sight.Y);
        quest.ClearCoins(point => !point.IsOfLine && !IsNext(point.Position) && IsNearWay(point.Position with { Y = 0 }));

        bool IsNext(Vector3 place) => IsAtLastCoin ? LeadsTo(place) : line.Next is null && DistanceFromNext(place) < wayside;

        bool IsNearWay(Vector3 place) => Vector3.Distance(place, place.ProjectOnLineSegment(start, end)) < verge;
    }

    private bool IsNextLaid()
    {
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            if (point.HasCoin && Suits(point.Position) && (IsAtLastCoin || DistanceFromNext(point.Position) < wayside)) { return true; }
        }
        return false;
    }

    private ResourceSpawnPoint? FindPlace()
    {
        ResourceSpawnPoint? best = null;
        float least = float.MaxValue;
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            if (!point.IsFree || !Suits(point.Position)) { continue; }
            float drawback = FindDrawback(point.Position);
            if (drawback < least) { (best, least) = (point, drawback); }
        }
        return best;
    }

    private bool Suits(Vector3 place) => LeadsTo(place) && quest.IsOpen(place);

    /// <summary>The less, the better the next coin lies there.</summary>
    private float FindDrawback(Vector3 place)
    {
        // Far ahead: whoever is there already sees no coin appear before it, and does not turn back for the last one.
        if (IsAtLastCoin) { return Vector3.Dot(player.Position - place, player.Forward); }
        if ((place - player.Position).IsShorter(nearest)) { return DistanceFromNext(place) + 1000; }
        // At the sight the coins lead round: they would lie to both sides of its middle by turns.
        return journey.IsAtSight ? ((place - (player.Position + (player.Forward * stride))) with { Y = 0 }).Length() : DistanceFromNext(place);
    }

    private float DistanceFromNext(Vector3 place) => ((place - Next) with { Y = 0 }).Length();
}
