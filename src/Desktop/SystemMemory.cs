using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Shoalkin.Desktop;

/// <summary>How the game gets its memory from the system.</summary>
internal static unsafe class SystemMemory
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
    private const int InLargePages = 14;
    private const long LargePage = 2 << 20;

    /// <summary>
    /// The runtime's own memory comes in large pages from now on. A start takes a hundred megabytes, and in a virtual machine
    /// each small page of 4 KB costs microseconds when it is first written to.
    /// </summary>
    public static void TakeLargePages()
    {
        if (!OperatingSystem.IsLinux()) { return; }
        // It has set aside twice as much as the machine has, and fills that from the start and from the end.
        object first = new();
        nint start = *(nint*)Unsafe.AsPointer(ref first) & ~(nint)(LargePage - 1);
        _ = Advise(start, (nint)GC.GetGCMemoryInfo().TotalAvailableMemoryBytes * 2, InLargePages);
    }

    /// <summary>
    /// Drawing without a graphics card takes and returns megabytes for every mesh. Linux would hand them back to the
    /// system each time and clear them anew, which costs more than the drawing.
    /// </summary>
    public static void Keep()
    {
        if (!TryFind("mallopt", out nint function)) { return; }
        var set = (delegate* unmanaged[Cdecl]<int, int, int>)function;
        set(TrimThreshold, 1 << 30);
        set(MapThreshold, 32 << 20);
    }

    /// <summary>Gives back what was only needed to make a world. Most of it would never be used again.</summary>
    public static void Trim()
    {
        if (TryFind("malloc_trim", out nint function)) { _ = ((delegate* unmanaged[Cdecl]<nuint, int>)function)(0); }
    }

    /// <summary>Not every system has a library that knows these functions.</summary>
    private static bool TryFind(string name, out nint function)
    {
        function = 0;
        return OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, name, out function);
    }

    [DllImport("libc", EntryPoint = "madvise")]
    private static extern int Advise(nint start, nint length, int advice);
}
