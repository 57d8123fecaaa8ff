/// <summary>The camera that follows the player.</summary>
public sealed class PlayerCamera : Component;
