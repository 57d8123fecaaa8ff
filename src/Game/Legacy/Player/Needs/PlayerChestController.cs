/// <summary>How the older generation's player opens chests: with a key, or for an advertisement.</summary>
public sealed class PlayerChestController : Component
{
    private readonly HashSet<Chest> nearChests = [];
    private ChestManager.Reward? firstReward;
    private bool isRepeatOffered;
    private int curChestLootCount;

    /// <param name="reward">None if the chest stays closed.</param>
    /// <param name="isRepeatOffered">The chest holds something more.</param>
    public delegate void LootEndHandler(ChestManager.Reward? reward, bool isRepeatOffered);

    public static event EventHandler? NearChestsUpdated;

    public static event EventHandler<ChestLootedEventArgs>? ChestLooted;

    /// <summary>The nearest within reach.</summary>
    public Chest? ChestToOpen { get; private set; }

    public bool HasChestToOpen => ChestToOpen.Exists();

    /// <summary>An advertisement pays for what more there is.</summary>
    public bool CanLootAgain => curChestLootCount <= 1 && isRepeatOffered && HasChestToOpen && IsAdReady;

    private static ChestManager Manager => ChestManager.Required;

    private static bool HasKeys => ResourceManager_Legacy.Required.ChechHasResources(ResourceType.Key, 1);

    /// <summary>What lies in the land of a boss that is beaten is what it has guarded, also while it is on its way home.</summary>
    private bool IsHoard => BossZone.Instance is { } land
        && EnemySpawner_Legacy.Instance is { IsBossSpawned: false } or { BossSquad.IsBeaten: true }
        && ChestToOpen.OrNull() is { } chest
        && land.Contains(chest.Transform.Position);

    private static bool IsAdReady => AdsController.Required.AdLoadStates[AdsController.AdPlacement.rewarded];

    public bool CanOpenChest(bool withKey) => HasChestToOpen && (withKey ? HasKeys : IsAdReady);

    public void OpenChest(bool withKey, LootEndHandler endCallback)
    {
        if (!CanOpenChest(withKey)) { endCallback(null, false); }
        else if (withKey) { ClaimReward(withKey: true, endCallback); }
        else
        {
            AdsController.Required.ShowAd(isRewarded: true, isWatched =>
            {
                if (isWatched) { ClaimReward(withKey: false, endCallback); }
                else { endCallback(null, false); }
            });
        }
    }

    public void LootAgain(LootEndHandler endCallback) => ClaimReward(withKey: false, endCallback);

    /// <summary>The chest goes, if anything was taken from it.</summary>
    public void EndLooting()
    {
        if (curChestLootCount == 0) { return; }
        (firstReward, isRepeatOffered, curChestLootCount) = (null, false, 0);
        if (!ChestToOpen.Exists()) { return; }
        nearChests.Remove(ChestToOpen);
        ChestToOpen.OpenAndUnspawn();
        ChooseChest();
    }

    protected override void OnUpdate()
    {
        // Whoever was still running when it stopped for a chest may be past it by now.
        if (Window.CurWindow is ChestWindow { IsOpened: true }) { return; }
        EndLooting();
        if (ChestSpawner.Instance is not { } spawner) { return; }
        bool isChanged = nearChests.RemoveWhere(static chest => chest.SpawnData is null) > 0;
        foreach (var chest in spawner.SpawnedObjects)
        {
            bool isNear = (chest.Transform.Position - Transform.Position).IsShorter(Manager.interactionRange);
            isChanged |= isNear ? nearChests.Add(chest) : nearChests.Remove(chest);
        }
        if (isChanged) { ChooseChest(); }
    }

    private void ChooseChest()
    {
        ChestToOpen = null;
        float nearest = float.MaxValue;
        foreach (var chest in nearChests)
        {
            float distance = Vector3.DistanceSquared(chest.Transform.Position, Transform.Position);
            if (distance < nearest) { (ChestToOpen, nearest) = (chest, distance); }
        }
        NearChestsUpdated?.Invoke(this, EventArgs.Empty);
    }

    private void ClaimReward(bool withKey, LootEndHandler endCallback)
    {
        bool isFirst = curChestLootCount == 0;
        if (Manager.LootChest(!isFirst, firstReward is { quality: Quality.Rare }, IsHoard) is not { } reward)
        {
            endCallback(null, false);
            return;
        }
        if (withKey) { ResourceManager_Legacy.Required.SpendResource(ResourceType.Key, 1); }
        curChestLootCount++;
        bool isOffered = isFirst && withKey && HasChestToOpen && IsAdReady && Dice.Float(0, 100) < Manager.repeatedLootChance;
        if (isFirst) { (firstReward, isRepeatOffered) = (reward, isOffered); }
        ChestLooted?.Invoke(this, new ChestLootedEventArgs(curChestLootCount, reward));
        endCallback(reward, isOffered);
    }

    /// <param name="curChestLootCount">How often this chest has been looted by now.</param>
    /// <param name="reward">What came out of it.</param>
    public readonly record struct ChestLootedEventArgs(int curChestLootCount, ChestManager.Reward reward);
}
