/// <summary>The window in which the game is played. Each generation has its own, and all other windows lead back to it, or to the end of a life.</summary>
public static class PlayWindow
{
    public static Window Instance =>
        DeathWindow.Instance is { IsDue: true } death ? death
        : PlayerSpawner_Legacy.IsPlayerSpawned || !GameWindow.Exists ? GameWindow_Legacy.Instance : GameWindow.Instance;
}
