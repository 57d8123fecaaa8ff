/// <summary>
/// The family does not look for food by itself: while it is hungry or hurt, and nobody fights, it is given what lies around
/// the player. One piece is always left to the player. What one member eats does all of them good.
/// </summary>
public sealed class PlayerFamilyFeeder : Component, IInitializable
{
    /// <summary>
    /// This list and the next are refilled by OnUpdate before food is handed out, and Assign takes
    /// from both. Between frames they may be out of date.
    /// </summary>
    private readonly List<FamilyMemberModel> unfedFamilyMembers = [];
    private readonly List<FoodModel> nearbyFreeFood = [];

    /// <summary>Near food that somebody was sent to and could not get to.</summary>
    private readonly HashSet<FoodModel> refusedFood = [];

    private FoodSystemModel foodSystemModel = null!;
    private PlayerModel playerModel = null!;
    private FamilyManager familyManager = null!;
    private FoodManager foodManager = null!;
    /// <summary>
    /// Keeps a second Initialize from subscribing twice, and tells OnDestroy whether there is
    /// anything to undo.
    /// </summary>
    private bool isInitialized;

    /// <summary>
    /// Either lack is enough. The normalized values are scaled by 100 to meet thresholds in
    /// percent: a satiety of 0.45 counts as 45, which is hungry under a threshold of 50 but not
    /// under one of 45.
    /// </summary>
    public bool IsFamilyHungry =>
        Family.NormalizedPotentialSatiety * 100 < familyManager.familyMinSatietyToEat
        || Family.NormalizedPotentialHealth * 100 < familyManager.familyMinHealthToEat;

    /// <summary>
    /// False also when no member is spawned, which ends OnUpdate early.
    /// </summary>
    public bool HasFamilyMemberWithoutFood
    {
        get
        {
            foreach (var member in Family.spawnedMembers)
            {
                if (!member.satiety.HasFood) { return true; }
            }
            return false;
        }
    }

    private FamilyModel Family => playerModel.family;

    public void Construct(FoodSystemModel foodSystemModel, PlayerModel playerModel, FamilyManager familyManager, FoodManager foodManager)
    {
        this.foodSystemModel = foodSystemModel;
        this.playerModel = playerModel;
        this.familyManager = familyManager;
        this.foodManager = foodManager;
    }

