/// <summary>A coin or another find in the forest.</summary>
public class Resource_Legacy : Component;
