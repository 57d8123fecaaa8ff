using System.IO;
using System.Linq;

namespace Shoalkin.Benchmarks;

/// <summary>The threads on which the processor fills in pixels where there is no card.</summary>
internal static class Painters
{
    /// <summary>The processor time that they have taken, all together.</summary>
    public static TimeSpan Work
    {
        get
        {
            const string Tasks = "/proc/self/task";
            if (!Directory.Exists(Tasks)) { return default; }
            long nanoseconds = Directory.EnumerateDirectories(Tasks)
                .Where(static task => File.ReadAllText(task + "/comm").StartsWith("llvmpipe", StringComparison.Ordinal))
                .Sum(static task => long.Parse(File.ReadAllText(task + "/schedstat").Split(' ')[0]));
            return TimeSpan.FromMicroseconds(nanoseconds / 1000.0);
        }
    }
}
