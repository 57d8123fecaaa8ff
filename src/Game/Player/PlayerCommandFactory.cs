/// <summary>Makes the player's commands.</summary>
public sealed class PlayerCommandFactory;
