/// <summary>Puts what the player finds into its purse.</summary>
public sealed class PlayerResourcePicker : PlayerResourcePickerBase<PlayerResourcePicker>
{
    private CurrencySystemModel currencySystemModel = null!;

    /// <summary>
    /// Null while no spawner instance exists; the base's update then returns before it looks for
    /// anything to pick.
    /// </summary>
    protected override Dictionary<Resource, ResourceSpawnData>.KeyCollection? Finds => ResourceSpawner.Instance?.SpawnedObjects;

    public void Construct(CurrencySystemModel currencySystemModel) => this.currencySystemModel = currencySystemModel;

    /// <summary>
    /// The base has already settled the amount, and raises ResourcePicked after this returns.
    /// </summary>
    protected override void Credit(Resource resource, int amount) => currencySystemModel.AddCurrency(resource.Type, amount, resource.Origin);
}
