using System.Runtime;
using System.Threading;

namespace Shoalkin.Engine;

/// <summary>All threads stand still while the runtime collects garbage: this chooses when.</summary>
public static class GarbageCollection
{
    /// <summary>Less than a whole world takes to make, in bytes.</summary>
    private const long Room = 200_000_000;

    /// <summary>Bytes that are worth a moment's pause.</summary>
    private const long Worthwhile = 10_000_000;

    /// <summary>The number of the last complete collection when the latest sweep began, which may still be at it.</summary>
    private static long lastBeforeSweep = -1;

    /// <summary>Somebody waits for a world, and <see cref="CatchUp"/> will come.</summary>
    private static volatile bool isPutOff;

    /// <summary>A start that makes a world would be held up dozens of times: until the room is used up, it is not.</summary>
    public static void PutOff()
    {
        isPutOff = true;
        if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion) { return; }
        try
        {
            GC.TryStartNoGCRegion(Room);
        }
        catch (ArgumentOutOfRangeException)
        {
            // A machine with so little memory cannot wait.
        }
        catch (InvalidOperationException)
        {
            // It does already: a sweep in the background can hide that from the question above.
        }
    }

    /// <summary>Finds what a long piece of work has left over, for the next one to use. Nobody is held up for more than a moment.</summary>
    public static void Sweep() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    /// <summary>
    /// To be called after each part of a long work in the background: the next one can use what it has left over. The game would grow
    /// by all of it otherwise, and the runtime hardly ever gives back what it has once taken.
    /// </summary>
    public static void SweepNowAndThen()
    {
        if (isPutOff || BackgroundThreads.IsHurried) { return; }
        var (alongside, complete) = (GC.GetGCMemoryInfo(GCKind.Background), GC.GetGCMemoryInfo(GCKind.FullBlocking));
        var last = alongside.Index > complete.Index ? alongside : complete;
        long grown = GC.GetTotalMemory(forceFullCollection: false) - (last.HeapSizeBytes - last.FragmentedBytes);
        if (grown < Worthwhile || Interlocked.Exchange(ref lastBeforeSweep, last.Index) == last.Index) { return; }
        Sweep();
    }

    /// <summary>Called after <see cref="CatchUp"/>: what the system's own libraries keep for later can be given back, too.</summary>
    public static Action? CaughtUp { get; set; }

    /// <summary>What is still in use moves together, so that the system gets the rest back. Everybody stands still for some hundredths of a second.</summary>
    public static void Compact() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    /// <summary>
    /// Frees what is left over from building the world now, when nobody sees the pause, and not in the first seconds of play: that is
    /// half of what a start takes.
    /// </summary>
    public static void CatchUp()
    {
        Compact();
        isPutOff = false;
        CaughtUp?.Invoke();
    }
}
