/// <summary>Digs in a heap.</summary>
public sealed class PlayerDigCommand;
