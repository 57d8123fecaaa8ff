using System.Linq;

/// <summary>To bring somebody hungry what it likes.</summary>
public abstract class GivingQuest_Legacy : Quest_Legacy
{
    /// <summary>Metres within which one sees what it would like.</summary>
    private const float sight = 14;

    /// <summary>Whose wish the player has seen.</summary>
    private SquadSpawnData? host;

    /// <summary>Somebody has got what it likes for whom this quest does not ask.</summary>
    public static event Action<Quest>? GaveToOther;

    /// <summary>Whoever has a companion needs no other.</summary>
    public override bool CanBeStarted => base.CanBeStarted && !HasCompanion && Hungry.Any();

    protected static IEnumerable<SquadSpawnData> Hungry => (AllySpawner.Instance?.HungryAllySpawnDatas ?? []).Where(IsInReach);

    /// <summary>A gift to it is what the quest asks for.</summary>
    protected abstract bool IsHost(NPC_Legacy ally);

    /// <summary>Also while the way leads to what it likes.</summary>
    protected override bool LeadsTo(IMapObject thing) => thing == host || base.LeadsTo(thing);

    protected override void BeforeStart()
    {
        PlayerGiftGiver.GaveGift += OnGaveGift;
        PlayerFlockFeeder_Legacy.FeedingStarted += OnFeedingStarted;
    }

    protected override void OnEnd()
    {
        PlayerGiftGiver.GaveGift -= OnGaveGift;
        PlayerFlockFeeder_Legacy.FeedingStarted -= OnFeedingStarted;
    }

    /// <summary>To the hungry one, from there to what it likes, and with that in the mouth back.</summary>
    protected Vector3? FindWay(IEnumerable<SquadSpawnData> hungry, Vector3 place)
    {
        var neighbours = hungry.ToList();
        var pleased = neighbours.FindAll(static one => Carried is { } gift && WishOf(one) == gift);
        if (pleased.Count > 0) { return FindNearest(pleased, place); }
        host = neighbours.Find(one => (one.GetWorldPosition() - place).IsShorter(sight)) ?? neighbours.Find(one => one == host);
        return (host is null ? null : FindFood(WishOf(host), place)) ?? FindNearest(neighbours, place);
    }

    private static ItemTypeId WishOf(SquadSpawnData ally) => AllyDemandGenerator.Instance?.AllyToDemand.GetValueOrDefault(ally) ?? ItemTypeId.None;

    private void OnGaveGift(object? sender, PlayerGiftGiver.GiftEventArgs args)
    {
        if (IsHost(args.npc)) { Complete(); }
        else { GaveToOther?.Invoke(this); }
    }

    /// <summary>A cub, too, shows what it would like.</summary>
    private void OnFeedingStarted(object? sender, PlayerFlockFeeder_Legacy.FeedingStartedArgs args)
    {
        if (args.eater is FamilyMember { Scheme.IsAdult: false }) { GaveToOther?.Invoke(this); }
    }
}
