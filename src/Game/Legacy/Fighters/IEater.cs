/// <summary>A creature of the older generation that the player can feed.</summary>
public interface IEater
{
    /// <summary>What the food that waits for it will heal, in percent of its health.</summary>
    float QueuedFoodTotalHealth { get; }
}
