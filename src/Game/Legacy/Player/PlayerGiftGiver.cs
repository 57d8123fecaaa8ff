/// <summary>How the older generation's player makes presents.</summary>
public sealed class PlayerGiftGiver : Component
{
    /// <summary>Raised by the squad that got the gift.</summary>
    public static event EventHandler<GiftEventArgs>? GaveGift;

    public readonly record struct GiftEventArgs(NPC_Legacy npc, Item gift);
}
