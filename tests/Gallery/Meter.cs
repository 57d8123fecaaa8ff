using System.Diagnostics;
using Shoalkin.Desktop.Drawing;

namespace Shoalkin.Gallery;

/// <summary>Says at the end how long the frames took, drawing included, and how much there was to draw.</summary>
internal sealed class Meter : Component
{
    private readonly List<double> frames = [];
    private long last;

    protected override void OnUpdate()
    {
        long now = Stopwatch.GetTimestamp();
        if (Time.Frame > 10) { frames.Add(Stopwatch.GetElapsedTime(last, now).TotalMilliseconds); }
        last = now;
    }

    protected override void OnQuit()
    {
        if (frames.Count == 0) { return; }
        frames.Sort();
        Console.WriteLine($"{frames.Count} frames, fastest tenth {frames[frames.Count / 10]:0.0} ms, median {frames[frames.Count / 2]:0.0} ms, 99th percentile {frames[frames.Count * 99 / 100]:0.0} ms, {WorldPicture.Triangles} triangles");
    }
}
