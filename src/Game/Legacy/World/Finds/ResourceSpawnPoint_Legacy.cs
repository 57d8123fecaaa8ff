/// <summary>A place where a find may lie in the forest.</summary>
public sealed class ResourceSpawnPoint_Legacy : ResourceSpawnPoint;
