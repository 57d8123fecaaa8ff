/// <summary>Says what the game knows of its player, and opens the page that tells more.</summary>
public sealed class PrivacyPolicyWindow : WindowSingleton<PrivacyPolicyWindow>
{
    public void Back() => MainWindow.Open();

    public void OpenPrivacyPolicy() => Application.OpenWebPage(AdManager.Required.privacyPolicyUrl);

    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }
}
