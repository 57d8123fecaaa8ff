/*
 * Shows itself while the player carries something, can act only while the picker allows a drop,
 * and keeps its icon in step with the carried item. The picker is reached through a player, so its
 * events are taken in OnPlayerSpawned and not on initialization, and are given back in OnDestroy
 * if a player is still there.
 */
using Shoalkin.Engine.Interface;

/// <summary>Lets the older generation's player drop what it carries, which the button shows.</summary>
public sealed class DropButton : XORButton_Legacy
{
    public required Image ItemIcon { get; init; }

    protected override bool CanAct => base.CanAct && Player is { Picker.CanDrop: true };

    public override bool NeedToBeEnabled() => Player is { Picker.HasPickedItem: true };

    protected override void Act() => Input.OnDrop();

    protected override void OnPlayerSpawned()
    {
        var picker = Player!.Picker;
        picker.updateDropAbilityEvent += OnChanged;
        picker.pickEvent += OnPick;
        picker.dropEvent += OnDrop;
        base.OnPlayerSpawned();
    }

    protected override void OnDestroy()
    {
        if (Player is { Picker: var picker })
        {
            picker.updateDropAbilityEvent -= OnChanged;
            picker.pickEvent -= OnPick;
            picker.dropEvent -= OnDrop;
        }
        base.OnDestroy();
    }

    private void OnPick(Item item) => ItemIcon.Sprite = UIManager_Legacy.Required.GetItemSprite(item.Id);

    private void OnDrop(Item item) => ItemIcon.Sprite = null;
}
