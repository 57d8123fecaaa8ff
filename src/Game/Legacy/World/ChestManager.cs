/// <summary>What chests hold.</summary>
public sealed class ChestManager : ManagerSingleton<ChestManager>
{
    [Save] public Dictionary<ChestRewardType, float> curRewardTypePriorities = [];
    [Save] public HashSet<ChestRewardType> receivedRewards = [];

    /// <summary>Number of the next chest.</summary>
    [Save] public int chestOpenNumber = 1;

    /// <summary>
    /// The queue keeps the order in which numbers came in.
    /// </summary>
    [Save] public Queue<int> blockedSpawnPointsQueue = [];
    [Save] public HashSet<int> blockedSpawnPointsHashSet = [];

    /// <summary>
    /// Nothing is prepared here: without saved values the collections are empty and the chest
    /// number is 1.
    /// </summary>
    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
