/// <summary>Scatters finds over the forest, and flings them out of the defeated and out of heaps.</summary>
public sealed class ResourceSpawner_Legacy : Component;
