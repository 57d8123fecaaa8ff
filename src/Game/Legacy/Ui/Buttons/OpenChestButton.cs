/// <summary>Shows the older generation's player the chest that it has reached.</summary>
public sealed class OpenChestButton : XORButton_Legacy
{
    public static OpenChestButton? Instance { get; private set; }

    public override void OnInitializeUI()
    {
        Instance = this;
        PlayerChestController.NearChestsUpdated += OnChanged;
        // A meal hides the button unless a chest can be opened with a key, so the eating ability
        // matters here: beside a chest without a key, the button goes when a meal turns up and
        // returns when the meal is gone.
        PlayerEater_Legacy.updateEatAbilityEvent += OnChanged;
        ResourceManager_Legacy.ResourceAdded += OnResourceAdded;
        base.OnInitializeUI();
    }

    /// <summary>Without a key it can wait.</summary>
    public override bool NeedToBeEnabled() =>
        !IsFighting && Player is { ChestController: { HasChestToOpen: true } chests } && (!HasMeal || chests.CanOpenChest(withKey: true));

    protected override void Act() => ChestWindow.Required.Open();

    protected override void OnDestroy()
    {
        PlayerChestController.NearChestsUpdated -= OnChanged;
        PlayerEater_Legacy.updateEatAbilityEvent -= OnChanged;
        ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;
        base.OnDestroy();
    }

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args)
    {
        // NeedToBeEnabled asks whether a chest can be opened with a key, so a new key calls for a
        // fresh look; other resources are passed over.
        if (args.type == ResourceType.Key) { OnChanged(); }
    }
}
