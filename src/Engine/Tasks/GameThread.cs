using System.Threading;

namespace Shoalkin.Engine;

/// <summary>
/// Brings awaited work that ended elsewhere, such as a download, back to the thread that steps the world. Tasks that
/// wait for frames never leave it.
/// </summary>
public sealed class GameThread : SynchronizationContext
{
    private static readonly GameThread instance = new();

    private readonly Lock gate = new();
    private readonly Queue<(SendOrPostCallback Callback, object? State)> posts = [];

    /// <summary>
    /// Makes the calling thread the game's until the result is disposed of. A context that is there already stays:
    /// a task must go on under the one that it began with, or it changes threads.
    /// </summary>
    public static Turn Enter()
    {
        bool isFree = Current is null;
        if (isFree) { SetSynchronizationContext(instance); }
        return new Turn(isFree);
    }

    public readonly struct Turn(bool hasEntered) : IDisposable
    {
        public void Dispose()
        {
            if (hasEntered) { SetSynchronizationContext(null); }
        }
    }

    public override void Post(SendOrPostCallback callback, object? state)
    {
        lock (gate)
        {
            posts.Enqueue((callback, state));
        }
    }

    /// <summary>A task that began outside would sooner or later go on on some other thread: better no task than that.</summary>
    internal static void Demand()
    {
        if (Current is null) { throw new InvalidOperationException("Tasks of the game begin within a frame, a scene's loading, or GameThread.Enter()."); }
    }

    internal static void RunPosts()
    {
        if (instance.posts.Count == 0) { return; }
        var outer = Current;
        SetSynchronizationContext(instance);
        // Not until the queue is empty: work that posts itself anew has its next turn in the next frame.
        for (int left = instance.posts.Count; left > 0; left--)
        {
            instance.RunNext();
        }
        SetSynchronizationContext(outer);
    }

    private void RunNext()
    {
        (SendOrPostCallback Callback, object? State) post;
        lock (gate)
        {
            post = posts.Dequeue();
        }
        try
        {
            post.Callback(post.State);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Awaited work");
        }
    }
}
