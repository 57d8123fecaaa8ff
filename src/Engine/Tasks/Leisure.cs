using System.Collections.Concurrent;
using System.Threading;
using System.Threading.Tasks;

namespace Shoalkin.Engine;

/// <summary>
/// Runs what will be needed later on threads that let everybody else go first: whoever draws without a graphics card needs
/// all processors, and a picture that has to share them comes late.
/// </summary>
[OutlivesWorld]
public sealed class Leisure : TaskScheduler
{
    private static readonly Leisure instance = new();

    [ThreadStatic]
    private static bool isOwnThread;

    private readonly BlockingCollection<Task> waiting = [];
    private readonly Lazy<bool> threads;

    private Leisure() => threads = new Lazy<bool>(StartThreads);

    public static TaskScheduler Scheduler => instance;

    /// <summary>Called once on each of the threads, to tell a system of it that does not listen to .NET. They may be at work already.</summary>
    public static Action? ThreadBegins { get; set; }

    public override int MaximumConcurrencyLevel => Environment.ProcessorCount;

    public static Task Run(Action work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, instance);

    public static Task<T> Run<T>(Func<T> work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, instance);

    protected override void QueueTask(Task task)
    {
        _ = threads.Value;
        waiting.Add(task);
    }

    /// <summary>Whoever waits here for a task that has not begun does it itself, or all could wait for each other.</summary>
    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => isOwnThread && TryExecuteTask(task);

    protected override IEnumerable<Task> GetScheduledTasks() => waiting.ToArray();

    private bool StartThreads()
    {
        for (int i = 0; i < MaximumConcurrencyLevel; i++)
        {
            new Thread(Work) { IsBackground = true, Name = "Leisure", Priority = ThreadPriority.BelowNormal }.Start();
        }
        return true;
    }

    private void Work()
    {
        isOwnThread = true;
        Action? begin = null;
        foreach (var task in waiting.GetConsumingEnumerable())
        {
            if (begin is null) { (begin = ThreadBegins)?.Invoke(); }
            TryExecuteTask(task);
        }
    }
}
