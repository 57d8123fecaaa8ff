using System.Diagnostics;
using System.IO;

namespace Shoalkin.Benchmarks;

/// <summary>How long a player waits who starts the game as players do.</summary>
internal static class StartFigures
{
    private const int Starts = 7;

    public static void Measure(string dataFolder)
    {
        Measure("command to the menu", dataFolder);
        Measure("command to the first picture of the sea", dataFolder, "--scene", "Main_Scene");
        Measure("command to the first picture of the forest", Path.Combine(dataFolder, "forest"), "--scene", "Forest_Scene");
    }

    private static void Measure(string name, string dataFolder, params string[] options)
    {
        double[] times = new double[Starts];
        // The first time it is built, and has no saved game yet.
        _ = Start(dataFolder, options);
        for (int i = 0; i < Starts; i++) { times[i] = Start(dataFolder, options); }
        Array.Sort(times);
        Figures.Print(name, times[Starts / 2], "ms");
    }

    private static double Start(string dataFolder, string[] options)
    {
        var command = new ProcessStartInfo("./play", ["--data", dataFolder, .. options]) { RedirectStandardOutput = true };
        command.Environment["DOTNET_STARTUP_HOOKS"] = typeof(StartupHook).Assembly.Location;
        long start = Stopwatch.GetTimestamp();
        using var game = Process.Start(command)!;
        string moment = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return Stopwatch.GetElapsedTime(start, long.Parse(moment)).TotalMilliseconds;
    }
}
