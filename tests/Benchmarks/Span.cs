using System.Diagnostics;

namespace Shoalkin.Benchmarks;

/// <summary>From one reading of the system's clock to another, which all programs share.</summary>
internal readonly record struct Span(long From, long To)
{
    public double Milliseconds => Stopwatch.GetElapsedTime(From, To).TotalMilliseconds;
}
