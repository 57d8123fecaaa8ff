/// <summary>Finds what the older generation's player could carry.</summary>
public sealed class PlayerItemFinder : Component
{
    public LayerMask pickableItemsMask;

    public static event Action? NearItemsUpdated;

    public static event Action<Item>? NearItemAdded;

    public static event Action<Item>? NearItemRemoved;

    public static event EventHandler? NearestItemChanged;

    /// <summary>In the order in which the player came near them.</summary>
    public List<Item> NearItems { get; } = [];

    /// <summary>Of what could be picked up.</summary>
    public ItemTypeId NearestItemId { get; internal set; }

    public bool HasFreePickableItems => throw new NotImplementedException();

    public bool IsNearItem(Item item) => NearItems.Contains(item);

    public Item? FindNearestPickableItem() => throw new NotImplementedException();
}
