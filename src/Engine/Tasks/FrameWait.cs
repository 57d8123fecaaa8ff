/*
 * Lets a task await a frame, a condition or a clock, with the struct as its own awaiter. Awaiting
 * it puts the continuation in one of two WaitLists, whose Run asks IsOver and resumes the task.
 * GetResult then throws a failed condition's exception or the cancellation.
 */
using System.Runtime.CompilerServices;
using System.Threading;

namespace Shoalkin.Engine;

internal enum WaitKind
{
    Frame,
    Condition,
    Seconds,
    UnscaledSeconds,
    RealSeconds,
    EndOfFrame,
}

/// <summary>One of the waits that <see cref="Wait"/> offers. Cancelling it throws where it is awaited, in its next turn.</summary>
public readonly struct FrameWait : ICriticalNotifyCompletion
{
    private readonly WaitKind kind;
    private readonly double due;
    private readonly Func<bool>? condition;
    private readonly CancellationToken cancellation;

    internal FrameWait(WaitKind kind, CancellationToken cancellation, double due = 0, Func<bool>? condition = null)
    {
        this.kind = kind;
        this.due = due;
        this.condition = condition;
        this.cancellation = cancellation;
    }

    /// <summary>
    /// Even a wait that is over suspends until its list runs; only a cancelled one goes straight to
    /// GetResult.
    /// </summary>
    public bool IsCompleted => cancellation.IsCancellationRequested;

    public FrameWait GetAwaiter()
    {
        GameThread.Demand();
        return this;
    }

    public void GetResult()
    {
        // Comes first because it also clears the shared fault, which would otherwise be thrown
        // into another task.
        WaitList.ThrowFault();
        cancellation.ThrowIfCancellationRequested();
    }

    public void OnCompleted(Action continuation) => UnsafeOnCompleted(continuation);

    public void UnsafeOnCompleted(Action continuation) =>
        (kind == WaitKind.EndOfFrame ? WaitList.EndOfFrame : WaitList.Frame).Add(this, continuation);

    /// <summary>
    /// Once cancelled, the condition is not asked. A Frame wait made in frame 10 has due 10 and
    /// ends in 11.
    /// </summary>
    internal bool IsOver() => cancellation.IsCancellationRequested || kind switch
    {
        WaitKind.Frame => Time.Frame > due,
        WaitKind.Condition => condition!(),
        WaitKind.Seconds => Time.Now >= due,
        WaitKind.UnscaledSeconds => Time.UnscaledNow >= due,
        WaitKind.RealSeconds => Time.RealNow >= due,
        _ => true,
    };
}
