using Shoalkin.Engine.Interface;

/// <summary>Leads from the game to the main menu, also by the Escape key.</summary>
public sealed class MenuButton : Component
{
    public void GoToMenu() => Input.OnToMainMenuPressed();

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { GoToMenu(); }
    }
}
