/// <summary>Eats what is carried, or else the nearest food.</summary>
public sealed class PlayerEatCommand_Legacy;
