/// <summary>The window that belongs to where the player is: the menu of whichever generation plays, or its game. All others lead back here.</summary>
public static class MainWindow
{
    public static void Open()
    {
        if (SceneChanger.Instance is not { CurActiveScene.Id: SceneChanger.SceneId.Menu }) { PlayWindow.Open(); }
        else if (!PlayerSpawner_Legacy.IsPlayerSpawned && MenuWindow.Instance is { } menu) { menu.Open(); }
        else { MenuWindow_Legacy.Required.Open(); }
    }
}
