/// <summary>The older generation's purse, and what its finds are like.</summary>
public sealed class ResourceManager_Legacy : ResourceManagerBase<ResourceManager_Legacy>
{
    // Experience for finds that lay in the world.
    public ModChar forestGemExperience = new(0);
    public ModChar forestScrollExperience = new(0);
    public ModChar forestKeyExperience = new(0);

    [Save] public Dictionary<ResourceType, int> _accumulatedResources = [];

    public static event EventHandler<ResourceAddedEventArgs>? ResourceAdded;

    public static event EventHandler<ResourceSpentEventArgs>? ResourceSpent;

    public override IPlayerBody? Picker => PlayerSpawner_Legacy.Player;

    /// <summary>All that was ever added, spent or not.</summary>
    [Save] public Dictionary<ResourceType, int> AcquiredResourcesTotally { get; set; } = [];

    /// <summary>Height of the arc in which a gift flies to whom it is for.</summary>
    public float TransferHeight { get; set; } = 2;

    public float TransferEndDistance { get; set; } = 1;

    /// <summary>Seconds.</summary>
    public float TransferTime { get; set; } = 0.65f;

    /// <summary>Percentage of its size with which it arrives.</summary>
    public float TransferEndScalePerc { get; set; } = 30;

    /// <summary>Percentage of the way after which it shrinks.</summary>
    public float TransferScalingStartDistancePerc { get; set; } = 50;

    /// <summary>Where a gift is on its way to whom it is for, and which part of its size is left.</summary>
    /// <param name="part">Of the time that it takes.</param>
    public (Vector3 Place, float Size) GetTransferPose(Vector3 start, Vector3 end, float part)
    {
        var place = Vector3.Lerp(start, end, part) + new Vector3(0, TransferHeight * MathUtils.LerpByParabola(part), 0);
        float shrinkingStart = TransferScalingStartDistancePerc / 100;
        float shrinking = shrinkingStart >= 1 ? 0 : Math.Clamp((part - shrinkingStart) / (1 - shrinkingStart), 0, 1);
        return (place, float.Lerp(1, TransferEndScalePerc / 100, shrinking));
    }

    public bool ChechHasResources(ResourceType type, int amount) => _accumulatedResources.GetValueOrDefault(type) >= amount;

    /// <summary>Adds the amount, whatever its sign.</summary>
    /// <param name="type">What it is.</param>
    /// <param name="amount">How much of it.</param>
    /// <param name="origin">Where it comes from.</param>
    /// <param name="resource">What the player has picked up, if that was it.</param>
    public void AddResource(ResourceType type, int amount, ResourceOrigin origin, Resource? resource = null)
    {
        amount = Math.Abs(amount);
        Change(_accumulatedResources, type, amount);
        Change(AcquiredResourcesTotally, type, amount);
        ResourceAdded?.Invoke(this, new ResourceAddedEventArgs(type, amount, origin, resource));
    }

    /// <summary>Spends the amount, whatever its sign, even if there is less: who sells asks first.</summary>
    public void SpendResource(ResourceType type, int amount)
    {
        amount = -Math.Abs(amount);
        Change(_accumulatedResources, type, amount);
        ResourceSpent?.Invoke(this, new ResourceSpentEventArgs(type, amount));
    }

    public void AddResources(Dictionary<ResourceType, int> resources, ResourceOrigin origin)
    {
        foreach (var (type, amount) in resources) { AddResource(type, amount, origin); }
    }

    /// <summary>There is one luck for all finds.</summary>
    protected override float ApplyLuck(float chance) => PlayerManager.Required.ApplyLuck(chance);

    protected override void AddCoins(int amount, ResourceOrigin origin) => AddResource(ResourceType.Coin, amount, origin);

    private static void Change(Dictionary<ResourceType, int> counts, ResourceType type, int amount) =>
        counts[type] = counts.GetValueOrDefault(type) + amount;

    /// <param name="type">What was added.</param>
    /// <param name="amount">Never negative.</param>
    /// <param name="origin">Where it comes from.</param>
    /// <param name="resource">None for what did not lie in the world.</param>
    public readonly record struct ResourceAddedEventArgs(ResourceType type, int amount, ResourceOrigin origin, Resource? resource);

    /// <param name="type">What was spent.</param>
    /// <param name="amount">Never positive.</param>
    public readonly record struct ResourceSpentEventArgs(ResourceType type, int amount);
}
