using Newtonsoft.Json;

/// <summary>The register of all food, and of who eats what.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class FoodSystemModel
{
    private readonly Dictionary<FoodModel, object> foodToHolderModel = [];

    public event EventHandler<FoodreatedArgs>? FoodCreated;

    public event EventHandler<FoodDestoyedArgs>? FoodDestroyed;

    public event EventHandler<FoodSpawnedArgs>? FoodSpawned;

    public event EventHandler<FoodDespawnedArgs>? FoodDespawned;

    /// <summary>Who eats a food or is about to: the player's model or a family member's.</summary>
    public IReadOnlyDictionary<FoodModel, object> FoodToHolderModel => foodToHolderModel;

    public HashSet<FoodModel> Food { get; } = [];

    public HashSet<FoodModel> SpawnedFood { get; } = [];

    /// <summary>Keeps a food for one eater, so that nobody else takes it. False when somebody was faster.</summary>
    public bool HoldFood(object holder, FoodModel food)
    {
        if (foodToHolderModel.TryAdd(food, holder)) { return true; }
        Log.Error($"Пища уже занята, но {holder} пытается её занять");
        return false;
    }

    public bool ReleaseFood(object holder, FoodModel food)
    {
        if (foodToHolderModel.Remove(food)) { return true; }
        Log.Error($"Пища уже освобождена, но {holder} пытается её освободить");
        return false;
    }

    public bool IsBeingHeld(FoodModel food) => foodToHolderModel.ContainsKey(food);

    public void NotifyFoodCreated(FoodModel food) => FoodCreated?.Invoke(this, new FoodreatedArgs(food));

    public void NotifyFoodDestroyed(FoodModel food) => FoodDestroyed?.Invoke(this, new FoodDestoyedArgs(food));

    public void NotifyFoodSpawned(FoodModel food) => FoodSpawned?.Invoke(this, new FoodSpawnedArgs(food));

    public void NotifyFoodDespawned(FoodModel food) => FoodDespawned?.Invoke(this, new FoodDespawnedArgs(food));

    public readonly record struct FoodreatedArgs(FoodModel food);

    public readonly record struct FoodDestoyedArgs(FoodModel food);

    public readonly record struct FoodSpawnedArgs(FoodModel food);

    public readonly record struct FoodDespawnedArgs(FoodModel food);
}
