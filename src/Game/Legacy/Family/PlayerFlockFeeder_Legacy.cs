/// <summary>
/// How the older generation's player feeds those who go with it. One eats, and all recover: those most who need it most.
/// When the player drinks, its family lines up beside it.
/// </summary>
public sealed class PlayerFlockFeeder_Legacy : Component, IInitializable
{
    /// <summary>Part of the health within which two are equally badly off.</summary>
    private const float equalHealth = 0.1f;

    /// <summary>Who has had its turn.</summary>
    private readonly HashSet<IEater> alreadyAteList = [];
    private readonly List<IEater> tempEaters = [];
    private readonly List<float> needs = [];
    private readonly List<Vector3> drinkPlaces = [];

    public static event EventHandler? FeedAbilityChanged;

    public static event EventHandler? NeedToFeedChildChanged;

    public static event EventHandler<FeedingStartedArgs>? FeedingStarted;

    /// <summary>Somebody has finished the meal that the player brought.</summary>
    public static event EventHandler<FedArgs>? Fed;

    public enum FeedingPriority
    {
        Closest = 0,
        Random = 1,
        OneByOne = 2,
        LowestHealthPart = 3,
    }

    /// <summary>A child waits for its food.</summary>
    public bool NeedToFeedChild { get; internal set; }

    public bool CanFeedFlock { get; internal set; }

    /// <summary>Who of the family and the companions can be fed.</summary>
    public List<IEater> Eaters { get; } = [];

    public bool FlockNeedsFood
    {
        get
        {
            var flock = NPCManager_Legacy.Required;
            float maximum = flock.PlayerFlockMaxHealth;
            return (flock.PlayerFlockCurHealth < maximum && flock.PlayerFlockPotentialHealth < maximum) || IsChildHungry;
        }
    }

    public bool PickedFoodIsChildDemand => IsDemanded(PickedFood);

    public bool CanFeedWithPickedItem =>
        PickedFood is { } food
        && FoodFinder.CheckFood(food, PlayerFoodFinder_Legacy.FoodProperty.Healthy)
        && Player.Eater is not { IsEating: true }
        && Player.Picker.CanDrop;

    private static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    private static PlayerFoodFinder_Legacy FoodFinder => Player.FoodFinder;

    private static IFood? PickedFood => Player.Picker.OrNull()?.PickedItem.OrNull() as IFood;

    private static FamilyMember? GrowingChild =>
        FamilyManager_Legacy.Required.GrowingChild is { } data && FamilySpawner_Legacy.Instance is { } family
            ? family.SaveDataToFamilyMember.GetValueOrDefault(data)
            : null;

    private static bool IsChildHungry => FoodFinder.GetFoodForFlock(IsDemanded) is not null || IsDemanded(PickedFood);

    public void Initialize()
    {
        foreach (var member in FamilySpawner_Legacy.Instance?.SpawnedFamily ?? [])
        {
            Eaters.Add(member);
        }
        FamilySpawner_Legacy.spawnEvent += OnMemberSpawned;
        FamilySpawner_Legacy.unspawnEvent += OnMemberUnspawned;
        AllySpawner.CompanionJoined += OnCompanionJoined;
        AllySpawner.CompanionLeft += OnCompanionLeft;
        PlayerDrinker.drinkingEvent += MakeFlockDrink;
    }

    public void FeedFlock()
    {
        if (!CheckFeedAbility()) { return; }
        // What a cub asks for comes before what lies nearer.
        var food = FoodFinder.GetFoodForFlock(IsDemanded) ?? FoodFinder.GetFoodForFlock();
        bool usesPicked = food is null ? CanFeedWithPickedItem : PickedFoodIsChildDemand && !IsDemanded(food);
        if (usesPicked) { food = PickedFood; }
        if (food is null || ChooseEater(food) is not { } eater) { return; }
        if (usesPicked)
        {
            Player.Picker.Drop();
            Player.Holder.Unhold(food);
        }
        FeedingStarted?.Invoke(this, new FeedingStartedArgs(eater, food));
        eater.Eat(food, (isEaten, eaten) => OnEatingEnded(isEaten, eater, eaten));
    }

