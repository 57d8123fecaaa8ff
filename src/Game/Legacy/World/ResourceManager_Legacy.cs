/// <summary>The older generation's purse.</summary>
public sealed class ResourceManager_Legacy : ManagerSingleton<ResourceManager_Legacy>
{
    [Save] public Dictionary<ResourceType, int> _accumulatedResources = [];

    public static event EventHandler<ResourceAddedEventArgs>? ResourceAdded;

    public static event EventHandler<ResourceSpentEventArgs>? ResourceSpent;

    /// <summary>All that was ever added, spent or not.</summary>
    [Save] public Dictionary<ResourceType, int> AcquiredResourcesTotally { get; set; } = [];

    public bool ChechHasResources(ResourceType type, int amount) => _accumulatedResources.GetValueOrDefault(type) >= amount;

    /// <summary>Adds the amount, whatever its sign.</summary>
    public void AddResource(ResourceType type, int amount, ResourceOrigin origin)
    {
        amount = Math.Abs(amount);
        Change(_accumulatedResources, type, amount);
        Change(AcquiredResourcesTotally, type, amount);
        ResourceAdded?.Invoke(this, new ResourceAddedEventArgs(type, amount, origin));
    }

    /// <summary>Spends the amount, whatever its sign, even if there is less: who sells asks first.</summary>
    public void SpendResource(ResourceType type, int amount)
    {
        amount = -Math.Abs(amount);
        Change(_accumulatedResources, type, amount);
        ResourceSpent?.Invoke(this, new ResourceSpentEventArgs(type, amount));
    }

    protected override void OnManagerInitialize() => Quest.Completed += OnQuestCompleted;

    protected override void OnManagerDestroy() => Quest.Completed -= OnQuestCompleted;

    private static void Change(Dictionary<ResourceType, int> counts, ResourceType type, int amount) =>
        counts[type] = counts.GetValueOrDefault(type) + amount;

    private void OnQuestCompleted(Quest quest)
    {
        if (quest.Reward.Coins > 0) { AddResource(ResourceType.Coin, quest.Reward.Coins, ResourceOrigin.Quest); }
    }

    public readonly record struct ResourceAddedEventArgs(ResourceType type, int amount, ResourceOrigin origin);

    /// <param name="type">What was spent.</param>
    /// <param name="amount">Never positive.</param>
    public readonly record struct ResourceSpentEventArgs(ResourceType type, int amount);
}
