/// <summary>Drinks at a shore.</summary>
public sealed class PlayerDrinkCommand;
