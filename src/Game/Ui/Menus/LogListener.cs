using System.Globalization;
using System.Threading;

/// <summary>Hears the log for somebody who shows it. Work in the background writes there too, but is told on the game's own thread.</summary>
internal sealed class LogListener : IDisposable
{
    private readonly int gameThread = Environment.CurrentManagedThreadId;
    private readonly Action<LogEntry> show;

    /// <summary>Leads into the frames of the game, once they have begun.</summary>
    private SynchronizationContext? frames;

    public LogListener(Action<LogEntry> show)
    {
        this.show = show;
        frames = SynchronizationContext.Current;
        Log.Written += OnWritten;
    }

    /// <summary>The message with the player's own date and time before it.</summary>
    public static string Describe(LogEntry entry) =>
        $"{DateTime.Now.ToString("dd.MM.yyyy HH:mm:ss", CultureInfo.InvariantCulture)} {entry.Message}";

    public void Dispose() => Log.Written -= OnWritten;

    private void OnWritten(LogEntry entry)
    {
        if (Environment.CurrentManagedThreadId != gameThread)
        {
            frames?.Post(_ => show(entry), null);
            return;
        }
        frames = SynchronizationContext.Current ?? frames;
        show(entry);
    }
}
