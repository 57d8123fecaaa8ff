/// <summary>Brings the food of the older generation into the world.</summary>
public sealed class FoodSpawner_Legacy : Component
{
    /// <summary>A piece of food has left the world.</summary>
    public static event Action<Item>? Unspawned;
}
