/// <summary>Shows a web page in the player's browser when its button is pressed.</summary>
public sealed class OpenURLButton : Component
{
    public string url = "";

    public void OpenURL() => Application.OpenWebPage(url);
}
