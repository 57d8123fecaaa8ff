using System.Runtime.InteropServices;
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Lets a thread of its own draw with OpenGL, though not into a window. Only Linux has it.</summary>
internal sealed unsafe partial class OffscreenContext : IDisposable
{
    // EGL's own numbers.
    private const int WithoutScreen = 0x31DD;
    private const int OpenGL = 0x30A2;
    private const int MajorVersion = 0x3098;
    private const int MinorVersion = 0x30FB;
    private const int Profile = 0x30FD;
    private const int Core = 1;
    private const int End = 0x3038;

    // OpenGL's.
    private const int RendererName = 0x1F01;
    private const int LessOrEqual = 0x0203;
    private const int SeamlessCubes = 0x884F;
    private const int VertexShader = 0x8B31;

    private readonly nint context;

    private OffscreenContext(nint context) => this.context = context;

    private static nint Display => GetDisplay(WithoutScreen, 0, 0);

    /// <summary>Finds out what draws for the calling thread.</summary>
    /// <returns>Unset where no other thread could draw.</returns>
    public static string? FindRenderer()
    {
        try
        {
            return OperatingSystem.IsLinux() && Display != 0 && Find("glGetString") is not 0 and var function
                ? Marshal.PtrToStringUTF8(((delegate* unmanaged<int, nint>)function)(RendererName))
                : null;
        }
        catch (Exception exception) when (exception is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
    }

    /// <summary>Whether the processor draws, by what Mesa calls that.</summary>
    public static bool IsSoftware(string? renderer) => renderer?.Contains("llvmpipe", StringComparison.Ordinal) == true;

    /// <summary>Begins to draw on the calling thread.</summary>
    /// <param name="renderer">The window's. Unset where there is no window.</param>
    /// <returns>Unset if that cannot be done with the renderer that is wanted.</returns>
    public static OffscreenContext? Open(string? renderer)
    {
        // As the window has it.
        int[] version = [MajorVersion, 3, MinorVersion, 3, Profile, Core, End];
        if (Initialize(Display, 0, 0) == 0 || BindApi(OpenGL) == 0 || CreateContext(Display, 0, 0, version) is not (not 0 and var made)) { return null; }
        var context = new OffscreenContext(made);
        if (MakeCurrent(Display, 0, 0, made) == 0 || (renderer is not null && FindRenderer() != renderer))
        {
            context.Dispose();
            return null;
        }
        if (renderer is null)
        {
            // A window would have had Raylib look up OpenGL's functions.
            Rlgl.LoadExtensions((void*)NativeLibrary.GetExport(NativeLibrary.Load("libEGL.so.1"), "eglGetProcAddress"));
            Rlgl.GlInit(1, 1);
        }
        // As Raylib begins, or the renderer would not take what is drawn here for the same.
        ((delegate* unmanaged<int, void>)Find("glDepthFunc"))(LessOrEqual);
        ((delegate* unmanaged<int, void>)Find("glEnable"))(SeamlessCubes);
        // Raylib takes the number of its own first shader for a sign that one does not compile. With this one here, no other gets it.
        fixed (byte* text = "#version 330\nvoid main() {}\0"u8) { _ = Rlgl.CompileShader((sbyte*)text, VertexShader); }
        return context;
    }

    /// <summary>To be called when all contexts are closed. What the driver keeps for later starts has then been written.</summary>
    public static void Finish() => _ = Terminate(Display);

    public void Dispose()
    {
        _ = MakeCurrent(Display, 0, 0, 0);
        _ = DestroyContext(Display, context);
    }

    [LibraryImport("libEGL.so.1", EntryPoint = "eglGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Find(string function);

    [LibraryImport("libEGL.so.1", EntryPoint = "eglGetPlatformDisplay")]
    private static partial nint GetDisplay(int platform, nint native, nint attributes);

    [LibraryImport("libEGL.so.1", EntryPoint = "eglInitialize")]
    private static partial int Initialize(nint display, nint major, nint minor);

    [LibraryImport("libEGL.so.1", EntryPoint = "eglBindAPI")]
    private static partial int BindApi(int api);

    [LibraryImport("libEGL.so.1", EntryPoint = "eglCreateContext")]
    private static partial nint CreateContext(nint display, nint config, nint shared, int[] attributes);

    [LibraryImport("libEGL.so.1", EntryPoint = "eglMakeCurrent")]
    private static partial int MakeCurrent(nint display, nint drawn, nint read, nint context);

    [LibraryImport("libEGL.so.1", EntryPoint = "eglDestroyContext")]
    private static partial int DestroyContext(nint display, nint context);

    [LibraryImport("libEGL.so.1", EntryPoint = "eglTerminate")]
    private static partial int Terminate(nint display);
}
