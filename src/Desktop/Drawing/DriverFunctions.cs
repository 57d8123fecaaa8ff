using System.Runtime.InteropServices;
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Functions of OpenGL that Raylib has looked up, but does not offer.</summary>
internal static unsafe class DriverFunctions
{
    /// <returns>Zero where the driver has no such function.</returns>
    public static nint Find(string name)
    {
        return NativeLibrary.TryLoad(Raylib.NativeLibName, typeof(Raylib).Assembly, null, out nint library)
            && NativeLibrary.TryGetExport(library, "glad_" + name, out nint function)
            ? *(nint*)function
            : 0;
    }
}
