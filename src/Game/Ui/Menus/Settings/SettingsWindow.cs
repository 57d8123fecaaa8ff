using Shoalkin.Engine.Interface;

/// <summary>Where the player sets language, sound, controls and picture. It belongs to the main menu, if there is one.</summary>
public sealed class SettingsWindow : WindowSingleton<SettingsWindow>
{
    public void Back() => (MenuWindow.Instance ?? PlayWindow.Instance).Open();

    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { Back(); }
    }
}
