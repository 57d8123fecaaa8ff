/// <summary>To pick up coins that lie in the sea.</summary>
public sealed class FindCoinsQuest : FindCoinsQuestBase
{
    private CurrencySystemModel currencySystemModel = null!;

    public void Construct(CurrencySystemModel currencySystemModel) => this.currencySystemModel = currencySystemModel;

    /// <summary>
    /// Starting and resuming both come through here. OnEnd must take the handler off again, or the
    /// next run would count each coin twice.
    /// </summary>
    protected override void BeforeStart() => currencySystemModel.CurrencyAcquired += OnCurrencyAcquired;

    protected override void OnEnd()
    {
        base.OnEnd();
        currencySystemModel.CurrencyAcquired -= OnCurrencyAcquired;
    }

    public override void LayCoin(ResourceSpawnPoint point) => ResourceSpawner.Required.SpawnAt(point, ResourceType.Coin);

    /// <summary>
    /// A quest destroyed while it runs comes here too, through OnEnd: without a spawner the call is
    /// skipped.
    /// </summary>
    public override void ClearCoins(Func<ResourceSpawnPoint, bool> isThere) => ResourceSpawner.Instance?.Clear(ResourceType.Coin, isThere);

    /// <summary>
    /// Their origin is Quest, which LostFind.Counts turns down, so picking them up advances no coin
    /// quest.
    /// </summary>
    protected override void ShowTreasure(Vector3 place, int coins) =>
        ResourceSpawner.Required.ShowTreasure(place, coins, ResourceOrigin.Quest, nearest: 2, farthest: 6, height: 3);

    private void OnCurrencyAcquired(object? sender, CurrencySystemModel.CorrencyAcquiredArgs args) => OnPickCoin(args.origin);
}
