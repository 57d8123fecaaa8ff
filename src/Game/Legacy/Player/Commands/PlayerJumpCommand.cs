/// <summary>Breaks off what keeps the player on the spot, for a jump.</summary>
public sealed class PlayerJumpCommand;
