using Shoalkin.Engine.Interface;

/// <summary>Where the player sets language, sound, controls and picture.</summary>
public sealed class SettingsWindow : WindowSingleton<SettingsWindow>
{
    public void Back() => MainWindow.Open();

    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { Back(); }
    }
}
