using System.Threading.Tasks;

namespace Shoalkin.Content;

/// <summary>Long work on several cores. As long as nobody waits for it, it leaves most of them to those who draw.</summary>
internal static class ParallelWork
{
    private static readonly ParallelOptions few = new() { MaxDegreeOfParallelism = BackgroundThreads.Few, TaskScheduler = BackgroundThreads.Scheduler };
    private static readonly ParallelOptions all = new();
    private static readonly ParallelOptions allInBackground = new() { TaskScheduler = BackgroundThreads.Scheduler };

    public static Task<T> Run<T>(Func<T> work) => BackgroundThreads.IsHurried ? Task.Run(work) : BackgroundThreads.Run(work);

    /// <summary>For what nobody waits for, but somebody may soon want to see.</summary>
    public static void ForEachInBackground<T>(IReadOnlyList<T> things, Action<T> act) => Parallel.ForEach(things, BackgroundThreads.IsHurried ? allInBackground : few, thing =>
    {
        act(thing);
        GarbageCollection.SweepNowAndThen();
    });

    /// <summary>
    /// Whoever calls this from elsewhere waits for it, and may hold what the background threads wait for: these are left out of it then.
    /// </summary>
    public static void For(int from, int to, Action<int> act) => Parallel.For(from, to, BackgroundThreads.IsHurried || !BackgroundThreads.IsHere ? all : few, act);
}
