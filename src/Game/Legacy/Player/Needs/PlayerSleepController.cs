/// <summary>When the older generation's player sleeps.</summary>
public sealed class PlayerSleepController : Component
{
    public static event Action? changeCanSleepStateEvent;

    public static event Action? manualSleepTimerStartedEvent;

    public static event Action? manualSleepTimerEndedEvent;

    public bool CanSleep { get; set; }
}
