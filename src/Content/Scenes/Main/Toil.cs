using System.Threading.Tasks;

namespace Shoalkin.Content;

/// <summary>Long work on several cores. As long as nobody waits for it, it leaves most of them to those who draw.</summary>
internal static class Toil
{
    private static readonly ParallelOptions few = new() { MaxDegreeOfParallelism = Leisure.Few, TaskScheduler = Leisure.Scheduler };
    private static readonly ParallelOptions all = new();
    private static readonly ParallelOptions allAtLeisure = new() { TaskScheduler = Leisure.Scheduler };

    public static Task<T> Run<T>(Func<T> work) => Leisure.IsHurried ? Task.Run(work) : Leisure.Run(work);

    /// <summary>For what nobody waits for, but somebody may soon want to see.</summary>
    public static void ForEachAtLeisure<T>(IReadOnlyList<T> things, Action<T> act) => Parallel.ForEach(things, Leisure.IsHurried ? allAtLeisure : few, act);

    /// <summary>
    /// Whoever calls this from elsewhere waits for it, and may hold what the threads at leisure wait for: these are left out of it then.
    /// </summary>
    public static void For(int from, int to, Action<int> act) => Parallel.For(from, to, Leisure.IsHurried || !Leisure.IsHere ? all : few, act);
}
