using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Shoalkin.Desktop;

/// <summary>How the game gets its memory from the system.</summary>
internal static unsafe class SystemMemory
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
    private const int InLargePages = 14;
    private const int WithoutLargePages = 41;
    private const int LargePage = 2 << 20;
    private const int Never = 1 << 30;

    /// <summary>Bytes. When so many come back at once, the end of a store is looked at.</summary>
    private const int LookedAt = 128 << 10;

    /// <summary>The first things in the stores of threads that take much.</summary>
    private static readonly ConcurrentBag<nint> stores = [];

    /// <summary>
    /// The runtime's own memory comes in large pages from now on. A start takes a hundred megabytes, and in a virtual machine
    /// each small page of 4 KB costs microseconds when it is first written to.
    /// </summary>
    public static void TakeLargePages()
    {
        if (!OperatingSystem.IsLinux()) { return; }
        // It has set aside twice as much as the machine has, and fills that from the start and from the end.
        object first = new();
        nint start = *(nint*)Unsafe.AsPointer(ref first) & -LargePage;
        _ = Advise(start, (nint)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes * 2), InLargePages);
    }

    /// <summary>
    /// All memory comes in small pages from now on. Once a world is there it grows by little at a time, and most of a large page would
    /// never be written to.
    /// </summary>
    public static void TakeSmallPages()
    {
        if (OperatingSystem.IsLinux()) { _ = Control(WithoutLargePages, 1, 0, 0, 0); }
    }

    /// <summary>
    /// Drawing without a graphics card takes and returns megabytes for every mesh. Linux would hand them back to the
    /// system each time and clear them anew, which costs more than the drawing.
    /// </summary>
    public static void Keep()
    {
        Set(TrimThreshold, Never);
        Set(MapThreshold, 32 << 20);
    }

    /// <summary>Gives back what was only needed to make a world. Most of it would never be used again.</summary>
    public static void Trim()
    {
        Set(TrimThreshold, 0);
        while (stores.TryTake(out nint store)) { NativeMemory.Free((void*)store); }
        Set(TrimThreshold, Never);
        if (TryFind("malloc_trim", out nint function)) { _ = ((delegate* unmanaged[Cdecl]<nuint, int>)function)(0); }
    }

    /// <summary>
    /// Each thread has a store of its own, of which <see cref="Trim"/> would leave what lies behind the last thing in use. A thread
    /// that takes much and ends begins with this, and all of its store is given back.
    /// </summary>
    public static void OpenStore() => stores.Add((nint)NativeMemory.Alloc(LookedAt));

    private static void Set(int option, int value)
    {
        if (TryFind("mallopt", out nint function)) { _ = ((delegate* unmanaged[Cdecl]<int, int, int>)function)(option, value); }
    }

    /// <summary>Not every system has a library that knows these functions.</summary>
    private static bool TryFind(string name, out nint function)
    {
        function = 0;
        return OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, name, out function);
    }

    [DllImport("libc", EntryPoint = "madvise")]
    private static extern int Advise(nint start, nint length, int advice);

    [DllImport("libc", EntryPoint = "prctl")]
    private static extern int Control(int option, nint value, nint unused, nint unused2, nint unused3);
}
