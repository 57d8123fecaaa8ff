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
    private int threads;

    private Leisure() { }

    public static TaskScheduler Scheduler => instance;

    /// <summary>Called once on each of the threads, to tell a system of it that does not listen to .NET. They may be at work already.</summary>
    public static Action? ThreadBegins { get; set; }

    public override int MaximumConcurrencyLevel => Environment.ProcessorCount;

    public static Task Run(Action work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, instance);

    public static Task<T> Run<T>(Func<T> work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, instance);

    /// <summary>Somebody waits for what is being done here: from now on all processors help.</summary>
    public static void Hurry() => instance.StartThreads(Environment.ProcessorCount);

    protected override void QueueTask(Task task)
    {
        // Even those who step back hold up a picture that needs every processor.
        if (threads == 0) { StartThreads(Math.Max(1, Environment.ProcessorCount / 8)); }
        waiting.Add(task);
    }

    /// <summary>Whoever waits here for a task that has not begun does it itself, or all could wait for each other.</summary>
    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => isOwnThread && TryExecuteTask(task);

    protected override IEnumerable<Task> GetScheduledTasks() => waiting.ToArray();

    private void StartThreads(int count)
    {
        lock (waiting)
        {
            for (; threads < count; threads++)
            {
                new Thread(Work) { IsBackground = true, Name = "Leisure", Priority = ThreadPriority.BelowNormal }.Start();
            }
        }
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
