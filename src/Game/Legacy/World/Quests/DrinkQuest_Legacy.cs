/// <summary>Quench the thirst.</summary>
public sealed class DrinkQuest_Legacy : Component;
