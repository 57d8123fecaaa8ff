/// <summary>Keeps a player out of the land of a boss that it is not grown enough for.</summary>
public sealed class BossBlock : Component;
