using System.Diagnostics;
using System.Globalization;

namespace Shoalkin.Benchmarks;

/// <summary>Measures and prints, one figure a line.</summary>
internal static class Figures
{
    public static void Print(string name, double value, string unit) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}\t{value:0.###}\t{unit}"));

    /// <summary>Measures one group in a program of its own.</summary>
    /// <param name="command">What is to start it, if not the runtime itself.</param>
    /// <returns>Its exit code.</returns>
    public static int RunAgain(string[] command, string group)
    {
        string[] all = [.. command, .. Again(group)];
        using var process = Process.Start(all[0], all[1..]);
        process.WaitForExit();
        return process.ExitCode;
    }

    /// <summary>The command that starts this program anew.</summary>
    public static string[] Again(string argument) => [Environment.ProcessPath!, typeof(Figures).Assembly.Location, argument];

    /// <summary>Microseconds of one call: the median of batches, so that a busy moment of the machine does not count.</summary>
    public static double Microseconds(Action<int> action, int callsPerBatch, int batches = 31)
    {
        var times = new double[batches];
        for (int batch = -10; batch < batches; batch++)
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < callsPerBatch; i++)
            {
                action(i);
            }
            if (batch >= 0) { times[batch] = Stopwatch.GetElapsedTime(start).TotalMicroseconds / callsPerBatch; }
        }
        Array.Sort(times);
        return times[batches / 2];
    }

    /// <summary>Steps the world and tells the milliseconds of its frames, sorted, and the bytes that the median one allocated.</summary>
    /// <param name="count">Frames to measure.</param>
    /// <param name="act">What a player does before each frame. It does not count.</param>
    public static (double[] Milliseconds, long Bytes) Frames(int count, Action? act = null)
    {
        // What was compiled ahead of time is made fast only after a while.
        long begin = Stopwatch.GetTimestamp();
        for (int i = 0; i < 300 || Stopwatch.GetElapsedTime(begin).TotalSeconds < 1; i++)
        {
            act?.Invoke();
            Loop.Step(1 / 60f);
        }
        double[] times = new double[count];
        long[] bytes = new long[count];
        for (int i = 0; i < count; i++)
        {
            act?.Invoke();
            if (Time.Scale == 0) { throw new InvalidOperationException("The game stands still while its frames are measured."); }
            long before = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            Loop.Step(1 / 60f);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(times);
        Array.Sort(bytes);
        return (times, bytes[count / 2]);
    }
}
