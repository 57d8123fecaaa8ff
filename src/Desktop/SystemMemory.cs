using System.Globalization;
using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using Microsoft.Win32.SafeHandles;

namespace Shoalkin.Desktop;

/// <summary>How the game gets its memory from the system.</summary>
internal static unsafe class SystemMemory
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
    private const int InLargePages = 14;
    private const int InSmallPages = 15;
    private const int Seldom = 20;
    private const int LargePage = 2 << 20;
    private const int SmallPage = 4 << 10;
    private const int Never = 1 << 30;

    /// <summary>The share of a large page that has to be empty for it to be taken apart.</summary>
    private const float WorthIt = 0.1f;

    /// <summary>Bytes. When so many come back at once, the end of a store is looked at.</summary>
    private const int LookedAt = 128 << 10;

    /// <summary>Where the runtime's own memory lies.</summary>
    private static (long Start, long End) managed;

    /// <summary>
    /// The runtime's own memory comes in large pages from now on. A start takes a hundred megabytes, and in a virtual machine
    /// each small page of 4 KB costs microseconds when it is first written to.
    /// </summary>
    public static void TakeLargePages()
    {
        if (!OperatingSystem.IsLinux()) { return; }
        // It has set aside twice as much as the machine has, and fills that from the start and from the end.
        object first = new();
        managed.Start = *(nint*)Unsafe.AsPointer(ref first) & -LargePage;
        managed.End = managed.Start + (GC.GetGCMemoryInfo().TotalAvailableMemoryBytes * 2);
        _ = Advise((nint)managed.Start, (nint)(managed.End - managed.Start), InLargePages);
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
        if (TryFind("malloc_trim", out nint function)) { _ = ((delegate* unmanaged[Cdecl]<nuint, int>)function)(0); }
    }

    /// <summary>
    /// Each thread has a store of its own, of which <see cref="Trim"/> leaves what lies behind the last thing in use. Whoever
    /// takes much begins with this, for <see cref="Empty"/>.
    /// </summary>
    public static nint OpenStore() => (nint)NativeMemory.Alloc(LookedAt);

    /// <summary>Gives back what threads that have ended leave behind.</summary>
    public static void Empty(IEnumerable<nint> stores)
    {
        Set(TrimThreshold, 0);
        foreach (nint store in stores) { NativeMemory.Free((void*)store); }
        Set(TrimThreshold, Never);
        Trim();
    }

    /// <summary>
    /// Gives back what came in large pages and was never written to: of what native libraries have, a third. Linux does so when
    /// it has to take a large page apart. Those that are nearly full stay as they are, since drawing reads them faster.
    /// </summary>
    public static void TakeApartLargePages()
    {
        if (!OperatingSystem.IsLinux()) { return; }
        try
        {
            using var memory = File.OpenHandle("/proc/self/mem");
            foreach (string line in File.ReadAllLines("/proc/self/maps"))
            {
                string[] parts = line.Split('-', ' ');
                var (start, end) = (Parse(parts[0]), Parse(parts[1]));
                bool isManaged = parts[2] == "rw" && start >= managed.Start && end <= managed.End;
                if (isManaged || line.EndsWith("[heap]", StringComparison.Ordinal)) { TakeApart(memory, start, end); }
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Part of it was given back meanwhile, or the system lets nobody look. The game goes on with what it has.
        }

        static long Parse(string address) => long.Parse(address, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
    }

    private static void TakeApart(SafeFileHandle memory, long start, long end)
    {
        // Or Linux would put them together again.
        _ = Advise((nint)start, (nint)(end - start), InSmallPages);
        for (long page = (start + LargePage - 1) & -LargePage; page + LargePage <= end; page += LargePage)
        {
            if (EmptyShare(memory, page) < WorthIt) { continue; }
            _ = Advise((nint)page, SmallPage, Seldom);
            // Whoever needs the page meanwhile has to wait: that should not happen twice in a picture.
            Thread.Sleep(10);
        }
    }

    private static float EmptyShare(SafeFileHandle memory, long page)
    {
        Span<byte> part = stackalloc byte[SmallPage];
        int empty = 0;
        for (int i = 0; i < LargePage; i += SmallPage)
        {
            if (RandomAccess.Read(memory, part, page + i) == SmallPage && !part.ContainsAnyExcept((byte)0)) { empty += SmallPage; }
        }
        return empty / (float)LargePage;
    }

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
}
