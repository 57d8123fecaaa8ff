/// <summary>
/// To pick up coins that lie in the world. The way to them may lead to a sight: then it goes from coin to coin, and to the last
/// one there. Others on the way count as well, but not what somebody loses or pays.
/// </summary>
public abstract class FindCoinsQuestBase : Quest
{
    /// <summary>Metres to go before one comes to a sight: less is no journey, and for more the coins would not last.</summary>
    private const float shortestTrail = 45, longestTrail = 150;

    /// <summary>Metres from where the next coin should lie within which one will do, and by which it may be farther from the sight.</summary>
    private const float wayside = 30, tolerance = 10;

    /// <summary>Metres within which one is picked up first, unless it lies behind the player and leads back.</summary>
    private const float reach = 40;

    /// <summary>Cosine of the angle from straight ahead within which one sees it.</summary>
    private const float inView = 0.7f;

    /// <summary>Metres that one goes farther ahead, at most, rather than turn aside.</summary>
    private const float mostTurn = 20;

    /// <summary>Metres to a coin at which one has been there, and at which one has gone on without it.</summary>
    private const float beside = 6, beyond = 12;

    /// <summary>Seconds within which whoever wants the coin that was named turns to it, and metres that all others would rather go to another.</summary>
    private const float patience = 3, reluctance = 6;

    /// <summary>Metres from the player within which none is laid for it while there is another place: whoever wakes there would have it before it moves.</summary>
    private const float nearest = 7;

    /// <summary>Metres from one coin to the next at the sight.</summary>
    private const float stride = 20;

    /// <summary>Coins that lie in a line before the player, and the least metres from one to the next.</summary>
    private const int outlook = 3;
    private const float shortestStep = 6;

    /// <summary>Metres around a place within which its ground is looked for.</summary>
    private const float groundReach = 20;

    /// <summary>Seconds after which a place of the line may be another one: until then the card may still know it.</summary>
    private const float oblivion = 30;

    /// <summary>Metres on both sides of the way within which no coins lie at first but those that the player sees.</summary>
    private const float verge = 40;

    /// <summary>Metres from the sight at which whoever has been there has gone on.</summary>
    private const float farAway = 60;

    /// <summary>Seconds until a sight is worth another journey.</summary>
    private const float rest = 5400;

    private readonly QuestGoal<ResourceSpawnPoint> goal = new();
    private readonly LostFind lostFind = new();
    private readonly NavPath way = new();

    /// <summary>Where the coins lie that lead to the sight, the nearest one first.</summary>
    private readonly List<ResourceSpawnPoint> line = [];

    private readonly Timer looking = new(1, Timer.StartState.Expired);
    private PlayerMovementModel playerMovement = null!;
    private bool hasArrived;

    /// <summary>The last coin that the player has been at without picking it up.</summary>
    private ResourceSpawnPoint? passed;

    /// <summary>When the player last had the coin that was named before its eyes, or was in a fight.</summary>
    private float seenAt;

    /// <summary>Where the next coin should lie: those to go divide evenly what is left of the way.</summary>
    private Vector3? next;

    private float doneAt = float.NegativeInfinity;

    /// <summary>The player has seen the sight: it is not sent back for a last coin.</summary>
    private bool hasGoneOn;

    /// <summary>Coins that spring up where the trail ends.</summary>
    public int Treasure { get; init; }

    /// <summary>From above, where the way from coin to coin leads. Without it always to the nearest one.</summary>
    public Vector2? Sight { get; init; }

    /// <summary>Metres around the sight within which one has come to it.</summary>
    public float Arrival { get; init; } = 25;

    public override bool CanBeStarted => base.CanBeStarted && (Sight is null || (Time.Now - doneAt > rest && WayLeft(playerMovement.Position) is > shortestTrail and < longestTrail));

    protected override int MaxTargetValueAvailable => int.MaxValue;

    private bool IsOnTrail => Sight is not null && !hasGoneOn && IsInProgress;

    private bool IsAtSight => WayLeft(playerMovement.Position) == 0;

    /// <summary>The way leads to the sight itself.</summary>
    private bool IsAtLastCoin => IsOnTrail && CurProgress + 1 >= MaxProgress;

    public void Construct(PlayerMovementModel playerMovement) => this.playerMovement = playerMovement;

