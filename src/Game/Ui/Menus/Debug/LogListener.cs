using System.Globalization;
using System.Threading;

/// <summary>Hears the log for somebody who shows it. Work in the background writes there too, but is told on the game's own thread.</summary>
internal sealed class LogListener : IDisposable
{
    private readonly Action<LogEntry> show;

    /// <summary>Leads into the frames of the game.</summary>
    private readonly SynchronizationContext? frames = SynchronizationContext.Current;

    public LogListener(Action<LogEntry> show)
    {
        this.show = show;
        Log.Written += OnWritten;
    }

    /// <summary>The message with the player's own date and time before it.</summary>
    public static string Describe(LogEntry entry) =>
        $"{DateTime.Now.ToString("dd.MM.yyyy HH:mm:ss", CultureInfo.InvariantCulture)} {entry.Message}";

    public void Dispose() => Log.Written -= OnWritten;

    private void OnWritten(LogEntry entry)
    {
        if (SynchronizationContext.Current == frames) { show(entry); }
        else { frames?.Post(_ => show(entry), null); }
    }
}
