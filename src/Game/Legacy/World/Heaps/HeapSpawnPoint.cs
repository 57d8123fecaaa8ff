/// <summary>An area in which heaps may lie.</summary>
public sealed class HeapSpawnPoint : Component;