    /// <summary>Along the way to the sight.</summary>
    public override Vector3? FindNearest(Vector3 place)
    {
        if (IsOnTrail && next is null) { LayNextCoin(); }
        float wayLeft = WayLeft(place);
        // Whoever stands looks into the picture, wherever a fight has turned its body.
        var view = playerMovement.CurSpeed > 1 ? playerMovement.Forward : (playerMovement.cameraForward with { Y = 0 }).Normalized();
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            float distance = Vector3.Distance(point.Position, place);
            float way = WayLeft(point.Position);
            float ahead = Vector3.Dot(point.Position - place, view);
            // Whoever has one before its eyes does not understand that the way leads to another.
            bool isSeen = ahead > distance * inView;
            if (point == goal.Chosen || (distance < reach && (way <= wayLeft || isSeen))) { way = 0; }
            if (point.Owner is not { type: ResourceType.Coin } || !IsFarEnough(way) || !IsOpen(point.Position)) { continue; }
            // Nobody is sent back for one that it has swum past.
            bool isPassed = point == passed && distance > beyond;
            if (isPassed) { passed = null; }
            goal.Offer(point, distance, FindDetour(point, distance, ahead, isSeen), isPassed);
        }
        var named = goal.Chosen;
        if (goal.Choose() != named) { seenAt = Time.Now; }
        return goal.Chosen?.Position;
    }

    /// <summary>Whoever wakes at the sight has seen it.</summary>
    protected override void Resume(string subject) => hasGoneOn = IsAtSight;

    protected override void OnUpdate()
    {
        if (IsInProgress && QuestSpawner.Instance is { IsPlayerInCombat: true }) { seenAt = Time.Now; }
        if (IsInProgress && !hasGoneOn)
        {
            float way = WayLeft(playerMovement.Position);
            hasArrived |= way == 0;
            hasGoneOn = hasArrived && way > farAway;
        }
        if (!IsOnTrail) { return; }
        looking.Tick(Time.Delta);
        if (!looking.Expired) { return; }
        looking.Restart();
        LayNextCoin();
    }

    protected override void OnEnd()
    {
        goal.Forget();
        if (CurProgress.NearlyEqual(MaxProgress)) { doneAt = Time.Now; }
        hasArrived = hasGoneOn = false;
        next = null;
        line.Clear();
        ClearOldLines();
        lostFind.Begin();
    }

    /// <summary>Over which ground the coins lead.</summary>
    protected virtual int Areas => NavAreas.All;

    /// <summary>The player may go there.</summary>
    protected virtual bool IsOpen(Vector3 place) => true;

    protected abstract void LayCoin(ResourceSpawnPoint point);

    /// <summary>Takes up those that the player does not see.</summary>
    protected abstract void ClearCoins(Func<ResourceSpawnPoint, bool> isThere);

    /// <summary>Coins spring up to all sides, and wait for the player.</summary>
    protected abstract void ShowTreasure(Vector3 place, int coins);

    /// <summary>One find is one, however much it is worth.</summary>
    protected void OnPickCoin(ResourceOrigin origin)
    {
        if (!lostFind.Counts(origin)) { return; }
        next = null;
        CurProgress++;
        if (!IsInProgress && Treasure > 0) { ShowTreasure(playerMovement.Position + (playerMovement.Forward * 3), Treasure); }
    }

    private float WayLeft(Vector3 place) => Sight is { } sight && !hasGoneOn ? MathF.Max(Vector2.Distance(new Vector2(place.X, place.Z), sight) - Arrival, 0) : 0;

    /// <summary>The way does not lead to coins that lie about where the player is already.</summary>
    /// <param name="rest">Metres from a coin to the sight.</param>
    private bool IsFarEnough(float rest) => !IsOnTrail || rest <= (IsAtLastCoin ? 0 : WayLeft(FindNext()) + tolerance);

    private Vector3 FindNext() =>
        next ??= Vector3.Lerp(playerMovement.Position, new Vector3(Sight!.Value.X, playerMovement.Position.Y, Sight.Value.Y), 1 / MathF.Max(MaxProgress - CurProgress, 1));

    /// <summary>Metres that one would rather go to another: nobody turns round while one lies ahead.</summary>
    private float FindDetour(ResourceSpawnPoint point, float distance, float ahead, bool isSeen)
    {
        if (point == goal.Chosen)
        {
            if (distance < beside) { passed = point; }
            if (isSeen) { seenAt = Time.Now; }
            // It would change in each fight.
            return Time.Now - seenAt > patience ? reluctance : 0;
        }
        float behind = MathF.Max(-ahead, 0);
        return isSeen ? 0 : behind + MathF.Min(distance + behind, mostTurn);
    }

    /// <summary>Coins all around would lead to and fro, and the last one be found far from the sight.</summary>
    private void ClearWay()
    {
        var (start, end) = (playerMovement.Position with { Y = 0 }, new Vector3(Sight!.Value.X, 0, Sight.Value.Y));
        ClearCoins(point => IsNearWay(point.Position with { Y = 0 }));

        bool IsNearWay(Vector3 place) => Vector3.Distance(place, place.ProjectOnLineSegment(start, end)) < verge;
    }

    /// <summary>
    /// A few coins along the way that the player has to go, so far from each other that those to find divide it evenly. The
    /// places where coins lie by themselves are too far apart for that: they led to and fro.
    /// </summary>
    private void LayLine()
    {
        line.RemoveAll(static point => point.IsFree);
        var place = playerMovement.Position;
        if (line.Count > 0 && Vector3.Distance(line[0].Position, place) + WayLeft(line[0].Position) > WayLeft(place) + mostTurn) { line.Clear(); }
        ClearOldLines();
        if (FindEnd() is not { } end || !Navigation.FindNearest(end.Position, groundReach, out var goal, Areas)) { return; }
        float lift = end.Position.Y - goal.Position.Y;
        // The last one lies at the sight itself.
        for (float left = MaxProgress - CurProgress - line.Count; left > 1 && line.Count < outlook; left--)
        {
            if (!Navigation.FindNearest(line.Count > 0 ? line[^1].Position : place, groundReach, out var start, Areas)
                || !Navigation.FindPath(start.Position, goal.Position, Areas, way) || way.Status != PathStatus.Complete) { return; }
            float step = MathF.Max(way.Length / left, shortestStep);
            if (way.Length < step + shortestStep || !Navigation.FindNearest(way.PointAt(step), groundReach, out var ground, Areas) || !IsOpen(ground.Position)) { return; }
            var point = ResourceSpawnPoint.Instances.Find(static point => point.IsOfLine && point.IsFree && Time.Now - point.FreeTime > oblivion)
                ?? new SceneObject("Line of coins").Add(new ResourceSpawnPoint { IsOfLine = true });
            point.Transform.Position = ground.Position + new Vector3(0, lift, 0);
            LayCoin(point);
            line.Add(point);
        }
    }

    /// <summary>Whoever leaves the way, or gives the quest up, would have more and more of them lying about.</summary>
    private void ClearOldLines() => ClearCoins(point => point.IsOfLine && !line.Contains(point));

    /// <summary>Of the places for coins at the sight the one nearest to its middle.</summary>
    private ResourceSpawnPoint? FindEnd()
    {
        ResourceSpawnPoint? end = null;
        float least = Arrival;
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            float distance = Vector2.Distance(new Vector2(point.Position.X, point.Position.Z), Sight!.Value);
            if (!point.IsOfLine && distance < least) { (end, least) = (point, distance); }
        }
        return end;
    }

    /// <summary>Nothing may lie there, or the player may have taken it before.</summary>
    private void LayNextCoin()
    {
        if (next is null) { ClearWay(); }
        LayLine();
        var middle = FindNext();
        // At the sight the coins lead round: they would lie to both sides of its middle by turns.
        Vector3? ahead = IsAtSight ? playerMovement.Position + (playerMovement.Forward * stride) : null;
        ResourceSpawnPoint? best = null;
        float least = float.MaxValue;
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            var place = point.Position;
            if (!IsFarEnough(WayLeft(place)) || !IsOpen(place)) { continue; }
            float distance = ((place - middle) with { Y = 0 }).Length();
            if (point.Owner is { type: ResourceType.Coin } && (IsAtLastCoin || distance < wayside)) { return; }
            // Far ahead: whoever is there already sees no coin appear before it, and does not turn back for the last one.
            if (IsAtLastCoin) { distance = Vector3.Dot(playerMovement.Position - place, playerMovement.Forward); }
            else if ((place - playerMovement.Position).IsShorter(nearest)) { distance += 1000; }
            else if (ahead is { } near) { distance = ((place - near) with { Y = 0 }).Length(); }
            if (point.IsFree && distance < least) { (best, least) = (point, distance); }
        }
        if (best is not null) { LayCoin(best); }
    }
}
