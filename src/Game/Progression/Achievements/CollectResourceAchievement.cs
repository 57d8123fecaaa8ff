/// <summary>Everything that the player has ever got of something, spent or not.</summary>
public sealed class CollectResourceAchievement : Achievement
{
    public ResourceType resourceType = ResourceType.Key;

    /// <summary>Only what comes from there counts.</summary>
    public ResourceOrigin resourceOrigin = ResourceOrigin.AllMask;

    private CurrencySystemModel currency = null!;

    public void Construct(CurrencySystemModel currency) => this.currency = currency;

    /// <summary>
    /// Earlier gains are not looked up here; counting goes on from the progress that the manager
    /// has loaded.
    /// </summary>
    protected override void OnInitializeAchievement()
    {
        ResourceManager_Legacy.ResourceAdded += OnResourceAdded;
        currency.CurrencyAcquired += OnCurrencyAcquired;
    }

    protected override void OnDestroyAchievement()
    {
        ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;
        // Without Construct there is no currency model, and the conditional access then skips the
        // unsubscribing.
        currency?.CurrencyAcquired -= OnCurrencyAcquired;
    }

    private void Count(ResourceType type, int amount, ResourceOrigin origin)
    {
        // One shared bit between the two masks is enough for the origin to match. The setter stops
        // the sum at targetProgress.
        if (type == resourceType && (origin & resourceOrigin) != 0) { CurProgress += amount; }
    }

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args)
    {
        // Coins of quests go into both purses.
        if (args.type != ResourceType.Coin || PlayerSpawner_Legacy.IsPlayerSpawned) { Count(args.type, args.amount, args.origin); }
    }

    private void OnCurrencyAcquired(object? sender, CurrencySystemModel.CorrencyAcquiredArgs args)
    {
        // While the older player is spawned, OnResourceAdded counts the coins. Otherwise it leaves
        // them to this handler, so a coin that goes into both purses counts once.
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { Count(args.type, args.amount, args.origin); }
    }
}
