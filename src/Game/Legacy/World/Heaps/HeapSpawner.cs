/// <summary>Keeps heaps in the forest.</summary>
public sealed class HeapSpawner : Component;
