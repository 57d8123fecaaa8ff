namespace Tovik;

/// <summary>
/// A countdown that its owner ticks and asks. It has no clock and calls nobody: on expiry the owner acts and restarts it.
/// </summary>
public sealed class Timer
{
    private readonly StartState startState;
    private bool isFresh;

    public Timer(float interval = 1, StartState startState = StartState.Expired)
    {
        Interval = interval;
        TimeLeft = startState == StartState.Full ? interval : 0;
        this.startState = startState;
        isFresh = true;
    }

    public Timer(float interval, float timeLeft)
    {
        Interval = interval;
        TimeLeft = timeLeft;
    }

    public enum StartState
    {
        /// <summary>The whole interval is left.</summary>
        Full = 0,

        /// <summary>The first question finds it expired.</summary>
        Expired = 1,
    }

    /// <summary>Seconds of one countdown. A change reaches the time left with the next tick.</summary>
    public float Interval { get; set; }

    public float TimeLeft { get; private set; }

    public float TimeLeftNormalized => Interval > 0 ? TimeLeft / Interval : 0;

    public float TimePassed => Interval - TimeLeft;

    public float TimePassedNormalized => Interval > 0 ? TimePassed / Interval : 1;

    /// <summary>Before its first tick a timer is what it was made to be, even with an interval of 0.</summary>
    public bool Expired => isFresh ? startState == StartState.Expired : TimeLeft <= 0 || TimeLeft.NearlyEqual(0);

    public bool IsPaused { get; private set; }

    public void Tick(float deltaTime)
    {
        if (isFresh)
        {
            // The interval may have been changed since the timer was made.
            TimeLeft = startState == StartState.Full ? Interval : 0;
            isFresh = false;
        }
        if (IsPaused || Expired) { return; }
        TimeLeft = Math.Min(Math.Max(TimeLeft - deltaTime, 0), Interval);
    }

    public void Restart() => Restart(Interval);

    public void Restart(float newInterval)
    {
        Restart(newInterval, 0);
        IsPaused = false;
    }

    /// <summary>Restarts as if some of the time had passed already. A paused timer stays paused.</summary>
    public void Restart(float newInterval, float timePassed)
    {
        isFresh = false;
        Interval = newInterval;
        TimeLeft = newInterval - Math.Min(Math.Max(timePassed, 0), newInterval);
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    public void SetToZero()
    {
        isFresh = false;
        TimeLeft = 0;
    }
}
