using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Shoalkin.Desktop;

/// <summary>
/// When the display server goes away, the library that speaks to it ends the program from within whichever call notices it.
/// All that can be done is something before that.
/// </summary>
internal static unsafe class DisplayLoss
{
    private static Action? lastDeed;

    /// <summary>Does nothing where windows come from elsewhere.</summary>
    /// <param name="deed">Done on the thread that draws, between two frames.</param>
    public static void Await(Action deed)
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libX11.so.6", out nint library)) { return; }
        if (!NativeLibrary.TryGetExport(library, "XSetIOErrorHandler", out nint function)) { return; }
        lastDeed = deed;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int>, nint>)function)(&OnLost);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int OnLost(nint display)
    {
        var deed = lastDeed;
        lastDeed = null;
        deed?.Invoke();
        return 0;
    }
}
