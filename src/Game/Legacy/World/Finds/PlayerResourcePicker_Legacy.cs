/// <summary>Lets finds near the player fly to it.</summary>
public sealed class PlayerResourcePicker_Legacy : Component;