    public void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        Family.FamilyMemberDespawned += OnFamilyMemberDespawned;
        foodSystemModel.FoodDestroyed += OnFoodDestroyed;
    }

    protected override void OnUpdate()
    {
        // A family that is not in the world has no health, and so nothing to eat for.
        if (playerModel.combat.IsInCombat || !HasFamilyMemberWithoutFood || !IsFamilyHungry) { return; }
        UpdateUnfedFamilyMembers();
        UpdateNearbyFreeFood();
        // A pass takes one member and one piece out of the lists, so the loop must end: three
        // members and two pieces give two passes at the most. Hunger is asked again before each
        // pass, so food is left lying once the family has enough in prospect.
        while (unfedFamilyMembers.Count > 0 && nearbyFreeFood.Count > 0 && IsFamilyHungry)
        {
            Assign(unfedFamilyMembers.Random()!, nearbyFreeFood.Random()!);
        }
    }

    protected override void OnDestroy()
    {
        if (!isInitialized) { return; }
        Family.FamilyMemberDespawned -= OnFamilyMemberDespawned;
        foodSystemModel.FoodDestroyed -= OnFoodDestroyed;
        // Members may outlive this component, so food still assigned is released and their events
        // are let go.
        foreach (var member in Family.spawnedMembers)
        {
            TakeFoodAway(member);
        }
    }

    private void UpdateUnfedFamilyMembers()
    {
        unfedFamilyMembers.Clear();
        foreach (var member in Family.spawnedMembers)
        {
            if (!member.satiety.HasFood) { unfedFamilyMembers.Add(member); }
        }
    }

    private void UpdateNearbyFreeFood()
    {
        nearbyFreeFood.Clear();
        foreach (var food in foodSystemModel.SpawnedFood)
        {
            bool isNear = (food.Position - playerModel.movement.Position).IsShorter(familyManager.eatRadius);
            // From elsewhere there may be a way to it.
            if (!isNear) { refusedFood.Remove(food); }
            else if (!foodSystemModel.IsBeingHeld(food) && !refusedFood.Contains(food)) { nearbyFreeFood.Add(food); }
        }
        // Has to come after the scan, since it takes the player's piece out of the finished list.
        LeavePlayersFood();
    }

    /// <summary>
    /// Prefers what the player is eating, then what it is offered, and only then the nearest free
    /// piece; squared distances are enough to compare. If a single piece is free and the player has
    /// no other, the family gets none. Food that is not in the list, such as a piece already held,
    /// is removed without effect, and then no second one is spared.
    /// </summary>
    private void LeavePlayersFood()
    {
        var satiety = playerModel.satiety;
        var food = satiety.isEating ? satiety.consumedFood : satiety.NearestFoodToEat;
        if (food is null)
        {
            float least = float.MaxValue;
            foreach (var candidate in nearbyFreeFood)
            {
                float distance = Vector3.DistanceSquared(candidate.Position, playerModel.movement.Position);
                if (distance < least) { (food, least) = (candidate, distance); }
            }
        }
        if (food is not null) { nearbyFreeFood.Remove(food); }
    }

    /// <summary>
    /// The member's consumedFood and the hold in the food system are set together and must be
    /// cleared together, which TakeFoodAway does. The events are listened to only while the member
    /// has food from here.
    /// </summary>
    private void Assign(FamilyMemberModel member, FoodModel food)
    {
        member.satiety.consumedFood = food;
        foodSystemModel.HoldFood(member, food);
        member.satiety.EatingFinished += OnFamilyMemberEatingFinished;
        member.satiety.EatingCanceled += OnFamilyMemberEatingCanceled;
        unfedFamilyMembers.Remove(member);
        nearbyFreeFood.Remove(food);
    }

    private void TakeFoodAway(FamilyMemberModel member)
    {
        // Unsubscribing comes before the check for food, and does nothing if there was no
        // subscription. So this may be called for a member that was never given food, as OnDestroy
        // and a despawn do.
        member.satiety.EatingFinished -= OnFamilyMemberEatingFinished;
        member.satiety.EatingCanceled -= OnFamilyMemberEatingCanceled;
        if (member.satiety.consumedFood is not { } food) { return; }
        member.satiety.consumedFood = null;
        foodSystemModel.ReleaseFood(member, food);
    }

    /// <summary>
    /// The events name only the satiety model as their sender, so its owner is looked up by
    /// reference. It searches all members, not just the spawned ones, and the sender must belong to
    /// one of them: the callers do not expect null.
    /// </summary>
    private FamilyMemberModel FindMember(object? satiety) => Family.members.Find(member => member.satiety == satiety)!;

    private void OnFamilyMemberEatingFinished(object? sender, NpcSatietyModel.EatingFinishedArgs args)
    {
        Family.CurSatiety += args.food.satiety;
        // Only health is scaled for the family: food with 10 hp and a multiplier of 0.5 adds 5,
        // while its satiety counts in full.
        Family.CurHealth += args.food.hp * foodManager.FamilyHpMul;
        args.food.Eat();
        TakeFoodAway(FindMember(sender));
    }

    private void OnFamilyMemberEatingCanceled(object? sender, NpcSatietyModel.EatingCanceledArgs args)
    {
        // Without this the next update could hand the same piece out again, to this member or
        // another. It stays refused until it is out of the eating radius or destroyed.
        refusedFood.Add(args.food);
        TakeFoodAway(FindMember(sender));
    }

    /// <summary>
    /// A member that leaves the world with its food would otherwise keep it reserved.
    /// </summary>
    private void OnFamilyMemberDespawned(object? sender, FamilyModel.FamilyMemberDespawnedArgs args) => TakeFoodAway(args.familyMember);

    /// <summary>
    /// Destroyed food is no longer met by the scan that clears this set, so it has to be dropped
    /// here.
    /// </summary>
    private void OnFoodDestroyed(object? sender, FoodSystemModel.FoodDestoyedArgs args) => refusedFood.Remove(args.food);
}
