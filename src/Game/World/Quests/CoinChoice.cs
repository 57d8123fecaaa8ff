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

    /// <summary>Metres to a coin at which one has been there, and at which one has gone on without it.</summary>
    private const float beside = 6, beyond = 12;

    private readonly QuestGoal<ResourceSpawnPoint> goal = new();

    /// <summary>The last coin that the player has been at without picking it up.</summary>
    private ResourceSpawnPoint? passed;

    /// <param name="place">Where the player is.</param>
    /// <param name="trail">Null if any coin will do.</param>
    public Vector3? Choose(Vector3 place, CoinTrail? trail)
    {
        // As in the picture, wherever a fight or a step aside has turned the body.
        var view = (player.cameraForward with { Y = 0 }).Normalized();
        var named = goal.Chosen;
        goal.Follow(place, quest.Turn ?? named?.Position);
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            if (!point.HasCoin || !quest.IsOpen(point.Position)) { continue; }
            float distance = Vector3.Distance(point.Position, place);
            if (point == named && distance < beside) { passed = point; }
            float ahead = Vector3.Dot(point.Position - place, view);
            bool isSeen = distance < reach && ahead > distance * inView;
            bool isOffered = isSeen || trail is null || trail.LeadsTo(point.Position) || (distance < reach && trail.LeadsOn(place, point.Position));
            if (!isOffered && point != goal.Chosen) { continue; }
            // Nobody is sent back for one that it has swum past.
            bool isPassed = point == passed && distance > beyond;
            if (isPassed) { passed = null; }
            goal.Offer(point, distance, FindDetour(point, distance, ahead, isSeen), isPassed, isAtHand: isSeen && distance < atHand);
        }
        return goal.Choose()?.Position;
    }

    /// <summary>The quest is over.</summary>
    public void Forget() => goal.Forget();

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
