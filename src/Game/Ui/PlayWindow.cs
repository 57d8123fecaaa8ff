/// <summary>The window in which the game is played. Each generation has its own, and all other windows lead back to it.</summary>
public static class PlayWindow
{
    public static Window Instance =>
        PlayerSpawner_Legacy.IsPlayerSpawned || !GameWindow.Exists ? GameWindow_Legacy.Instance : GameWindow.Instance;
}
