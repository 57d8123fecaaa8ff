/// <summary>Signs the player in. It is offered before the game begins, to whoever is not signed in.</summary>
public sealed class SignInButton : SignStateButton
{
    private static bool IsGameSceneLoaded => SceneChanger.Required.LoadedScenes.Exists(static scene => scene.Id == SceneChanger.SceneId.Main);

    public void SignIn()
    {
        if (!Platform.IsAuthenticating) { Platform.Authenticate(); }
    }

    protected override void UpdateButtonState() => SceneObject.SetActive(!IsGameSceneLoaded && !Platform.IsAuthenticated);
}
