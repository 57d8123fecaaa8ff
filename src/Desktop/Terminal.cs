using System.IO;

namespace Shoalkin.Desktop;

/// <summary>What the game says where it was started from.</summary>
internal static class Terminal
{
    /// <summary>A player's terminal stays silent as long as all goes well.</summary>
    public static void Write(LogEntry entry)
    {
        if (entry.Level == LogLevel.Info && !Application.IsDebugBuild) { return; }
        Write($"{entry.Level}: {entry.Message}\n{entry.Stack}".TrimEnd());
    }

    public static void Write(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (IOException)
        {
            // The terminal is closed already. That must not keep the game from being saved.
        }
    }
}
