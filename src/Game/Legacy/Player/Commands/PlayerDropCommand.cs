/// <summary>Puts down what is carried.</summary>
public sealed class PlayerDropCommand;
