/// <summary>Tells which kinds of creature are the player's friends and which its enemies.</summary>
public sealed class RelationController;
