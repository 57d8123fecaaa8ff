/// <summary>A place where one squad lives.</summary>
public sealed class HabitatArea : Component;
