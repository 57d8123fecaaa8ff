/*
 * Hands a page's address to the operating system's shell, which picks the program for it; a
 * Win32Exception on the way ends as a warning in the log.
 */
using System.ComponentModel;
using System.Diagnostics;

namespace Shoalkin.Desktop;

/// <summary>The program in which the player reads web pages.</summary>
internal static class Browser
{
    public static void Open(Uri page)
    {
        try
        {
            Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Win32Exception exception)
        {
            Log.Warning($"No browser opens {page}: {exception.Message}");
        }
    }
}
