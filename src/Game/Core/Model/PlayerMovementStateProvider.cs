/// <summary>Shared by the player's models; holds no state yet.</summary>
public sealed class PlayerMovementStateProvider;
