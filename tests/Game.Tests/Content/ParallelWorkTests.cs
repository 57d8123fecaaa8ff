/*
 * Blocks one background job for each processor and checks that ParallelWork.For still gets through
 * all its rows on a thread of its own.
 */
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class ParallelWorkTests
{
    /// <summary>They may be waiting for a picture that the one who works is just painting.</summary>
    [Fact]
    public async Task Nobody_waits_for_background_threads()
    {
        using var picture = new ManualResetEventSlim();
        var waiting = Enumerable.Range(0, Environment.ProcessorCount).Select(_ => BackgroundThreads.Run(picture.Wait)).ToArray();
        int rows = 0;
        var painter = new Thread(() => ParallelWork.For(0, 100, _ => Interlocked.Increment(ref rows))) { IsBackground = true };
        painter.Start();
        // The jobs are released only after this, so a loop that waited for them would run into the
        // time limit and fail instead of hanging.
        bool isPainted = painter.Join(TimeSpan.FromSeconds(20));
        picture.Set();
        await Task.WhenAll(waiting);
        Assert.Equal((true, 100), (isPainted, rows));
    }
}
