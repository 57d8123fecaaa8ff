using System.Globalization;
using Shoalkin.Engine.Interface;

/// <summary>The latest entries of the log, for whoever tests the game without a console beside it.</summary>
public sealed class Logger : Singleton<Logger>
{
    /// <summary>How many entries are kept.</summary>
    public int countDisplayedMessages = 5;

    private readonly List<Label> errorMessages = [];
    private LogListener? log;
    private int errorCount;

    /// <summary>The whole list.</summary>
    public required SceneObject ScrollViewGO { get; init; }

    public required ScrollView ScrollView { get; init; }

    public required Label ErrorCountTXT { get; init; }

    /// <summary>Opens the list, which takes its place.</summary>
    public required Button OpenPanelBTN { get; init; }

    /// <summary>One line of the list, a label.</summary>
    public required Template ErrorMessageTemplate { get; init; }

    public void Switch(bool enabled)
    {
        Listen(enabled);
        SceneObject.SetActive(enabled);
    }

    public void ShowErrorPanel() => ShowList(true);

    public void CloseErrorPanel() => ShowList(false);

    protected override void OnCreate()
    {
        CloseErrorPanel();
        Listen(true);
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() => log?.Dispose();

    private void Listen(bool enabled)
    {
        log?.Dispose();
        log = enabled ? new LogListener(OnLogMessageReceived) : null;
    }

    private void ShowList(bool isShown)
    {
        ScrollViewGO.SetActive(isShown);
        OpenPanelBTN.SceneObject.SetActive(!isShown);
    }

    private void OnLogMessageReceived(LogEntry entry)
    {
        if (entry.Level == LogLevel.Warning) { return; }
        int place = errorCount++ % countDisplayedMessages;
        if (place == errorMessages.Count) { errorMessages.Add(ErrorMessageTemplate.Create(ScrollView.Content.Transform).Get<Label>()); }
        // The oldest one becomes the newest.
        errorMessages[place].Transform.SiblingIndex = int.MaxValue;
        errorMessages[place].Text = LogListener.Describe(entry);
        ErrorCountTXT.Text = $"x{errorCount.ToString(CultureInfo.InvariantCulture)}";
    }
}
