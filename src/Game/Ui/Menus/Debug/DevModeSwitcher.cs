using Shoalkin.Engine.Interface;

/// <summary>A hidden way to the developers' aids: enough taps in a row open it, and each further one changes the mode.</summary>
public sealed class DevModeSwitcher : Component
{
    private static bool isDevModeAvailable;

    private readonly Queue<float> clickTimes = [];

    private static DebugManager Manager => DebugManager.Required;

    protected override void OnCreate() => SceneObject.Get<PointerArea>().Click += OnClick;

    private void OnClick(PointerEvent pointer)
    {
        if (isDevModeAvailable)
        {
            Manager.ChangeDebugState(Manager.DebugMode == DebugManager.Mode.Release ? DebugManager.Mode.Development : Manager.DebugMode + 1);
            return;
        }
        clickTimes.Enqueue(Time.UnscaledNow);
        while (clickTimes.Peek() < Time.UnscaledNow - Manager.devModeClickTime) { clickTimes.Dequeue(); }
        isDevModeAvailable = clickTimes.Count >= Manager.devModeClickCount;
    }
}
