/// <summary>Finds what the older generation's player could carry.</summary>
public sealed class PlayerItemFinder : Component, IInitializable
{
    /// <summary>
    /// Only colliders on these layers are asked for an Item; FindItem gives null for the rest.
    /// </summary>
    public LayerMask pickableItemsMask;

    private Player_Legacy player = null!;

    /// <summary>
    /// Raised only when the nearest id changes to another one that is not None: walking away from
    /// the last item raises nothing, nor does a second item with the same id.
    /// </summary>
    public static event EventHandler? NearestItemChanged;

    /// <summary>In the order in which the player came near them.</summary>
    public List<Item> NearItems { get; } = [];

    /// <summary>Of what could be picked up.</summary>
    public ItemTypeId NearestItemId { get; private set; }

    /// <summary>
    /// Searches the list anew at each call, so it is right even between two updates.
    /// </summary>
    public bool HasFreePickableItems => FindNearestPickableItem() is not null;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        player.TriggerEvents.TriggerEntered += OnTriggerEntered;
        player.TriggerEvents.TriggerExited += OnTriggerExited;
        // A static event, which would hold on to this component if OnDestroy did not unsubscribe.
        Item.updatePickableStateEvent += OnItemStateChanged;
    }

    public bool IsNearItem(Item item) => NearItems.Contains(item);

    /// <summary>The first of equals.</summary>
    public Item? FindNearestPickableItem()
    {
        Item? nearest = null;
        float least = float.MaxValue;
        foreach (var item in NearItems)
        {
            float distance = Vector3.DistanceSquared(item.Transform.Position, player.PickSlot.Position);
            // Squared distances are enough to compare. At 4, 1 and 1 the second item wins, as the
            // third is not less; IsFree is asked only about items that would win.
            if (distance < least && IsFree(item)) { (nearest, least) = (item, distance); }
        }
        return nearest;
    }

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        var before = NearestItemId;
        NearestItemId = FindNearestPickableItem()?.Id ?? ItemTypeId.None;
        if (NearestItemId != before && NearestItemId != ItemTypeId.None) { NearestItemChanged?.Invoke(this, EventArgs.Empty); }
    }

    protected override void OnDestroy()
    {
        // Before the early return, as the subscription does not depend on the player's triggers
        // still existing.
        Item.updatePickableStateEvent -= OnItemStateChanged;
        if (player is null || !player.TriggerEvents.Exists()) { return; }
        player.TriggerEvents.TriggerEntered -= OnTriggerEntered;
        player.TriggerEvents.TriggerExited -= OnTriggerExited;
    }

    private bool IsFree(Item item) => item.CanBePicked(player.Holder);

    private void OnTriggerEntered(object? sender, TriggerEventArgs args)
    {
        if (FindItem(args.OtherCollider) is not { } item) { return; }
        // An item stands in the list once however often it enters, so a single Remove takes it
        // out.
        if (!IsNearItem(item)) { NearItems.Add(item); }
    }

    private void OnTriggerExited(object? sender, TriggerEventArgs args)
    {
        if (FindItem(args.OtherCollider) is { } item) { NearItems.Remove(item); }
    }

    /// <summary>Other things lie on the same layers.</summary>
    private Item? FindItem(Collider collider) => pickableItemsMask.Contains(collider.SceneObject.Layer) ? collider.Find<Item>() : null;

    private void OnItemStateChanged(Item item)
    {
        // An unspawned item leaves the list here, without waiting for a trigger exit.
        if (item.CurState == Item.ItemState.Unspawned) { NearItems.Remove(item); }
    }
}
