using System.Diagnostics;
using System.IO;
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Desktop;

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
        var watch = new Watch(static () => MenuWindow.Instance is { IsOpened: true }, TimeSpan.FromSeconds(3));
        long departure = 0, arrival = 0;
        watch.Ended += () =>
        {
            departure = Stopwatch.GetTimestamp();
            MenuWindow.Required.Play();
        };
        Run(GameScenes.First, watch, ["--frames", "100000", "--data", dataFolder], () =>
        {
            if (departure == 0 || !IsAtSea()) { return; }
            arrival = Stopwatch.GetTimestamp();
            Application.Quit();
        });
        Figures.Print("longest picture of the menu's first three seconds", watch.Frames.Max(), "ms");
        Figures.Print("a picture of the menu, median", watch.Median, "ms");
        Figures.Print("from the menu to the first picture of the sea", Stopwatch.GetElapsedTime(departure, arrival).TotalMilliseconds, "ms");
    }

    public static void MeasureMinute(string dataFolder) => MeasureReef("play", 1, dataFolder);

    public static void MeasureTenMinutes(string dataFolder) => MeasureReef("long-play", 10, dataFolder);

    public static void MeasureForestMinute(string dataFolder) => MeasureForest("forest-play", 1, dataFolder);

    public static void MeasureTenForestMinutes(string dataFolder) => MeasureForest("long-forest-play", 10, dataFolder);

    /// <summary>The same way through the same animals at each time, as fast as it can be drawn.</summary>
    public static void MeasureSwimming(string dataFolder) => Hurry("swimming", GameScenes.Main, IsAtSea, dataFolder, Players.Graze());

    public static void MeasureRunning(string dataFolder) => Hurry("running", GameScenes.Forest, IsInForest, dataFolder, Players.Travel);

    private static void Hurry(string how, string scene, Func<bool> isThere, string dataFolder, Action act)
    {
        // The reef begins in a cave.
        const int Begin = 130, End = 1030;
        TimeSpan before = default, after = default, gameThreadBefore = default, gameThreadAfter = default;
        var watch = new Watch(() => isThere() && Time.Frame > Begin, TimeSpan.MaxValue);
        Run(scene, watch, ["--frames", $"{End}", "--data", dataFolder], () =>
        {
            if (Time.Frame == Begin) { (before, gameThreadBefore) = (Painters.Work, Painters.GameThread); }
            if (Time.Frame == End - 1) { (after, gameThreadAfter) = (Painters.Work, Painters.GameThread); }
            act();
        });
        Figures.Print($"a picture, {how} with animals and interface", watch.Median, "ms");
        Figures.Print($"work of the painting threads on it, {how}", (after - before).TotalMilliseconds / (End - 1 - Begin), "ms");
        Figures.Print($"work of the game's thread on it, {how}", (gameThreadAfter - gameThreadBefore).TotalMilliseconds / (End - 1 - Begin), "ms");
    }

    private static void MeasureForest(string group, int minutes, string dataFolder) =>
        Play(group, minutes, GameScenes.Forest, IsInForest, dataFolder, Players.Roam);

    /// <summary>The first minutes as they pass for a player, from the moment at which the sea comes into sight.</summary>
    private static void MeasureReef(string group, int minutes, string dataFolder)
    {
        bool hasLeftMenu = false;
        Play(group, minutes, GameScenes.First, IsAtSea, dataFolder, Players.Graze() + (() =>
        {
            if (hasLeftMenu || MenuWindow.Instance is not { IsOpened: true }) { return; }
            hasLeftMenu = true;
            MenuWindow.Required.Play();
        }));
    }

    private static void Play(string group, int minutes, string scene, Func<bool> isThere, string dataFolder, Action act)
    {
        if (Environment.GetEnvironmentVariable(CompiledShaders) is null)
        {
            // Who plays for the first time has no compiled shaders yet.
            Figures.RunAgain(["env", $"{CompiledShaders}={Path.Combine(dataFolder, "shaders")}"], group);
            return;
        }
        var watch = new Watch(() => isThere() && !Curtain.IsClosed, TimeSpan.FromMinutes(minutes));
        var curiosity = new Curiosity();
        var absences = new Absences();
        Run(scene, watch, ["--seed", "1", "--data", dataFolder], () =>
        {
            curiosity.GoOn(watch.Seconds);
            if (!curiosity.IsLooking) { act(); }
        });
        string play = $"{minutes} min of {group}";
        Figures.Print($"longest picture of {play}", watch.Frames.Max(), "ms");
        Figures.Print($"pictures of {play} above {Late} ms", watch.Frames.Count(static time => time > Late), "");
        if (absences.End())
        {
            int own = watch.Pictures.Count(picture => picture.Milliseconds - absences.During(picture) > Late);
            Figures.Print($"pictures of {play} above {Late} ms by the game's own doing", own, "");
        }
        // Each holds up the picture that needs it. All should have been compiled under the curtain.
        var shaders = Directory.EnumerateFiles(Environment.GetEnvironmentVariable(CompiledShaders)!, "*", SearchOption.AllDirectories);
        Figures.Print($"shaders first compiled in {play}", shaders.Count(shader => File.GetLastWriteTimeUtc(shader) > watch.Began), "");
    }

    private static void Run(string scene, Watch watch, string[] options, Action act)
    {
        // As players start it.
        Desktop.Program.WarmUp();
        GameScenes.Register();
        Scenes.Prepare(scene);
        new Host(Options.Parse(options)).Run(() =>
        {
            // Also where time passes in equal steps.
            SaveStore.Instance.WritesInBackground = true;
            Scenes.Active = Scenes.Load(scene);
            Loop.FrameBegins += watch.Look;
            Loop.FrameBegins += act;
        });
    }

    private static bool IsAtSea() => PlayerSpawner.IsPlayerSpawned && GameWindow.Instance is { IsOpened: true };

    private static bool IsInForest() => GameWindow_Legacy.Instance is { IsOpened: true };

    /// <summary>Notes how long each picture took from the moment at which something is there.</summary>
    private sealed class Watch(Func<bool> isThere, TimeSpan duration)
    {
        private long last;
        private float? firstAt;

        public event Action? Ended;

        public DateTime Began { get; private set; }

        /// <summary>Since it is there.</summary>
        public double Seconds => Time.RealNow - (firstAt ?? Time.RealNow);

        /// <summary>In the order in which they came.</summary>
        public List<Span> Pictures { get; } = [];

        /// <summary>How many milliseconds each took.</summary>
        public IEnumerable<double> Frames => Pictures.Select(static picture => picture.Milliseconds);

        public double Median => Frames.Order().ElementAt(Pictures.Count / 2);

        public void Look()
        {
            long now = Stopwatch.GetTimestamp();
            if (firstAt is null)
            {
                if (isThere()) { (last, firstAt, Began) = (now, Time.RealNow, DateTime.UtcNow); }
                return;
            }
            if (last == 0) { return; }
            Pictures.Add(new(last, now));
            last = now;
            if (Seconds < duration.TotalSeconds) { return; }
            last = 0;
            if (Ended is null) { Application.Quit(); }
            else { Ended(); }
        }
    }
}
