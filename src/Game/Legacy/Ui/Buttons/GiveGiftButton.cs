/// <summary>
/// Lets the older generation's player give away what it carries. While the player is well the main one comes before whatever
/// else can be done; a wounded player has better things to do first.
/// </summary>
public sealed class GiveGiftButton : XORButton_Legacy
{
    /// <summary>Any other one shows only while somebody is there to take the gift.</summary>
    public bool isMainButton = true;

    /// <summary>Percent of the health above which the player is well.</summary>
    public float healthThreshold = 50;

    private bool prevIsHealthAboveThreshold;

    public static List<GiveGiftButton> Instances { get; } = [];

    protected override bool CanAct => Player is { GiftGiver.CanGiveGift: true };

    private static bool HasGift => Player is { Picker.HasPickedItem: true };

    private bool IsHealthAboveThreshold => Player is { DamageTaker.CurHealthPerc: var health } && health > healthThreshold;

    public override void OnInitializeUI()
    {
        Instances.Add(this);
        PlayerGiftGiver.GiftAbilityChanged += OnChanged;
        base.OnInitializeUI();
    }

    public override bool NeedToBeEnabled()
    {
        if (!isMainButton) { return HasGift && CanAct; }
        return IsHealthAboveThreshold ? HasGift : AreOtherButtonsDisabled(onlyLater: true);
    }

    protected override void Act() => Input.OnGiveGift();

    protected override void OnPlayerSpawned()
    {
        prevIsHealthAboveThreshold = IsHealthAboveThreshold;
        Player!.Picker.changePickedItemEvent += OnPickedItemChanged;
        Player.DamageTaker.changeHealthEvent += OnHealthChanged;
        base.OnPlayerSpawned();
    }

    protected override void OnDestroy()
    {
        Instances.Remove(this);
        PlayerGiftGiver.GiftAbilityChanged -= OnChanged;
        if (Player is { } player)
        {
            player.Picker.changePickedItemEvent -= OnPickedItemChanged;
            player.DamageTaker.changeHealthEvent -= OnHealthChanged;
        }
        base.OnDestroy();
    }

    private void OnPickedItemChanged(bool hasPickedItem) => OnChanged();

    private void OnHealthChanged(DamageTaker_Legacy damageTaker, float healthDelta)
    {
        if (prevIsHealthAboveThreshold == IsHealthAboveThreshold) { return; }
        prevIsHealthAboveThreshold = IsHealthAboveThreshold;
        OnChanged();
    }
}
