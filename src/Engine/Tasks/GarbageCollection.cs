using System.Runtime;

namespace Shoalkin.Engine;

/// <summary>All threads stand still while the runtime collects garbage: this chooses when.</summary>
public static class GarbageCollection
{
    /// <summary>Less than a whole world takes to make, in bytes.</summary>
    private const long Room = 200_000_000;

    /// <summary>A start that makes a world would be held up dozens of times: until the room is used up, it is not.</summary>
    public static void PutOff()
    {
        if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion) { return; }
        try
        {
            GC.TryStartNoGCRegion(Room);
        }
        catch (ArgumentOutOfRangeException)
        {
            // A machine with so little memory cannot wait.
        }
    }

    /// <summary>Finds what a long piece of work has left over, for the next one to use. Nobody is held up for more than a moment.</summary>
    public static void Sweep() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    /// <summary>Called after <see cref="CatchUp"/>: what the system's own libraries keep for later can be given back, too.</summary>
    public static Action? CaughtUp { get; set; }

    /// <summary>
    /// Frees what is left over from building the world now, when nobody sees the pause, and not in the first seconds of play.
    /// What is still in use moves together, so that the system gets the rest back: that is half of what a start takes.
    /// </summary>
    public static void CatchUp()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        CaughtUp?.Invoke();
    }
}
