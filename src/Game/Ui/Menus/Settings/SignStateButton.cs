/// <summary>A button that depends on whether the player is signed in at the platform.</summary>
public abstract class SignStateButton : Component, IInitializableUI
{
    private protected static SocialPlatformManager Platform => SocialPlatformManager.Required;

    public virtual void OnInitializeUI()
    {
        SocialPlatformManager.AuthAttemptEnded += UpdateButtonState;
        SocialPlatformManager.SignedOut += UpdateButtonState;
        UpdateButtonState();
    }

    protected abstract void UpdateButtonState();

    protected override void OnDestroy()
    {
        SocialPlatformManager.AuthAttemptEnded -= UpdateButtonState;
        SocialPlatformManager.SignedOut -= UpdateButtonState;
    }
}
