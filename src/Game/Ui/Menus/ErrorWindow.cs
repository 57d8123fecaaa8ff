using System.Globalization;
using System.Threading;
using Shoalkin.Engine.Interface;

/// <summary>
/// Lies over everything else once something has gone wrong that nobody caught. The game stands still, so that nothing
/// becomes worse, and all that is left is to quit.
/// </summary>
public sealed class ErrorWindow : Component, IInitializableUI
{
    private SynchronizationContext? gameThread;

    public required Label ErrorText { get; init; }

    public required Label PlatformText { get; init; }

    public required Label GameVersionText { get; init; }

    public void OnInitializeUI()
    {
        gameThread = SynchronizationContext.Current;
        Log.Written += OnLogMessageReceived;
    }

    public void ExitGame() => Application.Quit();

    protected override void OnDestroy() => Log.Written -= OnLogMessageReceived;

    private void OnLogMessageReceived(LogEntry entry)
    {
        if (entry.Level != LogLevel.Exception) { return; }
        // Work in the background can fail too.
        if (SynchronizationContext.Current == gameThread) { Show(entry); }
        else { gameThread?.Post(_ => Show(entry), null); }
    }

    private void Show(LogEntry entry)
    {
        PlatformText.Text = Application.Platform;
        GameVersionText.Text = Application.Version;
        string time = DateTime.Now.ToString("dd.MM.yyyy HH:mm:ss", CultureInfo.InvariantCulture);
        ErrorText.Text = $"{time} {entry.Message}\n{entry.Stack}";
        SceneObject.SetActive(true);
        Time.Scale = 0;
    }
}
