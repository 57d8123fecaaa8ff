/// <summary>Knows the food near the player, and who may eat it.</summary>
public sealed class PlayerFoodFinder_Legacy : Component;
