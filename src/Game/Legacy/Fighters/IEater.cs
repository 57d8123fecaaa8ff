/// <summary>A creature of the older generation that the player can feed.</summary>
public interface IEater
{
    /// <summary>What the food that waits for it will heal, in percent of its health.</summary>
    float QueuedFoodTotalHealth { get; }

    Vector3 Position { get; }

    /// <summary>Within 0..1.</summary>
    float HealthPart { get; }

    /// <param name="food">Will be eaten when its turn comes.</param>
    /// <param name="endCallback">Hears whether it was eaten.</param>
    void Eat(IFood food, Action<bool, IFood>? endCallback);

    /// <param name="healthDeltaPart">Part of the maximum.</param>
    void RestoreHealthByFood(float healthDeltaPart);

    /// <summary>What it has yet to eat, in that order.</summary>
    IEnumerable<IFood> GetEatQueue();
}
