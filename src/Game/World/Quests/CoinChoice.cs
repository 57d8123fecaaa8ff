/// <summary>
/// Which coin the quest's card names: the nearest one, but rather one that the player sees than one for which it has to turn
/// round, and on the way to a sight none that leads back.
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

    /// <summary>Seconds within which whoever wants the coin that was named turns to it, and metres that all others would rather go to another.</summary>
    private const float patience = 3, reluctance = 6;

    private readonly QuestGoal<ResourceSpawnPoint> goal = new();

    /// <summary>The last coin that the player has been at without picking it up.</summary>
    private ResourceSpawnPoint? passed;

    /// <summary>When the player last had the coin that was named before its eyes, or was in a fight.</summary>
    private float seenAt;

    /// <param name="place">Where the player is.</param>
    /// <param name="trail">Null if any coin will do.</param>
    public Vector3? Choose(Vector3 place, CoinTrail? trail)
    {
        // Whoever stands looks into the picture, wherever a fight has turned its body.
        var view = player.CurSpeed > 1 ? player.Forward : (player.cameraForward with { Y = 0 }).Normalized();
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            if (point.Owner is not { type: ResourceType.Coin } || !quest.IsOpen(point.Position)) { continue; }
            float distance = Vector3.Distance(point.Position, place);
            float ahead = Vector3.Dot(point.Position - place, view);
            bool isSeen = ahead > distance * inView;
            // Whoever has one before its eyes does not understand that the way leads to another.
            bool isAtHand = distance < reach && (isSeen || trail?.LeadsOn(place, point.Position) == true);
            if (point != goal.Chosen && !isAtHand && trail?.LeadsTo(point.Position) == false) { continue; }
            // Nobody is sent back for one that it has swum past.
            bool isPassed = point == passed && distance > beyond;
            if (isPassed) { passed = null; }
            goal.Offer(point, distance, FindDetour(point, distance, ahead, isSeen), isPassed);
        }
        var named = goal.Chosen;
        if (goal.Choose() != named) { seenAt = Time.Now; }
        return goal.Chosen?.Position;
    }

    /// <summary>Nobody turns to a coin in a fight.</summary>
    public void Wait() => seenAt = Time.Now;

    /// <summary>The quest is over.</summary>
    public void Forget() => goal.Forget();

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
        // The next few steps lead to it in any case.
        if (isSeen && distance < atHand) { return -distance / 2; }
        float behind = MathF.Max(-ahead, 0);
        return isSeen ? 0 : behind + MathF.Min(distance + behind, mostTurn);
    }
}
