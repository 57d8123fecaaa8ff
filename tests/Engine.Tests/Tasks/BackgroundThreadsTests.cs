/*
 * Measures how many jobs BackgroundThreads runs side by side after Hurry and after Relax.
 * CountWorkers starts jobs that block until released, so the greatest number present at once is
 * the number of workers.
 */
using System.Linq;
using System.Threading;
using System.Threading.Tasks;

namespace Shoalkin.Engine.Tests;

public class BackgroundThreadsTests
{
    [Fact]
    public void Everybody_helps_only_while_somebody_waits()
    {
        // With 16 processors this gives 2; with 4 the division gives 0, which is raised to 1.
        int few = Math.Max(1, Environment.ProcessorCount / 8);
        BackgroundThreads.Hurry();
        Assert.Equal(Environment.ProcessorCount, CountWorkers(Environment.ProcessorCount));
        BackgroundThreads.Relax();
        Assert.Equal(few, CountWorkers(few));
        BackgroundThreads.Hurry();
        Assert.Equal(Environment.ProcessorCount, CountWorkers(Environment.ProcessorCount));
        BackgroundThreads.Relax();
    }

    /// <summary>How many are at work at the same time, once so many have come or a while has passed.</summary>
    private static int CountWorkers(int expected)
    {
        int present = 0, most = 0;
        using var everybody = new ManualResetEventSlim();
        var tasks = Enumerable.Range(0, Environment.ProcessorCount * 2).Select(_ => BackgroundThreads.Run(() =>
        {
            int now = Interlocked.Increment(ref present);
            lock (everybody) { most = Math.Max(most, now); }
            everybody.Wait();
            Interlocked.Decrement(ref present);
        })).ToArray();
        SpinWait.SpinUntil(() => Volatile.Read(ref present) >= expected, 5000);
        // Workers beyond the expected number get a moment to turn up, so that too many are noticed
        // as well as too few.
        Thread.Sleep(50);
        everybody.Set();
        Task.WaitAll(tasks);
        return most;
    }
}