    /// <summary>Nobody, if only a child is there that asked for something else.</summary>
    public IEater? ChooseEater(IFood foodToEat)
    {
        var child = GrowingChild;
        if (child is not null && IsDemanded(foodToEat)) { return child; }
        tempEaters.Clear();
        foreach (var eater in Eaters)
        {
            if (eater != child || !FamilyManager_Legacy.Required.FeedOnlyByDemand) { tempEaters.Add(eater); }
        }
        return FamilyManager_Legacy.Required.feedPriority switch
        {
            FeedingPriority.Closest => tempEaters.Min(eater => Vector3.DistanceSquared(eater.Position, foodToEat.Position)),
            FeedingPriority.OneByOne => ChooseNext(),
            FeedingPriority.LowestHealthPart => ChooseWeakest(),
            _ => tempEaters.Random(),
        };
    }

    /// <summary>Lets the family drink with the player: along the shore, to the left and right of it.</summary>
    public void MakeFlockDrink()
    {
        if (!Player.Drinker.CanDrink || FamilySpawner_Legacy.Instance is not { } family) { return; }
        var (player, shore) = (Player.Transform.Position, FindShoreLine());
        drinkPlaces.Clear();
        drinkPlaces.Add(player);
        for (int i = 0; i < family.SpawnedFamily.Count; i++)
        {
            var member = family.SpawnedFamily[i];
            float aside = 2 * ((i / 2) + 1) * (i % 2 == 0 ? 1 : -1);
            var (place, isFound) = FindDrinkPoint(player + (shore * aside), member);
            float radius = member.NavAgentScaledRadius;
            float room = Math.Max(2 * radius, radius + Player.NavObstacleScaledRadius);
            if (isFound && drinkPlaces.Exists(taken => (taken - place).IsShorter(room))) { continue; }
            // Also where it finds no water: it stays about there.
            drinkPlaces.Add(place);
            if (isFound) { member.ThirstController.Drink(place); }
        }
    }

    protected override void OnUpdate()
    {
        bool canFeed = CheckFeedAbility();
        if (canFeed != CanFeedFlock)
        {
            CanFeedFlock = canFeed;
            FeedAbilityChanged?.Invoke(this, EventArgs.Empty);
        }
        bool isChildHungry = GrowingChild is not null && IsChildHungry;
        if (isChildHungry != NeedToFeedChild)
        {
            NeedToFeedChild = isChildHungry;
            NeedToFeedChildChanged?.Invoke(this, EventArgs.Empty);
        }
    }

    protected override void OnDestroy()
    {
        FamilySpawner_Legacy.spawnEvent -= OnMemberSpawned;
        FamilySpawner_Legacy.unspawnEvent -= OnMemberUnspawned;
        AllySpawner.CompanionJoined -= OnCompanionJoined;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
        PlayerDrinker.drinkingEvent -= MakeFlockDrink;
    }

    private bool CheckFeedAbility() =>
        (FoodFinder.HasAvailableFlockFood || CanFeedWithPickedItem)
        && !Player.WaterFinder.IsSwimming
        && FlockNeedsFood
        && !Player.DamageDealer.IsInCombat;

    /// <summary>The growing child asks for this, and nothing of the kind is on its way to it.</summary>
    private static bool IsDemanded(IFood? food) =>
        food is not null && GrowingChild is { } child && child.DemandsController.IsDemandedFood(food.Id) && !child.StateController.HasFoodInEatQueue(food.Id);

    private IEater? ChooseNext()
    {
        if (!tempEaters.Exists(eater => !alreadyAteList.Contains(eater))) { alreadyAteList.Clear(); }
        tempEaters.RemoveAll(alreadyAteList.Contains);
        var eater = tempEaters.Random();
        if (eater is not null) { alreadyAteList.Add(eater); }
        return eater;
    }

    private IEater? ChooseWeakest()
    {
        if (tempEaters.Min(static eater => eater.HealthPart) is not { } weakest) { return null; }
        tempEaters.RemoveAll(eater => eater.HealthPart - weakest.HealthPart >= equalHealth);
        return tempEaters.Random();
    }

    private void OnEatingEnded(bool isEaten, IEater eater, IFood food)
    {
        if (!isEaten) { return; }
        needs.Clear();
        float sum = 0;
        foreach (var member in Eaters)
        {
            needs.Add(1 - member.HealthPart);
            sum += needs[^1];
        }
        float foodPart = food.Health / 100 * FoodManager_Legacy.Required.NPCSatietyMult;
        for (int i = 0; i < Eaters.Count && sum > 0; i++)
        {
            Eaters[i].RestoreHealthByFood(foodPart * needs[i] / sum);
        }
        Fed?.Invoke(this, new FedArgs(eater, food));
    }

