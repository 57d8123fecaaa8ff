/// <summary>Knows what holds several portions of food near the player.</summary>
public sealed class PlayerFoodSourceFinder : Component;
