using Shoalkin.Engine.Interface;

/// <summary>
/// Lies over everything else once something has gone wrong that nobody caught. The game stands still, so that nothing
/// becomes worse, and all that is left is to quit.
/// </summary>
public sealed class ErrorWindow : Component, IInitializableUI
{
    private LogListener? log;

    public required Label ErrorText { get; init; }

    public required Label PlatformText { get; init; }

    public required Label GameVersionText { get; init; }

    public void OnInitializeUI() => log = new LogListener(OnLogMessageReceived);

    public void ExitGame() => Application.Quit();

    protected override void OnDestroy() => log?.Dispose();

    private void OnLogMessageReceived(LogEntry entry)
    {
        if (entry.Level != LogLevel.Exception) { return; }
        PlatformText.Text = Application.Platform;
        GameVersionText.Text = Application.Version;
        ErrorText.Text = $"{LogListener.Describe(entry)}\n{entry.Stack}";
        SceneObject.SetActive(true);
        Window.StopForGood();
    }
}
