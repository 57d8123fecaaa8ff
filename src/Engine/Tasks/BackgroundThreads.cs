using System.Threading;
using System.Threading.Tasks;

namespace Shoalkin.Engine;

/// <summary>
/// A thread pool for what will be needed later. Few of its threads work while nobody waits: whoever draws without a graphics card
/// needs all processors, and a picture that has to share them comes late. But none has less of a right to a processor than other
/// programs. The player may ask at any moment for what it is at, and on a busy machine would wait for half a minute.
/// </summary>
[OutlivesWorld]
public sealed class BackgroundThreads : TaskScheduler
{
    private static readonly BackgroundThreads instance = new();

    [ThreadStatic]
    private static bool isOwnThread;

    public static int Few { get; } = Math.Max(1, Environment.ProcessorCount / 8);

    private readonly LinkedList<Task> waiting = [];
    private readonly ManualResetEventSlim hurry = new();
    private int threads;

    /// <summary>Tasks that a thread has taken and not yet done.</summary>
    private int taken;

    public static TaskScheduler Scheduler => instance;

    /// <summary>The calling thread is one of those here.</summary>
    public static bool IsHere => isOwnThread;

    /// <summary>Somebody waits for what is being done here.</summary>
    public static bool IsHurried => instance.hurry.IsSet;

    /// <summary>There is nothing to do, and nobody waits.</summary>
    public static bool IsIdle => !IsHurried && Volatile.Read(ref instance.taken) == 0 && instance.waiting.Count == 0;

    public override int MaximumConcurrencyLevel => Environment.ProcessorCount;

    public static Task Run(Action work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, instance);

    public static Task<T> Run<T>(Func<T> work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, instance);

    /// <summary>For what nobody misses as yet: until then it takes no processor from anybody.</summary>
    public static void RunAfter(TimeSpan patience, Action work) => Task.Delay(patience).ContinueWith(_ => work(), instance).Forget();

    /// <summary>Somebody waits from now on: all processors help.</summary>
    public static void Hurry()
    {
        instance.hurry.Set();
        instance.StartThreads(Environment.ProcessorCount);
    }

    /// <summary>Nobody waits any more: what is left has time.</summary>
    public static void Relax() => instance.hurry.Reset();

    protected override void QueueTask(Task task)
    {
        if (threads == 0) { StartThreads(Few); }
        lock (waiting)
        {
            waiting.AddLast(task);
            Monitor.Pulse(waiting);
        }
    }

    /// <summary>What is done already must not wait on in the queue, or all that it has made would stay in memory until its turn.</summary>
    protected override bool TryDequeue(Task task)
    {
        lock (waiting) { return waiting.Remove(task); }
    }

    /// <summary>A background thread that waits for a task which has not begun runs it itself: else all of them could wait for each other.</summary>
    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued)
    {
        if (!isOwnThread) { return false; }
        if (taskWasPreviouslyQueued) { TryDequeue(task); }
        return TryExecuteTask(task);
    }

    protected override IEnumerable<Task> GetScheduledTasks()
    {
        lock (waiting) { return [.. waiting]; }
    }

    private void StartThreads(int count)
    {
        lock (waiting)
        {
            for (; threads < count; threads++)
            {
                bool onlyHelps = threads >= Few;
                new Thread(() => Work(onlyHelps)) { IsBackground = true, Name = "Background" }.Start();
            }
        }
    }

    private Task Take()
    {
        lock (waiting)
        {
            while (waiting.Count == 0) { Monitor.Wait(waiting); }
            var task = waiting.First!.Value;
            waiting.RemoveFirst();
            Interlocked.Increment(ref taken);
            return task;
        }
    }

    private void Work(bool onlyHelps)
    {
        isOwnThread = true;
        while (true)
        {
            if (onlyHelps) { hurry.Wait(); }
            var task = Take();
            if (onlyHelps && !hurry.IsSet) { QueueTask(task); }
            else { TryExecuteTask(task); }
            Interlocked.Decrement(ref taken);
        }
    }
}
