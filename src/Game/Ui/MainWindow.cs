/// <summary>The window that belongs to where the player is: the menu of whichever generation plays, or its game. All others lead back here.</summary>
public static class MainWindow
{
    public static Window Instance => SceneChanger.Instance is { CurActiveScene.Id: SceneChanger.SceneId.Menu } ? Menu : PlayWindow.Instance;

    private static Window Menu => PlayerSpawner_Legacy.IsPlayerSpawned || !MenuWindow.Exists ? MenuWindow_Legacy.Instance : MenuWindow.Instance;
}
