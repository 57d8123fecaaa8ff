/// <summary>The older generation's player.</summary>
public sealed class Player_Legacy : Component;
