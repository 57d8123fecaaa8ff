/// <summary>A place where a find may lie.</summary>
public sealed class ResourceSpawnPoint_Legacy : Component;
