/// <summary>Moves the body of the older generation's player.</summary>
public sealed class PlayerAnimator_Legacy : Component;
