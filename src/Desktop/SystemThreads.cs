using System.Runtime.InteropServices;

namespace Shoalkin.Desktop;

/// <summary>What Linux wants to be told itself: it does not know .NET's priorities.</summary>
internal static class SystemThreads
{
    private const int Process = 0;
    private const int ThisThread = 0;
    private const int Nice = 10;

    /// <summary>From now on the calling thread lets the others go first.</summary>
    public static void StepBack()
    {
        if (OperatingSystem.IsLinux()) { _ = SetPriority(Process, ThisThread, Nice); }
    }

    [DllImport("libc", EntryPoint = "setpriority")]
    private static extern int SetPriority(int which, int who, int priority);
}
