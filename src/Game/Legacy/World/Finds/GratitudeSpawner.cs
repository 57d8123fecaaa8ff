/// <summary>Keeps the bags in which allies hand over their thanks.</summary>
public sealed class GratitudeSpawner : Component;
