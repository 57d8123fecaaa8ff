using System.IO;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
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

    /// <summary>Bytes, enough for several saves.</summary>
    private const int LeastRoom = 256 << 10;

    private readonly FramePacing pacing = new();
    private volatile bool isAskedToEnd;
    private volatile bool hasBegun;
    private bool hasFocus;

    // Before any scene is prepared.
    static Host() => GarbageCollection.CaughtUp = Tidying.OnCaughtUp;

    /// <summary>Plays as the command line says, from this scene on unless it names another.</summary>
    /// <returns>The program's exit code: 2 if what was asked for cannot be done.</returns>
    public static int Play(string[] arguments, string firstScene)
    {
        try
        {
            var options = Options.Parse(arguments);
            if (options.WantsHelp)
            {
                Console.WriteLine(Options.Help);
                return 0;
            }
            string scene = options.Scene ?? firstScene;
            if (!Scenes.IsRegistered(scene)) { throw new OptionException($"There is no scene {scene}, only{SceneNames.Describe(Scenes.Names)}"); }
            Scenes.Prepare(scene);
            return new Host(options).Run(() => Scenes.Active = Scenes.Load(scene));
        }
        catch (OptionException exception)
        {
            Console.Error.WriteLine(exception.Message);
            return 2;
        }
    }

    /// <param name="start">Sets the world up, once there is a window to show it in.</param>
    /// <returns>The program's exit code.</returns>
    public int Run(Action start)
    {
        Log.Output ??= Terminal.Write;
        Application.Browser ??= Browser.Open;
        var refusal = OpenData();
        if (refusal is { } reason)
        {
            Terminal.Write(RefusalScreen.Describe(reason));
            start = () => RefusalScreen.Build(reason);
        }
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndSoon);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndSoon);
        // The terminal that the game was started from is closed.
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, EndSoon);

        SystemMemory.Keep();
        Task.Run(Angles.WarmUp).Forget();
        // Opening a window takes as long as building the world, and neither needs the other.
        var world = Task.Factory.StartNew(() => Begin(start), TaskCreationOptions.LongRunning);
        Window.Open();
        ShowOpening(Opening.Of(options.Scene));
        int code = Show(world);
        Raylib.CloseWindow();
        Application.Data.Unclaim();
        return refusal is null ? code : 2;
    }

    /// <summary>A player should learn now that nothing can be saved, and not after an hour.</summary>
    /// <returns>Why the game cannot begin, if so.</returns>
    private Refusal? OpenData()
    {
        SaveStore.Instance.WritesInBackground = options.Frames is null;
        try
        {
            Application.Data = new DataFolder(options.DataFolder);
            if (options.FolderAroundForest is { } folder) { ForestFolder.Prepare(folder); }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Without its old game the forest would begin anew.
            return new Refusal("NoFolder", exception.Message);
        }
        try
        {
            if (!Application.Data.Claim()) { return new Refusal("AlreadyRunning", options.DataFolder); }
            Application.Data.Write("probe", new byte[LeastRoom]);
            Application.Data.Delete("probe");
        }
        catch (IOException exception) when (DataFolder.IsFull(exception))
        {
            // Somebody may make room while the game warns of it.
            SaveStore.Instance.IsFailing = true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return new Refusal("NoFolder", exception.Message);
        }
        try
        {
            ServiceSettings.Load();
        }
        catch (InvalidDataException exception)
        {
            return new Refusal("BrokenSettings", exception.Message);
        }
        return null;
    }

    /// <summary>Builds the world, without a window as yet.</summary>
    private void Begin(Action start)
    {
        using var turn = GameThread.Enter();
        Texts.SystemLanguage = SystemLanguage.Find();
        // A scripted run plays out alike each time, any other one does not unless it is asked to.
        if ((options.Seed ?? (options.Frames is null ? Environment.TickCount : null)) is { } seed) { Dice.Seed(seed); }
        start();
    }

    /// <param name="world">On its way.</param>
    private int Show(Task world)
    {
        using var turn = GameThread.Enter();
        using var speaker = new Speaker();
        using var picture = new WorldPicture();
        using var canvases = new CanvasPicture();
        var input = new PlayerInput();
        world.GetAwaiter().GetResult();
        hasBegun = true;
        Tidying.Schedule();
        // Now the world has said what there is to be heard.
        if (Audio.Output is not null) { Sounds.Prepare(); }
        DisplayLoss.Await(Loop.Quit);

        int code = 0;
        try
        {
            ShowFrames();
        }
        catch (Exception exception)
        {
            // The game itself is sound, and can be saved.
            Log.Exception(exception, "Showing the game");
            code = 1;
        }
        Loop.Quit();
        return code;

        void ShowFrames()
        {
            for (int frame = 1; !isAskedToEnd && !Application.IsQuitRequested && !Raylib.WindowShouldClose(); frame++)
            {
                if (Raylib.IsWindowMinimized()) { WaitInBackground(speaker); }
                float passed = pacing.BeginFrame();
                FollowSettings();
                FollowFocus();

                input.Read();
                Loop.Step(options.Frames is null ? passed : ScriptedFrameTime);
                picture.LookAround();

                pacing.Show();
                DrawFrame();
                Tidying.Update();
                pacing.EndFrame();
                if (frame == options.Frames) { break; }
            }
            if (options.Screenshot is not { } file) { return; }
            // What was drawn last is on the screen already, where it cannot be read.
            DrawFrame();
            if (!Screenshot.Save(file)) { code = 1; }
        }

        void DrawFrame()
        {
            Raylib.BeginDrawing();
            picture.Draw();
            canvases.Draw();
            picture.HandOver();
        }
    }

    /// <summary>What the curtain looks like, before there is one: the player should see at once that something begins.</summary>
    private static void ShowOpening(Opening opening)
    {
        Raylib.BeginDrawing();
        Raylib.DrawRectangleGradientV(0, 0, Raylib.GetScreenWidth(), Raylib.GetScreenHeight(), ToScreen(opening.Top), ToScreen(opening.Bottom));
        Raylib.EndDrawing();

        static Color ToScreen(Engine.Color color) => new(color.R, color.G, color.B);
    }

    private void EndSoon(PosixSignalContext signal)
    {
        // Not here and now: the game is saved by the game's own thread. Before it has begun there is nothing to save, and on a
        // busy machine that thread may not look up for a long time: then the signal ends the program as it does others.
        signal.Cancel = hasBegun;
        isAskedToEnd = true;
    }

    private void FollowSettings()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        if (width != Screen.Width || height != Screen.Height) { Screen.Resize(width, height); }

        pacing.MostPictures = options.Frames is null ? Math.Max(Screen.TargetFrameRate, 0) : 0;
        if (Screen.VerticalSync != Raylib.IsWindowState(ConfigFlags.VSyncHint))
        {
            if (Screen.VerticalSync) { Raylib.SetWindowState(ConfigFlags.VSyncHint); }
            else { Raylib.ClearWindowState(ConfigFlags.VSyncHint); }
        }
    }

    /// <summary>Who turns to another window may not come back to this one.</summary>
    private void FollowFocus()
    {
        bool hadFocus = hasFocus;
        hasFocus = Raylib.IsWindowFocused();
        if (hadFocus && !hasFocus) { SaveStore.Instance.SaveSoon(); }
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
        // Closed from the taskbar. The next frame looks at what has happened since, and would know nothing of it.
        isAskedToEnd |= Raylib.WindowShouldClose();
        speaker.Pause(false);
        Loop.Pause(false);
    }
}
