using System.IO;
using System.Runtime.InteropServices;
using Raylib_cs;
using Shoalkin.Content;
using Shoalkin.Desktop.Drawing;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Localisation;
using Color = Raylib_cs.Color;

namespace Shoalkin.Desktop;

/// <summary>The window and what happens in each of its frames, until the player or a signal ends it.</summary>
public sealed class Host(Options options)
{
    /// <summary>A run of so many frames is a script: it sees the same moments on every machine, however slow.</summary>
    private const float ScriptedFrameTime = 1 / 30f;

    private volatile bool isAskedToEnd;
    private int frameRate;

    /// <param name="start">Sets the world up, once there is a window to show it in.</param>
    /// <returns>The program's exit code.</returns>
    public int Run(Action start)
    {
        Log.Output ??= static entry => Console.Error.WriteLine($"{entry.Level}: {entry.Message}\n{entry.Stack}".TrimEnd());
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndSoon);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndSoon);

        OpenWindow();
        int code = Show(start);
        Raylib.CloseWindow();
        return code;
    }

    private int Show(Action start)
    {
        using var turn = GameThread.Enter();
        using var speaker = new Speaker();
        using var picture = new WorldPicture();
        using var canvases = new CanvasPicture();
        var input = new PlayerInput();
        Texts.SystemLanguage = SystemLanguage.Find();
        Application.Data = new DataFolder(options.DataFolder);
        _ = Cast.Prepare();
        // A scripted run plays out alike each time, any other one does not unless it is asked to.
        if ((options.Seed ?? (options.Frames is null ? Environment.TickCount : null)) is { } seed) { Dice.Seed(seed); }
        start();

        int code = 0;
        for (int frame = 1; !isAskedToEnd && !Application.IsQuitRequested && !Raylib.WindowShouldClose(); frame++)
        {
            if (Raylib.IsWindowMinimized()) { WaitInBackground(speaker); }
            FollowSettings();

            input.Read();
            Loop.Step(options.Frames is null ? Raylib.GetFrameTime() : ScriptedFrameTime);

            Raylib.BeginDrawing();
            Raylib.ClearBackground(Color.Black);
            picture.Draw();
            canvases.Draw();
            bool isLast = frame == options.Frames;
            if (isLast && options.Screenshot is { } file && !SaveScreenshot(file)) { code = 1; }
            Raylib.EndDrawing();
            if (isLast) { break; }
        }
        Loop.Quit();
        return code;
    }

    private void EndSoon(PosixSignalContext signal)
    {
        // Not here and now: the game is saved by the game's own thread.
        signal.Cancel = true;
        isAskedToEnd = true;
    }

    private static void OpenWindow()
    {
        SystemMemory.Keep();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow);
        Raylib.InitWindow(1280, 720, "Shoalkin");
        Raylib.SetWindowMinSize(640, 360);
        Raylib.SetExitKey(KeyboardKey.Null);
        Screen.DotsPerInch = 96 * Raylib.GetWindowScaleDPI().X;
    }

    private void FollowSettings()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        if (width != Screen.Width || height != Screen.Height) { Screen.Resize(width, height); }

        int wanted = options.Frames is null ? Math.Max(Screen.TargetFrameRate, 0) : 0;
        if (wanted != frameRate) { Raylib.SetTargetFPS(frameRate = wanted); }
        if (Screen.VerticalSync != Raylib.IsWindowState(ConfigFlags.VSyncHint))
        {
            if (Screen.VerticalSync) { Raylib.SetWindowState(ConfigFlags.VSyncHint); }
            else { Raylib.ClearWindowState(ConfigFlags.VSyncHint); }
        }
    }

    /// <summary>Minimised, the game stands still.</summary>
    private void WaitInBackground(Speaker speaker)
    {
        Loop.Pause(true);
        speaker.Pause(true);
        while (Raylib.IsWindowMinimized() && !isAskedToEnd && !Raylib.WindowShouldClose())
        {
            Raylib.WaitTime(0.05);
            Raylib.PollInputEvents();
        }
        speaker.Pause(false);
        Loop.Pause(false);
    }

    private static bool SaveScreenshot(string file)
    {
        Rlgl.DrawRenderBatchActive();
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder) { Directory.CreateDirectory(folder); }
        var image = Raylib.LoadImageFromScreen();
        bool isSaved = Raylib.ExportImage(image, file);
        Raylib.UnloadImage(image);
        if (!isSaved) { Log.Error($"The screenshot could not be written to {file}."); }
        return isSaved;
    }
}
