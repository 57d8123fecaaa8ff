using System.Diagnostics;
using System.Globalization;
using System.Linq;
using System.Threading;

namespace Shoalkin.Benchmarks;

/// <summary>
/// Finds out when the machine took a processor away, as the host of a virtual one does for others. Each processor has a guard:
/// a program that rests for a millisecond at a time and comes before all others, so that nothing here can keep it from waking.
/// </summary>
internal sealed class Absences
{
    /// <summary>What makes this program a guard.</summary>
    public const string Guard = "guard-processor";

    /// <summary>Milliseconds by which a guard is woken late only if its processor was away.</summary>
    private const double Noticeable = 0.5;

    private static readonly TimeSpan Rest = TimeSpan.FromMilliseconds(1);

    private readonly List<Span> all = [];

    private readonly Process[] guards = [.. Enumerable.Range(0, Environment.ProcessorCount).Select(static processor =>
        Process.Start(new ProcessStartInfo("taskset", ["--cpu-list", $"{processor}", "chrt", "--fifo", "1", .. Figures.Again(Guard)])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!)];

    /// <summary>Notes each absence of this processor, and tells them when whoever asked for it has heard enough or is gone.</summary>
    public static void Watch()
    {
        var absences = new List<Span>();
        bool isOver = false;
        var watch = new Thread(() =>
        {
            while (!Volatile.Read(ref isOver))
            {
                long due = Stopwatch.GetTimestamp() + (Rest.Ticks * Stopwatch.Frequency / TimeSpan.TicksPerSecond);
                Thread.Sleep(Rest);
                var late = new Span(due, Stopwatch.GetTimestamp());
                if (late.Milliseconds > Noticeable) { absences.Add(late); }
            }
        });
        watch.Start();
        Console.In.ReadToEnd();
        Volatile.Write(ref isOver, true);
        watch.Join();
        foreach (var (from, to) in absences) { Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{from} {to}")); }
    }

    /// <summary>Hears the guards.</summary>
    /// <returns>Whether the system let them come before all others.</returns>
    public bool End()
    {
        foreach (var guard in guards)
        {
            guard.StandardInput.Close();
            while (guard.StandardOutput.ReadLine() is { } line)
            {
                long[] times = [.. line.Split(' ').Select(static time => long.Parse(time, CultureInfo.InvariantCulture))];
                all.Add(new(times[0], times[1]));
            }
            guard.WaitForExit();
        }
        all.Sort(static (a, b) => a.From.CompareTo(b.From));
        return guards.All(static guard => guard.ExitCode == 0);
    }

    /// <summary>Milliseconds of a time in which at least one processor was away.</summary>
    public double During(Span time)
    {
        double away = 0;
        long counted = time.From;
        foreach (var absence in all)
        {
            var part = new Span(Math.Max(absence.From, counted), Math.Min(absence.To, time.To));
            if (part.To <= part.From) { continue; }
            away += part.Milliseconds;
            counted = part.To;
        }
        return away;
    }
}
