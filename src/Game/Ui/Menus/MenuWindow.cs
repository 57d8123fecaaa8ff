/// <summary>The main menu of the newer generation.</summary>
public sealed class MenuWindow : MenuWindowBase<MenuWindow>;
