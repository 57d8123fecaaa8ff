/// <summary>Moves the body of the older generation's player.</summary>
public sealed class PlayerAnimator_Legacy : Component, IInitializable
{
    public string walkingState = "Walk";
    public string runningState = "Run";

    public enum IdleType
    {
        Standing = 0,
        Default = Standing,
        LyingSide = 1,
        LyingBelly = 2,
        Sitting = 3,
        LookAround = 4,
        Sleep = 5,
        Stretch = 6,
        Lick = 7,
    }

    public bool IsWalking => throw new NotImplementedException();

    public bool IsRunning => throw new NotImplementedException();

    /// <summary>How fast the steps follow each other.</summary>
    public float MoveAnimationSpeed => throw new NotImplementedException();

    /// <summary>Lies and breathes.</summary>
    public bool IsInSleepCycle => throw new NotImplementedException();

    /// <summary>Neither lies down, nor sleeps, nor gets up.</summary>
    public bool IsOutOfSleep => throw new NotImplementedException();

    public bool IsInLameAnimation => throw new NotImplementedException();

    public bool IsDashAttackPlaying => throw new NotImplementedException();

    public float DashAttackNormalizedTime => throw new NotImplementedException();

    public float LameStandUpNormalizedTime => throw new NotImplementedException();

    public void Initialize() => throw new NotImplementedException();

    public void PlaySleepAnimation() => throw new NotImplementedException();

    public void StopSleepAnimation() => throw new NotImplementedException();
}
