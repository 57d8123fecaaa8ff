/// <summary>Turns what is pressed into the deeds of the older generation's player, one at a time.</summary>
public sealed class PlayerInputHandler_Legacy : Component;
