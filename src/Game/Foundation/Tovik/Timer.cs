namespace Tovik;

/// <summary>
/// A countdown that its owner ticks and asks. It has no clock and calls nobody: on expiry the owner acts and restarts it.
/// </summary>
public sealed class Timer
{
    private readonly StartState startState;
    private float timeLeft;

    public Timer(float interval, StartState startState)
    {
        Interval = interval;
        this.startState = startState;
        timeLeft = startState == StartState.Full ? interval : 0;
    }

    public Timer(float interval, float timeLeft)
    {
        Interval = interval;
        this.timeLeft = timeLeft;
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

    public float TimeLeft => timeLeft;

    public float TimeLeftNormalized => throw new NotImplementedException();

    public float TimePassed => throw new NotImplementedException();

    public float TimePassedNormalized => throw new NotImplementedException();

    public bool Expired => throw new NotImplementedException();

    public bool IsPaused { get; private set; }

    public void Tick(float deltaTime) => throw new NotImplementedException();

    public void Restart() => throw new NotImplementedException();

    public void Restart(float newInterval) => throw new NotImplementedException();

    public void Restart(float newInterval, float timePassed) => throw new NotImplementedException();

    public void Pause() => throw new NotImplementedException();

    public void Resume() => throw new NotImplementedException();

    public void SetToZero() => throw new NotImplementedException();
}
