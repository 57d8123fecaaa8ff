/// <summary>Signs the player in or out, whichever there is to do.</summary>
public sealed class SignServicesButton : SignStateButton
{
    private static bool IsMenuActive => GameWindow_Legacy.Instance is not { IsOpened: true };

    public override void OnInitializeUI()
    {
        base.OnInitializeUI();
        SceneObject.SetActive(true);
    }

    public void SwitchSignState()
    {
        if (Platform.IsAuthenticated) { Platform.SignOut(); }
        else { Platform.Authenticate(); }
    }

    protected override void UpdateButtonState() => SceneObject.SetActive(IsMenuActive);
}
