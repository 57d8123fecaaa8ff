/// <summary>
/// Which coin the quest's card names: the nearest one, but rather one that the player sees than one for which it has to turn
/// round, and on the way to a sight none that leads back. It keeps to that as long as the player goes for it: nobody can follow
/// a way that jumps.
/// </summary>
public sealed class CoinChoice(FindCoinsQuestBase quest, PlayerMovementModel player)
{
    /// <summary>Metres within which one is picked up first, unless it lies behind the player and leads back.</summary>
    private const float reach = 40;

    /// <summary>Metres within which one that shines ahead is nearer than all others, in effect.</summary>
    private const float atHand = 8;

    /// <summary>Cosine of the angle from straight ahead within which one sees it.</summary>
    private const float inView = 0.7f;

    /// <summary>Metres that one goes farther ahead, at most, rather than turn aside.</summary>
    private const float mostTurn = 20;

    /// <summary>Degrees from straight ahead within which one goes there.</summary>
    private const float course = 60;

    /// <summary>Degrees per second at which one turns to what one has read of.</summary>
    private const float turning = 20;

    /// <summary>Metres to a coin at which one has been there, and at which one has gone on without it.</summary>
    private const float beside = 6, beyond = 12;

    /// <summary>Seconds within which whoever wants the coin that was named turns to it.</summary>
    private const float patience = 3;

    private readonly QuestGoal<ResourceSpawnPoint> goal = new();

    /// <summary>The last coin that the player has been at without picking it up.</summary>
    private ResourceSpawnPoint? passed;

    /// <summary>When the player last went for the coin that was named, or was in a fight.</summary>
    private float followedAt;

    /// <summary>Degrees by which it looked aside from that when the way was asked last, and when that was.</summary>
    private (float Angle, float Time) aside;

    /// <param name="place">Where the player is.</param>
    /// <param name="trail">Null if any coin will do.</param>
    public Vector3? Choose(Vector3 place, CoinTrail? trail)
    {
        // Whoever stands looks into the picture, wherever a fight has turned its body.
        var view = player.CurSpeed > 1 ? player.Forward : (player.cameraForward with { Y = 0 }).Normalized();
        var named = goal.Chosen;
        bool isFollowing = IsFollowing(place, view);
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            if (!point.HasCoin || !quest.IsOpen(point.Position)) { continue; }
            float distance = Vector3.Distance(point.Position, place);
            if (point == named && distance < beside) { passed = point; }
            float ahead = Vector3.Dot(point.Position - place, view);
            bool isSeen = distance < reach && ahead > distance * inView;
            // Whoever has one before its eyes does not understand that the way leads to another.
            bool isOffered = isFollowing
                ? isSeen && distance < atHand
                : isSeen || trail is null || trail.LeadsTo(point.Position) || (distance < reach && trail.LeadsOn(place, point.Position));
            if (!isOffered && point != goal.Chosen) { continue; }
            // Nobody is sent back for one that it has swum past.
            bool isPassed = point == passed && distance > beyond;
            if (isPassed) { passed = null; }
            goal.Offer(point, distance, FindDetour(point, distance, ahead, isSeen), isPassed);
        }
        if (goal.Choose() != named) { followedAt = Time.Now; }
        return goal.Chosen?.Position;
    }

    /// <summary>Nobody turns to a coin in a fight.</summary>
    public void Wait() => followedAt = Time.Now;

    /// <summary>The quest is over.</summary>
    public void Forget() => goal.Forget();

    /// <summary>The player looks at the coin that was named, turns to it, or has only just read of it.</summary>
    private bool IsFollowing(Vector3 place, Vector3 view)
    {
        if (goal.Chosen is not { HasCoin: true } named || (named == passed && (named.Position - place).IsLonger(beyond))) { return false; }
        float angle = Angles.Between(view, ((quest.Turn ?? named.Position) - place) with { Y = 0 });
        bool isTurning = angle < aside.Angle - (turning * (Time.Now - aside.Time));
        aside = (angle, Time.Now);
        if (isTurning || angle < course) { followedAt = Time.Now; }
        return Time.Now - followedAt < patience;
    }

    /// <summary>Metres that one would rather go to another: nobody turns round while one lies ahead.</summary>
    private float FindDetour(ResourceSpawnPoint point, float distance, float ahead, bool isSeen)
    {
        if (point == goal.Chosen) { return 0; }
        // As near, in effect, as the one that was named.
        if (isSeen) { return goal.Chosen is null ? 0 : -distance / 2; }
        float behind = MathF.Max(-ahead, 0);
        return behind + MathF.Min(distance + behind, mostTurn);
    }
}
