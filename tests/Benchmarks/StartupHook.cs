using System.Diagnostics;

/// <summary>Taken by the runtime into the game that players start, where it tells the moment at which there is something to do, and ends it.</summary>
internal static class StartupHook
{
    public static void Initialize() => Loop.FrameBegins += Look;

    private static void Look()
    {
        // What is there when a frame begins was in the picture before it.
        bool isInMenu = MenuWindow.Instance is { IsOpened: true };
        bool isAtSea = PlayerSpawner.IsPlayerSpawned && GameWindow.Instance is { IsOpened: true };
        // A newcomer to the forest finds a card there first.
        bool isInForest = PlayerSpawner_Legacy.Player is not null
            && (GameWindow_Legacy.Instance is { IsOpened: true } || HintsWindow.Instance is { IsOpened: true });
        if (Application.IsQuitRequested || !(isInMenu || isAtSea || isInForest)) { return; }
        Console.WriteLine(Stopwatch.GetTimestamp());
        Application.Quit();
    }
}
