/// <summary>Draws the coins and other finds to the player that it comes near, and puts them into its purse.</summary>
public sealed class PlayerResourcePicker : Component
{
    private readonly Resource.PickEndCallback onPick;
    private CurrencySystemModel currencySystemModel = null!;
    private PlayerCombatModel playerCombatModel = null!;

    public PlayerResourcePicker() => onPick = OnPick;

    /// <summary>Something has arrived in the purse.</summary>
    public static event EventHandler<ResourcePickedEventArgs>? ResourcePicked;

    public static int ForestGemAmount => (int)ResourceManager.Instance.forestGemAmount;

    public void Construct(CurrencySystemModel currencySystemModel, PlayerCombatModel playerCombatModel)
    {
        this.currencySystemModel = currencySystemModel;
        this.playerCombatModel = playerCombatModel;
    }

    protected override void OnUpdate()
    {
        // What flies to the dead is lost.
        if (!ResourceSpawner.Exists || playerCombatModel.damageTaker.CurLifeState != EntityLifeState.Active) { return; }
        foreach (var resource in ResourceSpawner.Instance.SpawnedObjects)
        {
            if (resource.CanBePicked() && resource.AtPickDistance()) { resource.Pick(onPick); }
        }
    }

    private void OnPick(Resource resource)
    {
        // What lies in the world may be worth more to a skilled finder.
        int amount = resource is { Origin: ResourceOrigin.Forest, Type: ResourceType.Coin } ? ForestGemAmount : 1;
        currencySystemModel.AddCurrency(resource.Type, amount, resource.Origin);
        ResourcePicked?.Invoke(this, new ResourcePickedEventArgs(resource.Type, amount, resource.Origin));
    }

    public readonly record struct ResourcePickedEventArgs(ResourceType type, int amount, ResourceOrigin origin);
}
