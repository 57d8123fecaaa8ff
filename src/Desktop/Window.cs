using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop;

/// <summary>Opens the game's window, or says why there can be none.</summary>
internal static unsafe class Window
{
    private const string ReasonMark = "Description: ";

    /// <summary>No window system, no OpenGL, too old an OpenGL.</summary>
    private static readonly string[] lastWords = ["Failed to initialize", "Error: 65542", "Error: 65543"];

    private const int Width = 1280;
    private const int Height = 720;

    private static string reason = "";

    public static void Open()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
        // A window that does not always run holds its thread up while it is minimised: nothing would be saved then.
        Raylib.SetConfigFlags(ConfigFlags.AlwaysRunWindow | ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow);
        Raylib.InitWindow(Width, Height, "Shoalkin");
        Raylib.SetTraceLogCallback(null);
        FitMonitor();
        // The library measures the mouse by the window's first size, which a window manager may have changed by now.
        Raylib.SetMouseScale(1, 1);
        Raylib.SetWindowMinSize(640, 360);
        Raylib.SetExitKey(KeyboardKey.Null);
        Screen.DotsPerInch = 96 * Raylib.GetWindowScaleDPI().X;
    }

    /// <summary>Only now is it known how large the monitor is, and not every system keeps windows within it.</summary>
    private static void FitMonitor()
    {
        int monitor = Raylib.GetCurrentMonitor();
        var room = (Width: Raylib.GetMonitorWidth(monitor), Height: Raylib.GetMonitorHeight(monitor));
        if (room.Width <= 0 || (room.Width >= Width && room.Height >= Height)) { return; }
        Raylib.SetWindowSize(Math.Min(Width, room.Width), Math.Min(Height, room.Height));
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    /// <summary>Without a screen the library says so, goes on and crashes. Its last words are the moment to stop.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* format, sbyte* arguments)
    {
        string message = Logging.GetLogMessage((nint)format, (nint)arguments);
        int mark = message.IndexOf(ReasonMark, StringComparison.Ordinal);
        if (mark >= 0) { reason = message[(mark + ReasonMark.Length)..]; }
        if (!Array.Exists(lastWords, words => message.Contains(words, StringComparison.Ordinal))) { return; }
        Console.Error.WriteLine($"No window can be opened: {reason}");
        Environment.Exit(1);
    }
}
