using System.Diagnostics;
using Raylib_cs;

namespace Shoalkin.Desktop;

/// <summary>
/// Brings each picture to the window, and waits so that there are no more of them than wanted. While there is time to wait, a
/// picture is shown as soon as it is drawn. Where there is none, as with a software renderer, the world moves on first: till
/// then the renderer finishes the picture.
/// </summary>
internal sealed class FramePacing
{
    private long frameBegan = Stopwatch.GetTimestamp();

    /// <summary>Seconds that it took lately until a drawn picture was in the window.</summary>
    private double finishing;
    private bool isDue;

    /// <summary>In a second; 0 for as many as there can be.</summary>
    public int MostPictures { get; set; }

    /// <summary>Seconds since this frame began.</summary>
    private double Passed => Stopwatch.GetElapsedTime(frameBegan).TotalSeconds;

    /// <summary>Hears what the player has done by now.</summary>
    /// <returns>Seconds since the last frame began.</returns>
    public float BeginFrame()
    {
        Raylib.PollInputEvents();
        double passed = Passed;
        frameBegan = Stopwatch.GetTimestamp();
        return (float)passed;
    }

    /// <summary>All of the picture is drawn.</summary>
    public void EndFrame()
    {
        isDue = true;
        double least = MostPictures > 0 ? 1.0 / MostPictures : 0;
        if (Passed + finishing >= least) { return; }
        Show();
        Raylib.WaitTime(Math.Max(least - Passed, 0));
    }

    /// <summary>Shows what was drawn last, unless it is in the window already.</summary>
    public void Show()
    {
        if (!isDue) { return; }
        isDue = false;
        long began = Stopwatch.GetTimestamp();
        Raylib.SwapScreenBuffer();
        finishing = Stopwatch.GetElapsedTime(began).TotalSeconds;
    }
}
