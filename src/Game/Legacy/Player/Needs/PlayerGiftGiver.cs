/// <summary>How the older generation's player makes presents.</summary>
public sealed class PlayerGiftGiver : Component
{
    public static event Action? GiftAbilityChanged;

    /// <summary>Raised by the squad that got the gift.</summary>
    public static event EventHandler<GiftEventArgs>? GaveGift;

    public bool CanGiveGift { get; set; }

    public readonly record struct GiftEventArgs(NPC_Legacy npc, Item gift);
}
