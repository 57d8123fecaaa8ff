/// <summary>Knows the food near the player, and who may eat it.</summary>
public sealed class PlayerFoodFinder_Legacy : Component, IInitializable
{
    public static event Action? NearFoodUpdated;

    public static event Action? NearFlockFoodUpdated;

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

    public IFood? NearestFoodForPlayer { get; private set; }

    public bool HasAvailableFood => throw new NotImplementedException();

    public bool HasAvailableHealthyFood => throw new NotImplementedException();

    public bool HasAvailableFlockFood => throw new NotImplementedException();

    public void Initialize() => throw new NotImplementedException();

    /// <summary>Whether the food is all that.</summary>
    public bool CheckFood(IFood food, FoodProperty mask) => throw new NotImplementedException();

    public bool CanBeEaten(IFood food) => throw new NotImplementedException();

    public bool CheckAvailableForFlock(IFood? food) => throw new NotImplementedException();

    public bool CheckForFlockAutoFeed(IFood food) => throw new NotImplementedException();

    public bool CheckEatDistance(IFood food) => throw new NotImplementedException();

    public IFood? GetNearestFood(FoodProperty mask) => throw new NotImplementedException();

    public IFood? GetFoodForFlock() => throw new NotImplementedException();
}
