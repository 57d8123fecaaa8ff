/// <summary>
/// What a creature strikes the player with next: plain bites, now and then its kind's own blow, and after some blows at once
/// the one that follows them.
/// </summary>
public sealed class BlowOrder(Npc npc, PlayerModel player)
{
    /// <summary>Plain bites between two of its kind's own blows, as long as the player has just come to know them.</summary>
    private const int bitesAtFirst = 2;

    /// <summary>Levels later there is only one bite between them. Champions never make more.</summary>
    private const int levelsToLearn = 8;

    /// <summary>Seconds after which a blow that follows another comes no more, if nobody is left to fight.</summary>
    private const float patience = 0.8f;

    private int bitesLeft;
    private float secondsLeft;

    /// <summary>What follows the last blow at once, if anything.</summary>
    public Blow? FollowUp { get; private set; }

    /// <summary>Its kind's own blow, if it is time for one and the player has the level for it.</summary>
    public Blow? Own =>
        bitesLeft == 0 && npc.Archetype.blow is { } blow && !npc.NpcModel.scheme.IsOutgrown && (IsChampion || player.progress.level >= blow.Level) ? blow : null;

    private bool IsChampion => npc.NpcModel.scheme.rank == NpcRank.MiniBoss;

    public void Restart() => (bitesLeft, FollowUp) = (IsChampion ? 0 : 1, null);

    public void BreakOff() => FollowUp = null;

    /// <summary>Time goes by without an attack.</summary>
    public void Wait(float deltaTime)
    {
        secondsLeft -= deltaTime;
        if (secondsLeft <= 0) { FollowUp = null; }
    }

    /// <summary>Chooses for an attack that begins now. Without a result it just bites.</summary>
    /// <param name="isAtPlayer">Others are only bitten.</param>
    /// <param name="isFar">Only who shoots at it gets there.</param>
    /// <param name="isBeside">Its mouth does not get there.</param>
    public Blow? Next(bool isAtPlayer, bool isFar, bool isBeside)
    {
        var blow = FollowUp;
        if (blow is null && isAtPlayer)
        {
            blow = Own is { } own && own.Rush > 0 == isFar && (own.Sweep > 0 || !isBeside) ? own : null;
            if (blow is null) { bitesLeft = Math.Max(bitesLeft - 1, 0); }
            else { bitesLeft = IsChampion || player.progress.level >= blow.Level + levelsToLearn ? 1 : bitesAtFirst; }
        }
        (FollowUp, secondsLeft) = (blow?.Next, patience);
        return blow;
    }
}
