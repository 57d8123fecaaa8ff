/// <summary>Whether this is a game for players or for developers.</summary>
public sealed class DebugManager : ManagerSingleton<DebugManager>
{
    /// <summary>Taps that open the developers' aids.</summary>
    public int devModeClickCount = 7;

    /// <summary>Seconds in which they must come.</summary>
    public float devModeClickTime = 3;

    /// <summary>Minutes for which coins count among the latest.</summary>
    public float coinsCountTime = 10;

    public static event EventHandler? DebugModeChanged;

    public enum Mode
    {
        Development = 0,
        PublicTest = 1,
        Release = 2,
    }

    public Mode DebugMode { get; set; }

    /// <summary>The latest gains, and how many seconds ago they were.</summary>
    [Save] public Queue<(int coins, float time)> CoinsAcquiredByTime { get; set; } = [];

    public void ChangeDebugState(Mode newMode)
    {
        if (DebugMode == newMode) { return; }
        DebugMode = newMode;
        DebugModeChanged?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
