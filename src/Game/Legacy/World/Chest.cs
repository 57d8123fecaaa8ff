/// <summary>A chest of the older generation.</summary>
public sealed class Chest : Component;
