using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Threading;

namespace Shoalkin.Desktop;

/// <summary>
/// Linux wants to be told itself who may wait. It knows .NET's priorities in real-time processes alone, and there whoever has
/// less gets nothing at all: the start then hung now and then, when somebody measured it with precedence over all else.
/// </summary>
internal static class SystemThreads
{
    private const int Process = 0;
    private const int ThisThread = 0;
    private const int Nice = 10;
    private const int OfThisThread = 3;

    /// <summary>Seconds of a processor that the calling thread has had, however many others wanted it.</summary>
    public static double OwnTime => OperatingSystem.IsLinux() && GetTime(OfThisThread, out var time) == 0 ? time.Seconds + (time.Nanoseconds * 1e-9) : Stopwatch.GetElapsedTime(0).TotalSeconds;

    /// <summary>From now on the calling thread lets the others go first.</summary>
    public static void StepBack()
    {
        if (OperatingSystem.IsLinux()) { _ = SetPriority(Process, ThisThread, Nice); }
        else { Thread.CurrentThread.Priority = ThreadPriority.BelowNormal; }
    }

    [DllImport("libc", EntryPoint = "setpriority")]
    private static extern int SetPriority(int which, int who, int priority);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, out Clock time);

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Clock
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
