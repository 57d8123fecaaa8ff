/// <summary>Draws the coins and other finds to the player that it comes near, and puts them into its purse.</summary>
public abstract class PlayerResourcePickerBase<T> : Component where T : PlayerResourcePickerBase<T>
{
    private readonly Resource.PickEndCallback onPick;
    private IResourceManager resourceManager = null!;
    private IPlayerBody body = null!;

    protected PlayerResourcePickerBase() => onPick = OnPick;

    /// <summary>Something has arrived in the purse.</summary>
    public static event EventHandler<ResourcePickedEventArgs>? ResourcePicked;

    /// <summary>Those that are in sight; none before there is a spawner.</summary>
    protected abstract Dictionary<Resource, ResourceSpawnData>.KeyCollection? Finds { get; }

    public void Construct(IResourceManager resourceManager) => this.resourceManager = resourceManager;

    protected override void OnCreate() => body = SceneObject.Get<IPlayerBody>();

    protected override void OnUpdate()
    {
        // What flies to the dead is lost.
        if (Finds is not { } finds || !body.IsAlive) { return; }
        foreach (var resource in finds)
        {
            if (resource.CanBePicked() && resource.AtPickDistance()) { resource.Pick(onPick); }
        }
    }

    protected abstract void Credit(Resource resource, int amount);

    private void OnPick(Resource resource)
    {
        // What lies in the world may be worth more to a skilled finder.
        int amount = resource is { Origin: ResourceOrigin.Forest, Type: ResourceType.Coin } ? resourceManager.ForestGemAmount : 1;
        Credit(resource, amount);
        ResourcePicked?.Invoke(this, new ResourcePickedEventArgs(resource.Type, amount, resource.Origin));
    }

    public readonly record struct ResourcePickedEventArgs(ResourceType type, int amount, ResourceOrigin origin);
}
