/// <summary>The window in which the game is played. Each generation has its own, and all other windows lead back to it, or to the end of a life.</summary>
public static class PlayWindow
{
    public static void Open()
    {
        if (DeathWindow.Instance is { IsDue: true } death) { death.Open(); }
        else if (!PlayerSpawner_Legacy.IsPlayerSpawned && GameWindow.Instance is { } game) { game.Open(); }
        else { GameWindow_Legacy.Required.Open(); }
    }
}
