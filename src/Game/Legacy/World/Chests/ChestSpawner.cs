/// <summary>Keeps chests in the forest.</summary>
public sealed class ChestSpawner : Component;
