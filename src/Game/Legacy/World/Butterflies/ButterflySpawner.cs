/// <summary>Fills the forest with butterflies.</summary>
public sealed class ButterflySpawner : Component;
