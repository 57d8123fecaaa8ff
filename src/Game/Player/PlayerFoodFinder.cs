/// <summary>Knows the food that touches the player, and which of it is the nearest that the player may eat.</summary>
public sealed class PlayerFoodFinder : Component, IInitializable
{
    /// <summary>Metres to meat from which on the player swims up to it by itself after a tap: whoever was bitten drifts off while it dies.</summary>
    public const float LongestReach = 12;

    /// <summary>The same for other food: from behind one misjudges the last of them.</summary>
    private const float stretch = 7;

    /// <summary>The same while the key is held and there is nobody to bite, for meat, and for all food if the player is hungry: its sign is seen, and the fish hung there.</summary>
    private const float stretchOfHeldKey = 30;

    /// <summary>What lies behind counts as so many times as far away: one has just swum past it, or means what lies ahead.</summary>
    private const float detour = 2;

    /// <summary>Metres that food may lie deep in the ground.</summary>
    private const float mostSunken = 0.5f;

    /// <summary>Seconds for which food stays on offer once it is out of reach: whoever presses the key for it glides on meanwhile.</summary>
    private const float memory = 0.7f;

    public LayerMask foodLayerMask;

    /// <summary>Behind these no food is offered.</summary>
    public LayerMask obstacleLayerMask;

    private PlayerSatietyModel playerSatiety = null!;
    private PlayerMovementModel playerMovement = null!;
    private FoodManager foodManager = null!;
    private FoodSystemModel foodSystemModel = null!;
    private PlayerModel playerModel = null!;
    private Player player = null!;
    private TriggerEvents? triggerEvents;

    /// <summary>What was last within reach, and when.</summary>
    private (FoodModel? Food, float Time) offer;

    [Flags]
    public enum FoodProperty
    {
        None = 0,

        /// <summary>Nobody else has reserved it.</summary>
        Free = 1,
        NotEaten = 2,

        /// <summary>Touches the player.</summary>
        Near = 4,

        /// <summary>Of an edible kind.</summary>
        Healthy = 8,
    }

    /// <summary>All food that touches the player.</summary>
    public HashSet<FoodModel> NearbyFood => playerSatiety.nearbyFood;

    private bool IsKeyHeldForFood => playerModel.combat.opponent is null && player.InputHandler.IsKeyHeld;

    public void Construct(
        PlayerSatietyModel playerSatiety,
        PlayerMovementModel playerMovement,
        FoodManager foodManager,
        FoodSystemModel foodSystemModel,
        PlayerModel playerModel)
    {
        this.playerSatiety = playerSatiety;
        this.playerMovement = playerMovement;
        this.foodManager = foodManager;
        this.foodSystemModel = foodSystemModel;
        this.playerModel = playerModel;
    }

    public void Initialize()
    {
        player = SceneObject.Get<Player>();
        triggerEvents = SceneObject.FindInChildren<TriggerEvents>()!;
        triggerEvents.TriggerEntered += OnTriggerEntered;
        triggerEvents.TriggerExited += OnTriggerExited;
    }

    /// <summary>Of all food with these properties around the player.</summary>
    public FoodModel? GetNearestFoodToEat(FoodProperty properties)
    {
        FoodModel? nearest = null;
        float least = float.MaxValue;
        foreach (var food in NearbyFood)
        {
            float distance = Vector3.DistanceSquared(playerMovement.Position, food.Position);
            if (distance >= least || !IsFoodMatching(food, properties)) { continue; }
            nearest = food;
            least = distance;
        }
        return nearest;
    }

    public bool IsFoodMatching(FoodModel food, FoodProperty properties)
    {
        if (properties.HasFlag(FoodProperty.Near) && !NearbyFood.Contains(food)) { return false; }
        if (properties.HasFlag(FoodProperty.NotEaten) && food.IsEaten) { return false; }
        if (properties.HasFlag(FoodProperty.Free) && foodSystemModel.FoodToHolderModel.TryGetValue(food, out object? holder) && holder != playerModel) { return false; }
        return !properties.HasFlag(FoodProperty.Healthy) || foodManager.FoodTypeToTemplate[food.foodType].IsEdible;
    }

