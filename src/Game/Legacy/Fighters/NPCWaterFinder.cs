/// <summary>Knows whether a creature of the older generation stands in water.</summary>
public sealed class NPCWaterFinder : WaterFinder;
