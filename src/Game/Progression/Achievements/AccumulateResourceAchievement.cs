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

    private void Count() => CurProgress = Math.Max(
        resourceType == ResourceType.Coin ? currency.CurCoins : 0,
        ResourceManager_Legacy.Required._accumulatedResources.GetValueOrDefault(resourceType));

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args) => Count();

    private void OnCurrencyAcquired(object? sender, CurrencySystemModel.CorrencyAcquiredArgs args) => Count();
}
