/// <summary>To pick up coins in the forest, mostly on the way to one of its sights.</summary>
public sealed class FindCoinsQuest_Legacy : FindCoinsQuestBase
{
    protected override int PlayerLevel => PlayerManager_Legacy.Required.level;

    /// <summary>
    /// Turns the index of the area into a mask with that single bit set.
    /// </summary>
    public override int Areas => 1 << NavAreas.Walkable;

    protected override void BeforeStart() => ResourceManager_Legacy.ResourceAdded += OnResourceAdded;

    protected override void OnEnd()
    {
        // The base class has its own ending to do, so this call must stay when the method is
        // changed.
        base.OnEnd();
        ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;
    }

    public override bool IsOpen(Vector3 place) => Quest_Legacy.IsOpen(place);

    public override void LayCoin(ResourceSpawnPoint point) => ResourceSpawner_Legacy.Required.SpawnAt(point, ResourceType.Coin);

    /// <summary>
    /// Unlike LayCoin this accepts a missing spawner, and then there is nothing to clear.
    /// </summary>
    public override void ClearCoins(Func<ResourceSpawnPoint, bool> isThere) => ResourceSpawner_Legacy.Instance?.Clear(ResourceType.Coin, isThere);

    protected override void ShowTreasure(Vector3 place, int coins) =>
        ResourceSpawner_Legacy.Required.ShowTreasure(place, coins, ResourceOrigin.Quest, nearest: 1, farthest: 3, height: 2);

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args)
    {
        // Other resources are ignored. The origin is passed on, so the base class can tell coins
        // apart by where they came from.
        if (args.type == ResourceType.Coin) { OnPickCoin(args.origin); }
    }
}
