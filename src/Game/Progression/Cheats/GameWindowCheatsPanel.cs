/// <summary>Over the game.</summary>
public sealed class GameWindowCheatsPanel : CheatsPanel<GameWindowCheatsPanel>;
