/// <summary>
/// Starts the whole interface, which lies below its object: all windows first, then everything else that asks for it, so
/// that panels find every window ready. The loading window is the first that opens.
/// </summary>
public sealed class UIInitializer : Component
{
    private static UIInitializer? instance;

    private readonly List<Window> windows = [];

    protected override void OnCreate()
    {
        if (instance.Exists())
        {
            SceneObject.SetActive(false);
            SceneObject.Destroy();
            return;
        }
        instance = this;
        SceneObject.FindAllInChildren(windows, inactive: true);
        foreach (var window in windows)
        {
            window.Close();
        }
    }

    protected override void OnStart()
    {
        foreach (var window in windows)
        {
            Initialize(window);
        }
        foreach (var part in SceneObject.FindAllInChildren<IInitializableUI>(inactive: true))
        {
            if (part is not Window) { Initialize(part); }
        }
        if (LoadingWindow.Instance is { } loading) { loading.Open(); }
        else { Log.Error("The interface has no loading window to begin with."); }
    }

    /// <summary>One that fails must not keep the player from all the others.</summary>
    private static void Initialize(IInitializableUI part)
    {
        try
        {
            part.OnInitializeUI();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"Initialising {part}");
        }
    }
}
