/// <summary>To give a gift to any ally. Whoever has a companion needs no other.</summary>
public sealed class GiftQuest_Legacy : GivingQuest_Legacy
{
    /// <summary>For those whom an ally has joined before.</summary>
    public int minLevelAfterCompanion = 7;

    public override bool CanBeStarted => base.CanBeStarted && !HasCompanion;

    protected override int MaxTargetValueAvailable => AllySpawner.Instance?.HungryAllySpawnDatas.Count ?? 0;

    protected override int MinLevel
    {
        get
        {
            foreach (int count in AllyManager.Required.allyIdToJoinCount.Values)
            {
                if (count >= 1) { return minLevelAfterCompanion; }
            }
            return base.MinLevel;
        }
    }

    public override Vector3? FindNearest(Vector3 place) => FindWay(AllySpawner.Instance?.HungryAllySpawnDatas, place);

    /// <summary>After a restart others live in the forest.</summary>
    public override bool CanResume(string subject) => MaxTargetValueAvailable > 0;

    protected override void BeforeStart() => PlayerGiftGiver.GaveGift += OnGaveGift;

    protected override void OnEnd() => PlayerGiftGiver.GaveGift -= OnGaveGift;

    private void OnGaveGift(object? sender, PlayerGiftGiver.GiftEventArgs args) => Complete();
}
