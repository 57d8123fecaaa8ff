/*
 * Holds the player's satiety, the state of its meal and the food within its reach, and raises
 * events when they change. The setters and the nearby-food methods announce only real changes,
 * while the Notify methods merely pass on what the caller has already done to the meal. Only the
 * satiety value is saved; PlayerModelFactory works out the maximum again from the player's level.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

/// <summary>The player's hunger, its meal and the food around it.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class PlayerSatietyModel : IDeserializationCallback
{
    /// <summary>What is being eaten.</summary>
    public FoodModel? consumedFood;

    /// <summary>Progress of the meal, 0..1.</summary>
    public float normalizedEatTime;

    /// <summary>
    /// Change it through AddNearbyFood and RemoveNearbyFood; a direct change to the set raises no
    /// NearbyFoodChanged.
    /// </summary>
    public HashSet<FoodModel> nearbyFood = [];

    public float maxSatiety = 100;

    public bool isEating;

    /// <summary>
    /// The field is marked and not the property, so loading a save writes it without raising
    /// SatietyChanged.
    /// </summary>
    [JsonProperty] private float _satiety = 100;
    private FoodModel? nearestFood;
    private bool _canEat;

    public event EventHandler? SatietyChanged;

    public event EventHandler<EatingStartedArgs>? EatingStarted;

    public event EventHandler<EatingFinishedArgs>? EatingFinished;

    public event EventHandler<EatingCanceledArgs>? EatingCanceled;

    public event EventHandler? EatingAbilityChanged;

    public event EventHandler? NearbyFoodChanged;

    public event EventHandler? NearestFoodChanged;

    /// <summary>Who writes it keeps it within 0 and <see cref="maxSatiety"/>.</summary>
    public float CurSatiety
    {
        get => _satiety;
        set
        {
            if (_satiety == value) { return; }
            _satiety = value;
            SatietyChanged?.Invoke(this, EventArgs.Empty);
        }
    }

    /// <summary>
    /// A share of the maximum, such as 0.25 for 30 of 120. A maximum of 0 gives 0 in place of a
    /// division by zero.
    /// </summary>
    public float NormalizedSatiety => maxSatiety == 0 ? 0 : CurSatiety / maxSatiety;

    public bool CanEat
    {
        get => _canEat;
        set
        {
            if (_canEat == value) { return; }
            _canEat = value;
            EatingAbilityChanged?.Invoke(this, EventArgs.Empty);
        }
    }

    /// <summary>
    /// A meal in progress suspends starvation even at zero satiety. The comparison is approximate,
    /// so a tiny remainder counts as empty too.
    /// </summary>
    public bool IsStarving => !isEating && CurSatiety.NearlyEqual(0);

    public FoodModel? NearestFoodToEat
    {
        get => nearestFood;
        set
        {
            if (nearestFood == value) { return; }
            nearestFood = value;
            NearestFoodChanged?.Invoke(this, EventArgs.Empty);
        }
    }

    public bool AddNearbyFood(FoodModel food)
    {
        // The set refuses duplicates, so adding the same food twice returns false and raises the
        // event once.
        if (!nearbyFood.Add(food)) { return false; }
        NearbyFoodChanged?.Invoke(this, EventArgs.Empty);
        return true;
    }

    public bool RemoveNearbyFood(FoodModel food)
    {
        if (!nearbyFood.Remove(food)) { return false; }
        NearbyFoodChanged?.Invoke(this, EventArgs.Empty);
        return true;
    }

    public void NotifyEatingStarted(FoodModel food) => EatingStarted?.Invoke(this, new EatingStartedArgs(food));

    /// <param name="food">What was eaten.</param>
    /// <param name="satietyDelta">Satiety really gained.</param>
    public void NotifyEatingFinished(FoodModel food, float satietyDelta) =>
        EatingFinished?.Invoke(this, new EatingFinishedArgs(food, satietyDelta));

    public void NotifyEatingCanceled(FoodModel food) => EatingCanceled?.Invoke(this, new EatingCanceledArgs(food));

    /// <summary>
    /// Puts in a new set without raising NearbyFoodChanged; a reference to the former set no longer
    /// follows the model.
    /// </summary>
    public void OnDeserialization(object? sender) => nearbyFood = [];

    public readonly record struct EatingStartedArgs(FoodModel food);

    public readonly record struct EatingFinishedArgs(FoodModel food, float satietyDelta);

    public readonly record struct EatingCanceledArgs(FoodModel food);
}
