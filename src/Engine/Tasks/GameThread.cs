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

    /// <summary>Makes the calling thread the game's. Loading scenes and stepping the world do it too.</summary>
    public static void Enter()
    {
        // A context that is there already stays: what a task began under one it must go on with, or it changes threads.
        if (Current is null) { SetSynchronizationContext(instance); }
    }

    public override void Post(SendOrPostCallback callback, object? state)
    {
        lock (gate)
        {
            posts.Enqueue((callback, state));
        }
    }

    internal static void RunPosts()
    {
        // Not until the queue is empty: work that posts itself anew has its next turn in the next frame.
        for (int left = instance.posts.Count; left > 0; left--)
        {
            instance.RunNext();
        }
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
