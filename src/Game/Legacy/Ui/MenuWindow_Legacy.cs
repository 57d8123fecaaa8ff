/// <summary>The main menu of the older generation.</summary>
public sealed class MenuWindow_Legacy : WindowSingleton<MenuWindow_Legacy>
{
    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }
}
