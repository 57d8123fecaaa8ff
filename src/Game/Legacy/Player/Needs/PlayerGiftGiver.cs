/// <summary>How the older generation's player gives what it carries to an ally that would like to have it.</summary>
public sealed class PlayerGiftGiver : Component, IInitializable
{
    /// <summary>Plays when somebody's thanks have reached the player.</summary>
    public VFXEffect? gratitudeReceiveVfx;

    private Player_Legacy player = null!;

    /// <summary>To whom a gift is on its way.</summary>
    private NPC_Legacy? transferTarget;

    public static event Action? GiftAbilityChanged;

    public static event EventHandler<GiftEventArgs>? GivingGift;

    /// <summary>Raised by the squad that got the gift.</summary>
    public static event EventHandler<GiftEventArgs>? GaveGift;

    public bool CanGiveGift { get; private set; }

    /// <summary>Who would take what the player carries.</summary>
    public HashSet<NPC_Legacy> PotentialGiftReceivers { get; } = [];

    /// <summary>A gift is on its way.</summary>
    public bool IsTransferingGift => transferTarget is not null;

    /// <summary>Who gets the gift that is on its way, or else who would get one now.</summary>
    public NPC_Legacy? GiftReceiver => transferTarget ?? ChooseReceiver();

    private static AllyManager Manager => AllyManager.Required;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        player.Picker.changePickedItemEvent += OnPickedItemChanged;
        EnemySpawner_Legacy.NpcUnspawned += OnNpcUnspawned;
        Squad_Legacy.GratitudeTransfered += OnGratitudeTransfered;
    }

    public void GiveGift()
    {
        if (!CanGiveGift || GiftReceiver is not { } receiver || player.Picker.Drop() is not { } gift) { return; }
        transferTarget = receiver;
        var record = receiver.Squad!.SquadSpawnData;
        player.Holder.Unhold(gift);
        receiver.Holder.Hold(gift);
        GivingGift?.Invoke(this, new GiftEventArgs(receiver, gift));
        gift.Transfer(() => receiver.Position, () => OnArrived(gift, receiver, record));
        UpdateGiveGiftPossibility();
    }

    public void UpdateGiveGiftPossibility()
    {
        bool canGive = PotentialGiftReceivers.Count > 0 && player.Picker.HasPickedItem && !IsTransferingGift;
        if (canGive == CanGiveGift) { return; }
        CanGiveGift = canGive;
        GiftAbilityChanged?.Invoke();
    }

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        PotentialGiftReceivers.Clear();
        if (player.Picker.PickedItem is { } gift && EnemySpawner_Legacy.Instance is { } spawner)
        {
            foreach (var npc in spawner.SpawnedNPCs)
            {
                if (Accepts(npc, gift)) { PotentialGiftReceivers.Add(npc); }
            }
        }
        UpdateGiveGiftPossibility();
    }

    protected override void OnDestroy()
    {
        if (player is null) { return; }
        if (player.Picker.Exists()) { player.Picker.changePickedItemEvent -= OnPickedItemChanged; }
        EnemySpawner_Legacy.NpcUnspawned -= OnNpcUnspawned;
        Squad_Legacy.GratitudeTransfered -= OnGratitudeTransfered;
    }

    /// <summary>Nobody gives anything to somebody whom it does not see.</summary>
    private bool Accepts(NPC_Legacy npc, Item gift) =>
        (npc.Position - Transform.Position).IsShorter(Manager.GiftRange) && npc.IsVisible && CameraUtils.IsInPicture(npc.Position) && npc.Squad!.CanReceiveGift(npc, gift);

    /// <summary>The one that the player is most concerned with.</summary>
    private NPC_Legacy? ChooseReceiver()
    {
        NPC_Legacy? best = null;
        float highest = float.MinValue;
        foreach (var npc in PotentialGiftReceivers)
        {
            float priority = player.DamageDealer.NPCToTargetInfo.GetValueOrDefault(npc)?.Priority ?? 0;
            if (best is null || priority > highest) { (best, highest) = (npc, priority); }
        }
        return best;
    }

    /// <summary>Whoever has left meanwhile gets nothing and gives nothing.</summary>
    private void OnArrived(Item gift, NPC_Legacy receiver, SquadSpawnData record)
    {
        receiver.Holder.Unhold(gift);
        if (record.spawnedObject is { } squad && squad.SquadMembers.Contains(receiver))
        {
            squad.RewardPlayer();
            GaveGift?.Invoke(squad, new GiftEventArgs(receiver, gift));
            Manager.playerGiftsCount++;
        }
        gift.Unspawn();
        transferTarget = null;
    }

    private void OnPickedItemChanged(bool hasPickedItem) => UpdateGiveGiftPossibility();

    private void OnNpcUnspawned(NPC_Legacy npc) => PotentialGiftReceivers.Remove(npc);

    private void OnGratitudeTransfered(object? sender, EventArgs args) => gratitudeReceiveVfx?.Play();

    public readonly record struct GiftEventArgs(NPC_Legacy npc, Item gift);
}
