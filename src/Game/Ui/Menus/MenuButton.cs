using Shoalkin.Engine.Interface;
using Tovik;

/// <summary>Leads from the game to the main menu, also by the Escape key.</summary>
public sealed class MenuButton : Component
{
    public void GoToMenu() => Input.OnToMainMenuPressed();

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { GoToMenu(); }
    }
}