    // Drinking.

    /// <summary>Along the water's edge, seen from the player.</summary>
    private static Vector3 FindShoreLine()
    {
        var player = Player.Transform.Position;
        var npcs = NPCManager_Legacy.Required;
        var toGround = FindNear(player, npcs.GroundNavArea) is { } ground ? (ground - player) with { Y = 0 } : Vector3.Zero;
        var toWater = FindNear(player, npcs.WaterNavArea) is { } water ? (water - player) with { Y = 0 } : Vector3.Zero;
        var across = toGround.IsShorter(toWater) ? toWater : toGround;
        // In a brook that one can wade through there is ground everywhere: the wolf looks across it.
        if (across.IsShorter(1)) { across = Player.Movement.Forward with { Y = 0 }; }
        return across.Rotate(90, Vector3.UnitY).Normalized();
    }

    private static Vector3? FindNear(Vector3 place, int areas) =>
        NavMeshUtils.SamplePositionIterative(place, out var found, 5, 20, 3, areas) ? found.Position : null;

    /// <summary>Where it can stand with its mouth at the water: in the shallows, or at the edge of the deep.</summary>
    private static (Vector3 Place, bool IsFound) FindDrinkPoint(Vector3 sourcePoint, FamilyMember familyMember)
    {
        var npcs = NPCManager_Legacy.Required;
        if (FindNear(sourcePoint, npcs.GroundNavArea | npcs.WaterNavArea) is not { } place) { return (sourcePoint, false); }
        float depth = familyMember.WaterFinder.SwimDepth;
        bool hasGround = Look(place, PlayerManager_Legacy.Required.ColliderLayerMask, triggers: false, out var ground);
        bool hasWater = Look(place, PlayerManager_Legacy.Required.WaterLayerMask, triggers: true, out var water);
        bool isDry = hasGround && !(hasWater && water.Distance < ground.Distance);
        if (hasGround && !isDry && ground.Distance - water.Distance < depth) { return (place, CanDrinkOn(ground)); }

        // From dry land to the nearest water, and out of the deep by way of the land.
        if ((isDry ? place : FindNear(place, npcs.GroundNavArea)) is not { } shore) { return (place, false); }
        if ((FindNear(shore, npcs.WaterNavArea) ?? FindShallows(shore)) is not { } edge) { return (place, false); }
        bool isFound = Look(edge, PlayerManager_Legacy.Required.ColliderLayerMask, triggers: false, out ground) && CanDrinkOn(ground);
        return (isFound ? edge : place, isFound);

        bool Look(Vector3 at, LayerMask layers, bool triggers, out CastHit hit) =>
            Physics.CastRay(at + new Vector3(0, 2 * depth, 0), -Vector3.UnitY, 4 * depth, layers, out hit, triggers);
    }

    /// <summary>Water in which everybody can stand is no area of its own.</summary>
    private static Vector3? FindShallows(Vector3 place)
    {
        Vector3? nearest = null;
        float least = 5;
        foreach (var (collider, water) in Water.ColliderToWater)
        {
            if (water.IsSwamp) { continue; }
            var point = collider.ClosestPoint(place);
            float distance = Vector3.Distance(point, place);
            if (distance < least) { (nearest, least) = (point, distance); }
        }
        return nearest;
    }

    private static bool CanDrinkOn(in CastHit ground) => FamilyManager_Legacy.Required.drinkGroundTags.Contains(ground.Collider.SceneObject.Tag);

    private void OnMemberSpawned(FamilyMember member) => Eaters.Add(member);

    private void OnMemberUnspawned(FamilyMember member) => Eaters.Remove(member);

    /// <summary>One eats for its whole squad. Its turn comes after everybody else's.</summary>
    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args)
    {
        if (args.squad.AliveMembers is not [var companion, ..]) { return; }
        Eaters.Add(companion);
        alreadyAteList.Add(companion);
    }

    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args)
    {
        Eaters.RemoveAll(IsOfSquad);
        alreadyAteList.RemoveWhere(IsOfSquad);

        bool IsOfSquad(IEater eater) => eater is NPC_Legacy npc && npc.Squad == args.squad;
    }

    public readonly record struct FeedingStartedArgs(IEater eater, IFood food);

    public readonly record struct FedArgs(IEater eater, IFood food);
}
