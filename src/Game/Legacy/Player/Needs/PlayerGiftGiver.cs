/// <summary>How the older generation's player makes presents.</summary>
public sealed class PlayerGiftGiver : Component
{
    /// <summary>Plays when somebody's thanks have reached the player.</summary>
    public VFXEffect? gratitudeReceiveVfx;

    public static event Action? GiftAbilityChanged;

    public static event EventHandler<GiftEventArgs>? GivingGift;

    /// <summary>Raised by the squad that got the gift.</summary>
    public static event EventHandler<GiftEventArgs>? GaveGift;

    public bool CanGiveGift { get; internal set; }

    /// <summary>Who would take what the player carries.</summary>
    public HashSet<NPC_Legacy> PotentialGiftReceivers { get; } = [];

    /// <summary>A gift is on its way.</summary>
    public bool IsTransferingGift { get; private set; }

    public NPC_Legacy? GiftReceiver => throw new NotImplementedException();

    public void GiveGift() => throw new NotImplementedException();

    public void UpdateGiveGiftPossibility() => throw new NotImplementedException();

    public readonly record struct GiftEventArgs(NPC_Legacy npc, Item gift);
}
