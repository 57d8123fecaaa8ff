/*
 * Offers picking up while the player carries nothing, and shows the nearest item on the button.
 * The picker's event reports changes of the ability, but the picture is compared in OnUpdate, from
 * the nearest item and CanAct together. The pair last drawn is kept in shown, so frames without a
 * change leave the images alone.
 */
using Shoalkin.Engine.Interface;

/// <summary>Lets the older generation's player pick up the nearest thing, which the button shows.</summary>
public sealed class PickButton : XORButton_Legacy
{
    private (ItemTypeId Id, bool CanPick) shown;

    public required Sprite PickActiveSprite { get; init; }

    public required Sprite PickInactiveSprite { get; init; }

    /// <summary>Lies below the picture of the thing.</summary>
    public required Image ButtonIconShadow { get; init; }

    public required Image ItemIcon { get; init; }

    /// <summary>A drink can wait.</summary>
    protected override bool CanAct => (base.CanAct || Player is { Drinker.IsDrinking: true }) && Player is { Picker.CanPick: true };

    public override void OnInitializeUI()
    {
        // The pair in shown starts with CanPick false, which means no picture; hiding it here
        // makes the image agree before the first comparison.
        ItemIcon.Enabled = false;
        base.OnInitializeUI();
    }

    public override bool NeedToBeEnabled() => Player is { Picker.HasPickedItem: false };

    protected override void Act() => Input.OnPick();

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Player is null) { return; }
        var found = (Player.ItemFinder.NearestItemId, CanAct);
        if (shown == found) { return; }
        shown = found;
        // Both parts are needed: an item that cannot be picked now, or no item at all, leaves only
        // the inactive shadow.
        ItemIcon.Enabled = shown is { CanPick: true, Id: not ItemTypeId.None };
        ButtonIconShadow.Sprite = ItemIcon.Enabled ? PickActiveSprite : PickInactiveSprite;
        if (ItemIcon.Enabled) { ItemIcon.Sprite = UIManager_Legacy.Required.GetItemSprite(shown.Id); }
    }

    protected override void OnPlayerSpawned()
    {
        Player!.Picker.updatePickAbilityEvent += OnChanged;
        base.OnPlayerSpawned();
    }

    protected override void OnDestroy()
    {
        if (Player is { Picker: var picker }) { picker.updatePickAbilityEvent -= OnChanged; }
        base.OnDestroy();
    }
}
