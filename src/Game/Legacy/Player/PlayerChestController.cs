/// <summary>How the older generation's player opens chests.</summary>
public sealed class PlayerChestController : Component
{
    public static event EventHandler? NearChestsUpdated;

    public static event EventHandler<ChestLootedEventArgs>? ChestLooted;

    public bool HasChestToOpen { get; set; }

    /// <param name="curChestLootCount">How often this chest has been looted by now.</param>
    public readonly record struct ChestLootedEventArgs(int curChestLootCount);
}
