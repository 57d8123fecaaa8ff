using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Shoalkin.Desktop;

/// <summary>Tells how long something takes on a machine that is busy with other programs as well.</summary>
internal static class ThreadClock
{
    private const int OfThisThread = 3;

    /// <summary>Seconds of a processor that the calling thread has had. Where nobody knows, time simply passes.</summary>
    public static double Now => OperatingSystem.IsLinux() && GetTime(OfThisThread, out var time) == 0 ? time.Seconds + (time.Nanoseconds * 1e-9) : Stopwatch.GetElapsedTime(0).TotalSeconds;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, out Time time);

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Time
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
