/// <content>What passes between the player and a squad that is no enemy: gifts, thanks and meals.</content>
public sealed partial class Squad_Legacy
{
    private readonly Queue<(IFood Food, Action<bool, IFood>? EndCallback)> eatQueue = [];

    public static event EventHandler<AllyHelpedArgs>? AllyHelped;

    /// <summary>The player has got what an ally gave it.</summary>
    public static event EventHandler? GratitudeTransfered;

    /// <summary>Its thanks are on the way to the player.</summary>
    public bool IsTransferingGratitude { get; private set; }

    /// <summary>What kind of allies they are, if they are.</summary>
    public AllyScheme? AllyScheme => AliveMembers is [var first, ..] ? first.AllyScheme : null;

    /// <summary>What a hungry ally would like to have.</summary>
    public ItemTypeId Demand => IsAlly && !IsSpawnedForSkirmish && AliveMembers.Count > 0 && AllyDemandGenerator.Instance is { } generator
        ? generator.AllyToDemand.GetValueOrDefault(SquadSpawnData)
        : ItemTypeId.None;

    /// <summary>The player carries what it would like to have.</summary>
    public bool PlayerHasGift => Player.Picker is { HasPickedItem: true } picker && IsGiftMatchesDemand(picker.PickedItem);

    /// <summary>It looks at a player who brings nothing.</summary>
    public bool IsWary => CurrentStateId == SquadState_Legacy.Id.Watch && SeesPlayer && !PlayerHasGift;

    public bool IsReceivingGift => Player.GiftGiver is { IsTransferingGift: true, GiftReceiver: { } receiver } && SquadMembers.Contains(receiver);

    public bool IsGiftMatchesDemand(Item? item) => item.Exists() && item.Id == Demand;

    public bool CanReceiveGift(NPC_Legacy member, Item? item) =>
        IsAlly
        && CurrentStateId is SquadState_Legacy.Id.Patrol or SquadState_Legacy.Id.Watch or SquadState_Legacy.Id.Combat
        && AliveMembers.Contains(member)
        && IsGiftMatchesDemand(item);

    /// <summary>Thanks for a gift or for help in a skirmish, and may join the player.</summary>
    public void RewardPlayer()
    {
        bool willJoin = AllySpawner.Required.CanAddCompanion(this);
        AllyHelped?.Invoke(this, new AllyHelpedArgs(willJoin));
        if (!willJoin)
        {
            TransferGratitude();
            ChangeState(new ExpressGratitudeState(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
            return;
        }
        AllySpawner.Required.AddCompanion(this);
        if (AllyManager.Required.giftWhenJoin > 0) { TransferGratitude(); }
        if (AllyManager.Required.CompanionApproachesWhenJoin) { ChangeState(new CompanionApproachOnJoinState(), SquadState_Legacy.DefaultStateEnterArgs.Empty); }
    }

    /// <summary>Sends a bag of thanks to the player.</summary>
    public void TransferGratitude()
    {
        IsTransferingGratitude = true;
        GratitudeBag.Send(this, () =>
        {
            IsTransferingGratitude = false;
            GratitudeTransfered?.Invoke(this, EventArgs.Empty);
        });
    }

    /// <summary>Companions eat one thing after another.</summary>
    public void Eat(IFood food, Action<bool, IFood>? endCallback)
    {
        if (!IsCompanion) { return; }
        AliveMembers[0].Holder.Hold(food);
        eatQueue.Enqueue((food, endCallback));
    }

    public IEnumerable<IFood> GetEatQueue()
    {
        if (CurrentState is CompanionEatState eating) { yield return eating.FoodToEat; }
        foreach (var (food, _) in eatQueue)
        {
            yield return food;
        }
    }

    public float GetQueuedFoodTotalHealth()
    {
        float health = CurrentState is CompanionEatState eating ? eating.FoodToEat.Health : 0;
        foreach (var (food, _) in eatQueue)
        {
            health += food.Health;
        }
        return health;
    }

    public void FinishEatingInstantly()
    {
        if (CurrentState is CompanionEatState eating) { eating.CompleteEatingInstantly(); }
        while (eatQueue.TryDequeue(out var entry))
        {
            SquadMembers[0].Holder.Unhold(entry.Food);
            entry.Food.CountAsEaten();
            entry.EndCallback?.Invoke(true, entry.Food);
        }
    }

    /// <summary>What is next to eat, if anything.</summary>
    internal bool TryEatNext()
    {
        if (CurrentState is CompanionEatState { IsOver: false } || !eatQueue.TryDequeue(out var next)) { return false; }
        ChangeState(new CompanionEatState(), new CompanionEatState.StateEnterArgs(next.Food, next.EndCallback));
        return true;
    }

    /// <param name="willJoin">The ally can go with the player from now on.</param>
    public readonly record struct AllyHelpedArgs(bool willJoin);
}
