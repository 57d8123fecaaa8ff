using System.Threading.Tasks;

namespace Shoalkin.Desktop;

/// <summary>Gives memory back that only the making of a world took, once all that it is drawn with is there.</summary>
internal static class Tidying
{
    /// <summary>Milliseconds after which the driver has nearly all that a new world is drawn with.</summary>
    private const int UntilTidy = 12_000;

    /// <summary>Milliseconds until it looks again whether work in the background has come to its end.</summary>
    private const int RetryTime = 2500;

    /// <summary>By the system's clock.</summary>
    private static long tidyAt = long.MaxValue;

    /// <summary>No curtain has hidden the pause in which the runtime moves together what is still in use.</summary>
    private static bool owesPause = true;

    /// <summary>A new world is there.</summary>
    public static void Schedule() => tidyAt = Environment.TickCount64 + UntilTidy;

    /// <summary>The pause has passed behind a curtain.</summary>
    public static void OnCaughtUp()
    {
        SystemMemory.TakeSmallPages();
        SystemMemory.Trim();
        owesPause = false;
        Schedule();
    }

    /// <summary>To be called while the renderer is busy with a picture: a pause of the game's own thread is hardly missed then.</summary>
    public static void Update()
    {
        if (Environment.TickCount64 < tidyAt) { return; }
        if (owesPause && !BackgroundThreads.IsIdle)
        {
            tidyAt = Environment.TickCount64 + RetryTime;
            return;
        }
        tidyAt = long.MaxValue;
        SystemMemory.TakeSmallPages();
        // What was made ahead behind the menu has left holes, a quarter of all that the runtime has. One picture comes a moment later.
        if (owesPause) { GarbageCollection.Compact(); }
        owesPause = false;
        Task.Run(SystemMemory.Trim).Forget();
    }
}
