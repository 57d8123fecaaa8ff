using System.IO;
using System.Linq;

namespace Shoalkin.Benchmarks;

/// <summary>
/// The processor time that drawing takes. Unlike the time until a picture is there, it hardly depends on what else the machine
/// does.
/// </summary>
internal static class Painters
{
    private const string Tasks = "/proc/self/task";

    /// <summary>Of the threads that fill in pixels where there is no card, all together.</summary>
    public static TimeSpan Work =>
        Directory.Exists(Tasks) ? Sum(Directory.EnumerateDirectories(Tasks).Where(static task => File.ReadAllText(task + "/comm").StartsWith("llvmpipe", StringComparison.Ordinal))) : default;

    /// <summary>Of the game's own thread, on which a renderer without a card also places the triangles.</summary>
    public static TimeSpan GameThread => Directory.Exists(Tasks) ? Sum(["/proc/thread-self"]) : default;

    private static TimeSpan Sum(IEnumerable<string> tasks) =>
        TimeSpan.FromMicroseconds(tasks.Sum(static task => long.Parse(File.ReadAllText(task + "/schedstat").Split(' ')[0])) / 1000.0);
}
