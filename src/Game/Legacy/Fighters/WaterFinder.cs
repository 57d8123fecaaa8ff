/// <summary>Knows whether a creature stands in water, and how deep.</summary>
public abstract class WaterFinder : Component;
