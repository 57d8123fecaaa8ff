/// <summary>Picks up the nearest thing.</summary>
public sealed class PlayerPickCommand;
