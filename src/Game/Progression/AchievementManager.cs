/// <summary>Keeps the achievements' progress.</summary>
public sealed class AchievementManager : ManagerSingleton<AchievementManager>
{
    /// <summary>
    /// As a set it holds an id once, however often the same kind is added.
    /// </summary>
    [Save] public HashSet<string> defeatedEnemySchemeIds = [];
    [Save] public HashSet<ItemTypeId> giftedFoodTypes = [];
    [Save] public HashSet<string> joinedAllySchemeIds = [];
    /// <summary>
    /// Each achievement id has one entry, so writing a newer figure through the indexer replaces
    /// the older one instead of adding to it.
    /// </summary>
    [Save] public Dictionary<string, float> achievementIdToCurProgress = [];
    [Save] public HashSet<Quality> acquiredTalentQualities = [];
    [Save] public bool hasGivenGiftToResident;
    [Save] public bool hasSavedResidentFromSkirmish;

    protected override void OnManagerInitialize() => throw new NotImplementedException();

    protected override void OnManagerDestroy() => throw new NotImplementedException();
}
