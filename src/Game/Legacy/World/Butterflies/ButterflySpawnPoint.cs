/// <summary>An area with butterflies.</summary>
public sealed class ButterflySpawnPoint : Component;
