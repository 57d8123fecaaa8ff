using System.Diagnostics;
using System.IO;

namespace Shoalkin.Benchmarks;

/// <summary>How long a player waits who starts the game as players do.</summary>
internal static class StartFigures
{
    private const int Starts = 7;
    private const int FirstStarts = 3;

    public static void Measure(string dataFolder)
    {
        Measure("command to the menu", dataFolder);
        Measure("command to the first picture of the sea", dataFolder, "--scene", "Main_Scene");
        Measure("command to the first picture of the forest", Path.Combine(dataFolder, "forest"), "--scene", "Forest_Scene");
        MeasureFirst("very first start to the menu", dataFolder);
        MeasureFirst("very first start to the first picture of the forest", dataFolder, "--scene", "Forest_Scene");
    }

    private static void Measure(string name, string dataFolder, params string[] options)
    {
        double[] times = new double[Starts];
        // The first time it is built, and has no saved game yet.
        _ = Start(dataFolder, options);
        for (int i = 0; i < Starts; i++) { times[i] = Start(dataFolder, options); }
        Print(name, times);
    }

    /// <summary>As for somebody who only tries the game: there is no saved game, and the driver has none of its shaders.</summary>
    private static void MeasureFirst(string name, string dataFolder, params string[] options)
    {
        double[] times = new double[FirstStarts];
        for (int i = 0; i < times.Length; i++)
        {
            string folder = Directory.CreateDirectory(Path.Combine(dataFolder, "first")).FullName;
            times[i] = Start(folder, options, shaders: folder);
            Directory.Delete(folder, recursive: true);
        }
        Print(name, times);
    }

    private static void Print(string name, double[] times)
    {
        Array.Sort(times);
        Figures.Print(name, times[times.Length / 2], "ms");
    }

    /// <param name="shaders">The folder in which the driver keeps what it has made of shaders, if not where it always does.</param>
    private static double Start(string dataFolder, string[] options, string? shaders = null)
    {
        var command = new ProcessStartInfo("./play", ["--data", dataFolder, .. options]) { RedirectStandardOutput = true };
        if (shaders is not null) { command.Environment["MESA_SHADER_CACHE_DIR"] = shaders; }
        command.Environment["DOTNET_STARTUP_HOOKS"] = typeof(StartupHook).Assembly.Location;
        long start = Stopwatch.GetTimestamp();
        using var game = Process.Start(command)!;
        string moment = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return Stopwatch.GetElapsedTime(start, long.Parse(moment)).TotalMilliseconds;
    }
}
