/// <summary>Opens the settings.</summary>
public sealed class SettingsButton : Component
{
    public void OpenSettingsWindow() => SettingsWindow.Required.Open();
}
