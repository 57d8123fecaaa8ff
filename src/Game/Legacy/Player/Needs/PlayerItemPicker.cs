/// <summary>What the older generation's player carries.</summary>
public sealed class PlayerItemPicker : Component
{
    public event Action<Item>? pickEvent;

    public event Action<Item>? dropEvent;

    public event Action<bool>? changePickedItemEvent;

    public event Action? updatePickAbilityEvent;

    public event Action? updateDropAbilityEvent;

    public Item? PickedItem { get; set; }

    public Item? Drop() => throw new NotImplementedException();

    public bool HasPickedItem => PickedItem.Exists();

    public bool CanPick { get; set; }

    public bool CanDrop { get; set; }
}
