using System.Runtime.InteropServices;

namespace Shoalkin.Desktop;

/// <summary>How native libraries get their memory.</summary>
internal static unsafe class SystemMemory
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;

    /// <summary>
    /// Drawing without a graphics card takes and returns megabytes for every mesh. Linux would hand them back to the
    /// system each time and clear them anew, which costs more than the drawing.
    /// </summary>
    public static void Keep()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out nint library)) { return; }
        if (!NativeLibrary.TryGetExport(library, "mallopt", out nint function)) { return; }
        var set = (delegate* unmanaged[Cdecl]<int, int, int>)function;
        set(TrimThreshold, 1 << 30);
        set(MapThreshold, 32 << 20);
    }
}
