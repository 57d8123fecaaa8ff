using System.Diagnostics;
using System.IO;
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Desktop;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Benchmarks;

/// <summary>What a player sees of the real game: how long its pictures take, and the longest of them.</summary>
internal static class PlayFigures
{
    /// <summary>Where a renderer that runs on the processor keeps the shaders that it has compiled.</summary>
    private const string CompiledShaders = "MESA_SHADER_CACHE_DIR";

    /// <summary>Milliseconds from which a picture is seen to come late.</summary>
    private const double Late = 33;

    /// <summary>Opens the program as a player does, stays in the menu for three seconds and goes to the sea.</summary>
    public static void MeasureMenu(string dataFolder)
    {
        var watch = new Watch(static () => MenuWindow.Exists && MenuWindow.Instance.IsOpened, TimeSpan.FromSeconds(3));
        long departure = 0, arrival = 0;
        watch.Ended += () =>
        {
            departure = Stopwatch.GetTimestamp();
            MenuWindow.Instance.Play();
        };
        Run(GameScenes.First, ["--frames", "100000", "--data", dataFolder], () =>
        {
            watch.Look();
            if (departure == 0 || !IsAtSea()) { return; }
            arrival = Stopwatch.GetTimestamp();
            Application.Quit();
        });
        Figures.Print("longest picture of the menu's first three seconds", watch.Frames.Max(), "ms");
        Figures.Print("a picture of the menu, median", watch.Median, "ms");
        Figures.Print("from the menu to the first picture of the sea", Stopwatch.GetElapsedTime(departure, arrival).TotalMilliseconds, "ms");
    }

    /// <summary>The first minute as it passes for a player, from the moment at which the sea comes into sight.</summary>
    public static void MeasureMinute(string dataFolder)
    {
        if (IsLeftToNewcomer("play", dataFolder)) { return; }
        var watch = new Watch(static () => IsAtSea() && !Curtain.IsClosed, TimeSpan.FromMinutes(1));
        bool hasLeftMenu = false;
        Graze(GameScenes.First, watch, ["--seed", "1", "--data", dataFolder], () =>
        {
            if (hasLeftMenu || !(MenuWindow.Exists && MenuWindow.Instance.IsOpened)) { return; }
            hasLeftMenu = true;
            MenuWindow.Instance.Play();
        });
        PrintMinute("play", watch);
    }

    /// <summary>The same in the forest, for a wolf that runs about and bites at whatever is before it.</summary>
    public static void MeasureForestMinute(string dataFolder)
    {
        if (IsLeftToNewcomer("forest-play", dataFolder)) { return; }
        var watch = new Watch(static () => GameWindow_Legacy.Exists && GameWindow_Legacy.Instance.IsOpened && !Curtain.IsClosed, TimeSpan.FromMinutes(1));
        Run(GameScenes.Forest, ["--seed", "1", "--data", dataFolder], () =>
        {
            watch.Look();
            if (EffectWindow.Instance is { IsOpened: true } card) { card.Back(); }
            if (HintsWindow.Instance is { IsOpened: true } hint) { hint.CloseWindow(); }
            Hold(KeyCode.W, isHeld: true);
            Hold(KeyCode.D, isHeld: Time.Now % 7 < 0.8f);
            Hold(KeyCode.F, isHeld: Time.Now % 2 < 0.2f);
        });
        PrintMinute("the forest", watch);

        static void Hold(KeyCode key, bool isHeld)
        {
            if (isHeld) { Keys.Press(key); }
            else { Keys.Release(key); }
        }
    }

    /// <summary>The same way through the same animals at each time, as fast as it can be drawn.</summary>
    public static void MeasureSwimming(string dataFolder)
    {
        // It begins in a cave.
        var watch = new Watch(static () => IsAtSea() && Time.Frame > 130, TimeSpan.MaxValue);
        Graze(GameScenes.Main, watch, ["--frames", "730", "--data", dataFolder]);
        Figures.Print("a picture, swimming with animals and interface", watch.Median, "ms");
    }

    /// <summary>Who plays for the first time has no compiled shaders yet. Measures a group once more as if it were so, unless it is.</summary>
    private static bool IsLeftToNewcomer(string group, string dataFolder)
    {
        if (Environment.GetEnvironmentVariable(CompiledShaders) is not null) { return false; }
        Figures.RunAgain(["env", $"{CompiledShaders}={Path.Combine(dataFolder, "shaders")}"], group);
        return true;
    }

    private static void PrintMinute(string where, Watch watch)
    {
        Figures.Print($"longest picture of a minute of {where}", watch.Frames.Max(), "ms");
        Figures.Print($"pictures of a minute of {where} above {Late} ms", watch.Frames.Count(static time => time > Late), "");
        // Each holds up the picture that needs it. All should have been compiled under the curtain.
        var shaders = Directory.EnumerateFiles(Environment.GetEnvironmentVariable(CompiledShaders)!, "*", SearchOption.AllDirectories);
        Figures.Print($"shaders first compiled in a minute of {where}", shaders.Count(shader => File.GetLastWriteTimeUtc(shader) > watch.Began), "");
    }

    private static void Graze(string scene, Watch watch, string[] options, Action? arrive = null)
    {
        Action? graze = null;
        Run(scene, options, () =>
        {
            watch.Look();
            arrive?.Invoke();
            if (PlayerSpawner.IsPlayerSpawned) { (graze ??= WorldFigures.Graze())(); }
        });
    }

    private static void Run(string scene, string[] options, Action beforeEachFrame)
    {
        // As the program does.
        SaveWarmUp.Begin();
        GameScenes.Register();
        Scenes.Prepare(scene);
        new Host(Options.Parse(options)).Run(() =>
        {
            Scenes.Active = Scenes.Load(scene);
            Loop.FrameBegins += beforeEachFrame;
        });
    }

    private static bool IsAtSea() => PlayerSpawner.IsPlayerSpawned && GameWindow.Exists && GameWindow.Instance.IsOpened;

    /// <summary>Notes how long each picture took from the moment at which something is there.</summary>
    private sealed class Watch(Func<bool> isThere, TimeSpan duration)
    {
        private long first;
        private long last;

        public event Action? Ended;

        public DateTime Began { get; private set; }

        /// <summary>In milliseconds, in the order in which they came.</summary>
        public List<double> Frames { get; } = [];

        public double Median => Frames.Order().ElementAt(Frames.Count / 2);

        public void Look()
        {
            long now = Stopwatch.GetTimestamp();
            if (first == 0)
            {
                if (isThere()) { (first, last, Began) = (now, now, DateTime.UtcNow); }
                return;
            }
            if (last == 0) { return; }
            Frames.Add(Stopwatch.GetElapsedTime(last, now).TotalMilliseconds);
            last = now;
            if (Stopwatch.GetElapsedTime(first, now) < duration) { return; }
            last = 0;
            if (Ended is null) { Application.Quit(); }
            else { Ended(); }
        }
    }
}
