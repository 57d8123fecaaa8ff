/// <summary>Knows the food near the player, and who may eat it.</summary>
public sealed class PlayerFoodFinder_Legacy : Component, IInitializable
{
    private const FoodProperty availableFoodMask = FoodProperty.Free | FoodProperty.NotEaten | FoodProperty.Near;
    private const FoodProperty flockFoodMask = FoodProperty.NotEaten | FoodProperty.Near | FoodProperty.Healthy | FoodProperty.FreeForFlock;

    /// <summary>Metres from the player within which it eats what it has taken for itself.</summary>
    private const float ownReach = 2;

    private Player_Legacy player = null!;
    private PlayerFoodSourceFinder? sourceFinder;

    public static event EventHandler? NearestFoodForPlayerChanged;

    [Flags]
    public enum FoodProperty
    {
        None = 0,

        /// <summary>Nobody but the player itself holds it.</summary>
        Free = 1,

        NotEaten = 2,
        Near = 4,
        Healthy = 8,

        /// <summary>Nobody at all holds it, or is on its way to it.</summary>
        FreeForFlock = 16,
    }

    /// <summary>What it would eat now: what it carries comes first, and poison only where there is nothing else.</summary>
    public IFood? NearestFoodForPlayer { get; private set; }

    public bool HasAvailableFood => GetNearestFood(availableFoodMask) is not null;

    public bool HasAvailableFlockFood => GetFoodForFlock() is not null;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        sourceFinder = Find<PlayerFoodSourceFinder>();
    }

    /// <summary>Whether the food is all that.</summary>
    public bool CheckFood(IFood food, FoodProperty mask)
    {
        return food switch
        {
            Food_Legacy piece => CheckPiece(piece),
            FoodSource source => CheckSource(source),
            _ => true,
        };

        bool CheckPiece(Food_Legacy piece) =>
            (!Needs(FoodProperty.Near) || CheckEatDistance(piece))
            && (!Needs(FoodProperty.NotEaten) || !piece.IsEaten)
            && (!Needs(FoodProperty.Free) || !piece.IsHeld || piece.Holder == player.Holder)
            && (!Needs(FoodProperty.FreeForFlock) || (!piece.IsHeld && !IsPromised()))
            && (!Needs(FoodProperty.Healthy) || piece.IsEdible);

        bool CheckSource(FoodSource source) =>
            (!Needs(FoodProperty.NotEaten) || source.CurFoodAmount > 0)
            && (!Needs(FoodProperty.Free) || source.HoldSlotsAvailable > 0 || player.Holder.CheckIsHeld(source))
            && (!Needs(FoodProperty.FreeForFlock) || (source.HoldSlotsAvailable > 0 && !IsPromised()))
            && (!Needs(FoodProperty.Healthy) || source.TemplateFood.edible);

        bool Needs(FoodProperty property) => (mask & property) != 0;
        bool IsPromised() => FamilyMemberEatState.DelayedHold.Contains(food);
    }

    public bool CanBeEaten(IFood food) => CheckFood(food, availableFoodMask) && player.Movement.IsGrounded;

    public bool CheckEatDistance(IFood food) => food switch
    {
        // Food that it carries in its mouth, or carried a moment ago, counts as within reach.
        Item item => player.ItemFinder.IsNearItem(item) || (item.Holder == player.Holder && (item.Transform.Position - player.Transform.Position).IsShorter(ownReach)),
        FoodSource source => sourceFinder is not null && sourceFinder.NearFoodSources.Contains(source),
        _ => false,
    };

    /// <summary>To the player's mouth; the first of equals.</summary>
    /// <param name="isWanted">Leaves out all else.</param>
    public IFood? GetNearestFood(FoodProperty mask, Predicate<IFood>? isWanted = null)
    {
        IFood? nearest = null;
        float least = float.MaxValue;
        foreach (var item in player.ItemFinder.NearItems)
        {
            if (item is Food_Legacy food) { Consider(food); }
        }
        if (sourceFinder is null) { return nearest; }
        foreach (var source in sourceFinder.NearFoodSources)
        {
            if (source.IsActive) { Consider(source); }
        }
        return nearest;

        void Consider(IFood food)
        {
            float distance = Vector3.DistanceSquared(food.Position, player.PickSlot.Position);
            if (distance < least && (isWanted is null || isWanted(food)) && CheckFood(food, mask)) { (nearest, least) = (food, distance); }
        }
    }

    public IFood? GetFoodForFlock(Predicate<IFood>? isWanted = null) => GetNearestFood(flockFoodMask, isWanted);

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        var before = NearestFoodForPlayer;
        NearestFoodForPlayer = FindMeal(availableFoodMask | FoodProperty.Healthy) ?? FindMeal(availableFoodMask);
        if (NearestFoodForPlayer != before) { NearestFoodForPlayerChanged?.Invoke(this, EventArgs.Empty); }
    }

    private IFood? FindMeal(FoodProperty mask) =>
        player.Picker.PickedItem is Food_Legacy carried && CheckFood(carried, mask) ? carried : GetNearestFood(mask);
}
