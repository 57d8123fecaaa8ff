/// <summary>A place where a chest may lie.</summary>
public sealed class ChestSpawnPoint : Component;
