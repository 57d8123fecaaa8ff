namespace Shoalkin.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

public readonly record struct LogEntry(LogLevel Level, string Message, string Stack);

/// <summary>The developers' log. Faults are written here and play goes on.</summary>
public static class Log
{
    private static bool isWriting;

    /// <summary>Told of every entry. What a listener logs itself is written, but not told again.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>Where the text goes besides the listeners; nowhere unless the host sets it.</summary>
    public static Action<LogEntry>? Output { get; set; }

    public static void Info(string message) => Write(new LogEntry(LogLevel.Info, message, ""));

    public static void Warning(string message) => Write(new LogEntry(LogLevel.Warning, message, ""));

    public static void Error(string message) => Write(new LogEntry(LogLevel.Error, message, Environment.StackTrace));

    /// <param name="place">What was being done, for the reader of the log.</param>
    public static void Exception(Exception exception, string place) =>
        Write(new LogEntry(LogLevel.Exception, $"{place}: {exception.GetType().Name}: {exception.Message}", exception.StackTrace ?? ""));

    private static void Write(LogEntry entry)
    {
        Output?.Invoke(entry);
        if (isWriting) { return; }
        isWriting = true;
        try
        {
            Written?.Invoke(entry);
        }
        catch (Exception exception)
        {
            Output?.Invoke(new LogEntry(LogLevel.Exception, $"Log listener: {exception.Message}", exception.StackTrace ?? ""));
        }
        finally
        {
            isWriting = false;
        }
    }
}