    protected override void OnUpdate()
    {
        if ((GetNearestFoodToEat(FoodProperty.Free | FoodProperty.NotEaten | FoodProperty.Near) ?? FindFoodAround()) is { } food) { offer = (food, Time.Now); }
        else if (!IsStillMeant(offer.Food)) { offer = default; }
        playerSatiety.NearestFoodToEat = offer.Food;
    }

    protected override void OnDestroy()
    {
        foreach (var food in NearbyFood)
        {
            food.Eaten -= OnFoodEaten;
        }
        if (triggerEvents is null) { return; }
        triggerEvents.TriggerEntered -= OnTriggerEntered;
        triggerEvents.TriggerExited -= OnTriggerExited;
    }

    /// <summary>None while its kill becomes food: the fish would leave it behind.</summary>
    private FoodModel? FindFoodAround()
    {
        if (player.Opponent.IsSomebodyDyingHere()) { return null; }
        FoodModel? nearest = null;
        float least = float.MaxValue;
        bool isKeyHeld = IsKeyHeldForFood;
        foreach (var food in foodSystemModel.SpawnedFood)
        {
            var way = food.Center - playerMovement.Position;
            // Whoever holds the key wants its kill, also if it has swum past that, and not plankton.
            float distance = isKeyHeld && food.foodType == FoodType.FishMeat ? way.Length() - LongestReach : IsAhead(way) ? way.Length() : way.Length() * detour;
            bool isNearer = distance < MathF.Min(least, Reach(food, isKeyHeld));
            if (!isNearer || !IsFoodMatching(food, FoodProperty.Free | FoodProperty.NotEaten) || IsHidden(way)) { continue; }
            (nearest, least) = (food, distance);
        }
        return nearest;
    }

    private bool IsStillMeant(FoodModel? food)
    {
        if (food is null || Time.Now - offer.Time > memory || player.Opponent.IsSomebodyDyingHere()) { return false; }
        var way = food.Center - playerMovement.Position;
        return way.IsShorter(Reach(food, IsKeyHeldForFood)) && IsFoodMatching(food, FoodProperty.Free | FoodProperty.NotEaten) && !IsHidden(way);
    }

    private float Reach(FoodModel food, bool isKeyHeld)
    {
        bool isMeat = food.foodType == FoodType.FishMeat;
        return isKeyHeld && (isMeat || player.Opponent.IsHungry) ? stretchOfHeldKey : isMeat ? LongestReach : stretch;
    }

    /// <summary>Of its nose, or of the player, who sees what lies beside a fish that looks elsewhere.</summary>
    private bool IsAhead(Vector3 way) => Vector3.Dot(way, playerMovement.Forward) >= 0 || Vector3.Dot(way, player.Movement.CameraForward) >= 0;

    private bool IsHidden(Vector3 way) =>
        way.Length() is var distance && distance > mostSunken
        && Physics.CastRay(playerMovement.Position, way / distance, distance - mostSunken, obstacleLayerMask, out _);

    private void OnTriggerEntered(object? sender, TriggerEventArgs args)
    {
        if (FoodOf(args.OtherCollider) is { } food && playerSatiety.AddNearbyFood(food)) { food.Eaten += OnFoodEaten; }
    }

    private void OnTriggerExited(object? sender, TriggerEventArgs args)
    {
        if (FoodOf(args.OtherCollider) is { } food) { Forget(food); }
    }

    private void OnFoodEaten(object? sender, FoodModel.EatenEventArgs args) => Forget(args.food);

    private void Forget(FoodModel food)
    {
        if (playerSatiety.RemoveNearbyFood(food)) { food.Eaten -= OnFoodEaten; }
    }

    private FoodModel? FoodOf(Collider other) =>
        foodLayerMask.Contains(other.SceneObject.Layer) ? other.SceneObject.Get<Food>().FoodModel : null;
}
