/// <summary>Lets an actor carry one thing that its <see cref="Holder"/> has reserved, and put it down on the ground before it.</summary>
public abstract class ActorPicker : Component
{
    /// <summary>Metres below the actor within which a dropped item looks for ground.</summary>
    private const float dropRayLength = 100;

    /// <summary>Something was picked up or dropped; tells whether something is carried now.</summary>
    public event Action<bool>? changePickedItemEvent;

    public event Action<Item>? pickEvent;

    public event Action<Item>? dropEvent;

    /// <summary>All pickers in the world.</summary>
    public static List<ActorPicker> Instances { get; } = [];

    public Item? PickedItem { get; private set; }

    public bool HasPickedItem => PickedItem is not null;

    /// <summary>To be asked before <see cref="Pick"/>, which does not ask itself.</summary>
    public virtual bool CanPick => !HasPickedItem;

    public virtual bool CanDrop => HasPickedItem;

    /// <summary>Where a carried item hangs.</summary>
    protected abstract Transform PickSlot { get; }

    protected abstract Holder ItemHolder { get; }

    /// <summary>How an item lies on the ground.</summary>
    protected abstract Quaternion Rotation { get; }

    protected abstract Vector3 Forward { get; }

    /// <summary>From where a dropped item falls.</summary>
    protected abstract Vector3 DropSourcePosition { get; }

    protected abstract Vector3 DropDirection { get; }

    /// <summary>No item is put down farther below.</summary>
    protected abstract Vector3 LowestDropPosition { get; }

    protected abstract LayerMask DropSurfaceLayerMask { get; }

    public void Pick(Item item)
    {
        if (item.Holder != ItemHolder)
        {
            Log.Error("Попытка подобрать предмет не заняв его");
            return;
        }
        PickedItem = item;
        item.Pick(PickSlot);
        OnPick();
        changePickedItemEvent?.Invoke(true);
        pickEvent?.Invoke(item);
    }

    /// <returns>What was carried.</returns>
    public Item? Drop()
    {
        if (PickedItem is not { } item) { return null; }
        var (position, rotation) = GetDropTransform();
        item.Drop(position, rotation);
        PickedItem = null;
        changePickedItemEvent?.Invoke(false);
        dropEvent?.Invoke(item);
        OnDrop(item);
        return item;
    }

    /// <summary>Where an item would come to lie.</summary>
    public (Vector3 Position, Quaternion Rotation) GetDropTransform()
    {
        var source = DropSourcePosition;
        if (!Physics.CastRay(source, DropDirection, dropRayLength, DropSurfaceLayerMask, out var ground, triggers: true)) { return (LowestDropPosition, Quaternion.Identity); }
        float reach = Vector3.Distance(source, LowestDropPosition);
        if (ground.Distance <= reach) { return (ground.Point, Rotation); }
        return (source + ((ground.Point - source).Normalized() * reach) + (Forward * 0.1f), Rotation);
    }

    /// <summary>What was carried has left the world.</summary>
    protected void Forget()
    {
        PickedItem = null;
        changePickedItemEvent?.Invoke(false);
    }

    protected override void OnStart() => Instances.Add(this);

    protected override void OnDestroy() => Instances.Remove(this);

    protected abstract void OnPick();

    protected abstract void OnDrop(Item item);
}
