/// <summary>In the main menu.</summary>
public sealed class MenuCheatsPanel : CheatsPanel<MenuCheatsPanel>;
