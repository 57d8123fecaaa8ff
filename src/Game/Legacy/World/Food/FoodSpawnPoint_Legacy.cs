/// <summary>An area in which food grows.</summary>
public sealed class FoodSpawnPoint_Legacy : Component;
