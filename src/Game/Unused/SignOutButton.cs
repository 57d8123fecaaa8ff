/// <summary>Signs the player out. It is never offered: platforms have a place of their own for that.</summary>
public sealed class SignOutButton : SignStateButton
{
    public void SignOut()
    {
        if (!Platform.IsAuthenticating) { Platform.SignOut(); }
    }

    protected override void UpdateButtonState() => SceneObject.SetActive(false);
}
