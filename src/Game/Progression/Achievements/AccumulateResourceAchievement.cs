/// <summary>The most that the player has ever held of something at once.</summary>
public sealed class AccumulateResourceAchievement : Achievement
{
    public ResourceType resourceType = ResourceType.Key;

    private CurrencySystemModel currency = null!;

    public void Construct(CurrencySystemModel currency) => this.currency = currency;

    protected override void OnInitializeAchievement()
    {
        Count();
        ResourceManager_Legacy.ResourceAdded += OnResourceAdded;
        currency.CurrencyAcquired += OnCurrencyAcquired;
    }

    protected override void OnDestroyAchievement()
    {
        ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;
        currency?.CurrencyAcquired -= OnCurrencyAcquired;
    }

    /// <summary>Coins of quests go into both purses, and only the wolf pays from the older one.</summary>
    private void Count() => CurProgress = resourceType == ResourceType.Coin && !PlayerSpawner_Legacy.IsPlayerSpawned
        ? currency.CurCoins
        : ResourceManager_Legacy.Required._accumulatedResources.GetValueOrDefault(resourceType);

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args) => Count();

    private void OnCurrencyAcquired(object? sender, CurrencySystemModel.CorrencyAcquiredArgs args) => Count();
}
