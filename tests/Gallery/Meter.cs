/*
 * Collects the time between updates and prints percentiles, triangles and processor time when the
 * game quits. OnUpdate and OnQuit must run on the same thread, since OwnTime reads the counters of
 * whichever thread calls it.
 */
using System.Diagnostics;
using System.IO;
using Shoalkin.Desktop.Drawing;

namespace Shoalkin.Gallery;

/// <summary>Says at the end how long the frames took, drawing included, and how much there was to draw.</summary>
internal sealed class Meter : Component
{
    private readonly List<double> frames = [];
    private long last;
    private TimeSpan work;
    private int own;

    protected override void OnUpdate()
    {
        long now = Stopwatch.GetTimestamp();
        // Up to frame 10 only the starting values are renewed, which keeps the warm-up out of the
        // results.
        if (Time.Frame > 10) { frames.Add(Stopwatch.GetElapsedTime(last, now).TotalMilliseconds); }
        else { (work, own) = (Environment.CpuUsage.TotalTime, OwnTime()); }
        last = now;
    }

    protected override void OnQuit()
    {
        if (frames.Count == 0) { return; }
        frames.Sort();
        Console.WriteLine($"{frames.Count} frames, fastest tenth {frames[frames.Count / 10]:0.0} ms, median {frames[frames.Count / 2]:0.0} ms, 99th percentile {frames[frames.Count * 99 / 100]:0.0} ms, {WorldPicture.Triangles} triangles");
        // A hundredth of a second is 10 ms, hence the factor: 30 of them over 60 frames give 5 ms
        // a frame.
        Console.WriteLine($"work for a frame: {(Environment.CpuUsage.TotalTime - work).TotalMilliseconds / frames.Count:0} ms on all cores, {(OwnTime() - own) * 10f / frames.Count:0} ms of it on the game's thread");
    }

    /// <summary>Hundredths of a second that this thread has worked.</summary>
    private static int OwnTime()
    {
        string[] numbers = File.ReadAllText("/proc/thread-self/stat").Split(' ');
        return int.Parse(numbers[13]) + int.Parse(numbers[14]);
    }
}
