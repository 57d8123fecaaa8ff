/// <summary>When the older generation's player sleeps.</summary>
public sealed class PlayerSleepController : Component
{
    public static event Action? fallingAsleepEvent;

    public static event Action? sleepStartEvent;

    public static event Action? sleepEvent;

    public static event Action? sleepEndEvent;

    public static event Action? awakeStartEvent;

    public static event Action? awakeEndEvent;

    public static event Action? changeCanSleepStateEvent;

    /// <summary>From now on the player may choose its place.</summary>
    public static event Action? manualSleepTimerStartedEvent;

    public static event Action? manualSleepTimerEndedEvent;

    public bool CanSleep { get; internal set; }

    public bool IsSleeping => PlayerManager_Legacy.Instance.isSleeping;

    public bool ManualSleepTimerStarted { get; private set; }

    /// <summary>It is time to sleep.</summary>
    public bool SleepTimerExpired => PlayerManager_Legacy.Instance.sleepTimer < 0;

    public bool IsFamilyAsleep => throw new NotImplementedException();

    /// <param name="endCallback">Called when the player is up again, or at once if it cannot sleep.</param>
    public void Sleep(Action? endCallback) => throw new NotImplementedException();

    /// <summary>The player has had the time to choose its place.</summary>
    public bool ManualSleepTimerExpired() => throw new NotImplementedException();
}
