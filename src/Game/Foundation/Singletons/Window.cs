/// <summary>A window that fills the screen. One is open at a time; time and sound stop behind most of them.</summary>
public abstract class Window : Component, IInitializableUI
{
    private static readonly List<Window> instances = [];
    private static bool isStoppedForGood;
    private static bool isCovered;
    private static float pace = 1;

    public delegate void WindowOpenedHandler(Window? prevWindow);

    public static event WindowOpenedHandler? Opened;

    /// <summary>Those that the interface has initialised.</summary>
    public static IReadOnlyList<Window> Instances => instances;

    /// <summary>The window that was opened last, even if it is closed by now.</summary>
    public static Window? CurWindow { get; private set; }

    /// <summary>The part of its usual speed at which time runs while no window stops it.</summary>
    public static float Pace
    {
        get => pace;
        set
        {
            if (pace == value) { return; }
            pace = value;
            ApplyPause();
        }
    }

    public Window? PrevWindow { get; private set; }

    public bool IsOpened { get; private set; }

    public bool PauseTimeWhileOpen { get; set; } = true;

    private static float DefaultTimeScale => SettingsManager.Instance?.DefaultTimeScale ?? 1;

    /// <summary>A window whose name is taken stays out.</summary>
    public virtual void OnInitializeUI()
    {
        if (instances.Exists(window => window.Name == Name)) { return; }
        instances.Add(this);
        Initialze();
    }

    public void Open()
    {
        if (IsOpened) { return; }
        PrevWindow = CurWindow;
        CurWindow = this;
        foreach (var window in instances)
        {
            if (window != this) { window.Close(); }
        }

        IsOpened = true;
        ApplyPause();
        SceneObject.SetActive(true);
        OnOpen();
        Opened?.Invoke(PrevWindow);
    }

    /// <summary>Lets time and sound run or stand still, as the window that was opened last wants it.</summary>
    public static void ApplyPause()
    {
        bool isPaused = isStoppedForGood || isCovered || CurWindow.OrNull() is { PauseTimeWhileOpen: true };
        Time.Scale = isPaused ? 0 : DefaultTimeScale * pace;
        AudioListener.IsPaused = isPaused;
    }

    /// <summary>Something lies over all windows, and the game stands still until it is gone.</summary>
    public static void Cover(bool isThere)
    {
        isCovered = isThere;
        ApplyPause();
    }

    /// <summary>Whatever window is opened from now on, the game stands still.</summary>
    public static void StopForGood()
    {
        isStoppedForGood = true;
        ApplyPause();
    }

    /// <summary>Time and sound stay as they are: the next window sets them.</summary>
    public void Close()
    {
        if (!SceneObject.IsActiveSelf) { return; }
        SceneObject.SetActive(false);
        IsOpened = false;
        OnClose();
    }

    protected abstract void Initialze();

    protected virtual void OnOpen() { }

    protected virtual void OnClose() { }
}
