/// <summary>A window that fills the screen. One is open at a time; time and sound stop behind most of them.</summary>
public abstract class Window : Component, IInitializableUI
{
    public delegate void WindowOpenedHandler(Window? prevWindow);

    public static event WindowOpenedHandler? Opened;

    public static IReadOnlyList<Window> Instances => throw new NotImplementedException();

    /// <summary>The window that was opened last, even if it is closed by now.</summary>
    public static Window? CurWindow { get; private set; }

    public Window? PrevWindow { get; private set; }

    public bool IsOpened { get; private set; }

    public bool PauseTimeWhileOpen { get; set; } = true;

    public virtual void OnInitializeUI() => throw new NotImplementedException();

    public void Open() => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    protected abstract void Initialze();

    protected virtual void OnOpen() { }

    protected virtual void OnClose() { }
}
