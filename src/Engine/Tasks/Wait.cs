using System.Threading;
using System.Threading.Tasks;

namespace Shoalkin.Engine;

/// <summary>
/// What tasks of the game can await. They go on in the next frame whose turn of the tasks finds the wait over, and
/// everything runs on the game's thread. A task runs at once up to its first wait.
/// </summary>
public static class Wait
{
    public static FrameWait Frame(CancellationToken cancellation = default) => new(WaitKind.Frame, cancellation, Time.Frame);

    /// <summary>The condition is asked once a frame, at least once.</summary>
    public static FrameWait Until(Func<bool> condition, CancellationToken cancellation = default) =>
        new(WaitKind.Condition, cancellation, condition: condition);

    /// <summary>Stands still while the game is paused.</summary>
    public static FrameWait Seconds(float seconds, CancellationToken cancellation = default) =>
        new(WaitKind.Seconds, cancellation, Time.Now + (double)seconds);

    public static FrameWait UnscaledSeconds(float seconds, CancellationToken cancellation = default) =>
        new(WaitKind.UnscaledSeconds, cancellation, Time.UnscaledNow + (double)seconds);

    /// <summary>Counts a long frame in full, unlike the other clocks.</summary>
    public static FrameWait RealSeconds(float seconds, CancellationToken cancellation = default) =>
        new(WaitKind.RealSeconds, cancellation, Time.RealNow + (double)seconds);

    /// <summary>After all updates and late updates of this frame, before destroyed objects go.</summary>
    public static FrameWait EndOfFrame(CancellationToken cancellation = default) => new(WaitKind.EndOfFrame, cancellation);

    public static async Task<Scene> For(SceneLoad load, CancellationToken cancellation = default)
    {
        while (!load.IsDone)
        {
            await Frame(cancellation);
        }
        return load.Scene ?? throw new InvalidOperationException($"The scene \"{load.Name}\" could not be loaded.", load.Fault);
    }
}
