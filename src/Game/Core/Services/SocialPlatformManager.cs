/// <summary>Whether a player is signed in at the game services.</summary>
public sealed class SocialPlatformManager : ManagerSingleton<SocialPlatformManager>
{
    [Save] public bool userWantsAuthenticate = true;

    public static event Action? Authenticating;

    public static event Action? AuthAttemptEnded;

    public static event Action? Authenticated;

    public static event Action? SignedOut;

    public static event EventHandler? AchievementsUiShown;

    public bool IsAuthenticating { get; private set; }

    public bool IsAuthAttemptEnded { get; private set; }

    public bool IsAuthenticated => throw new NotImplementedException();

    public void Authenticate(Action? endCallback = null) => throw new NotImplementedException();

    public void SignOut() => throw new NotImplementedException();

    public void ShowAchievementsUI() => throw new NotImplementedException();

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
