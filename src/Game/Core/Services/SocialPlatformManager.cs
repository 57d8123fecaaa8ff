using System.Threading.Tasks;

/// <summary>Whether a player is signed in at the game services, and the player's wish to be.</summary>
public sealed class SocialPlatformManager : ManagerSingleton<SocialPlatformManager>
{
    /// <summary>Seconds of real time that the platform gets to sign the player in.</summary>
    private const float signInTime = 2;

    [Save] public bool userWantsAuthenticate = true;

    public static event Action? Authenticating;

    public static event Action? AuthAttemptEnded;

    /// <summary>Never raised: who plays here is signed in from the beginning to the end.</summary>
    public static event Action? Authenticated { add { } remove { } }

    /// <inheritdoc cref="Authenticated"/>
    public static event Action? SignedOut { add { } remove { } }

    public IGameServices Services { get; set; } = new LocalGameServices();

    public bool IsAuthenticating { get; private set; }

    public bool IsAuthenticated => Services.IsSignedIn;

    public void Authenticate(Action? endCallback = null)
    {
        userWantsAuthenticate = true;
        if (IsAuthenticated)
        {
            endCallback?.Invoke();
            return;
        }
        IsAuthenticating = true;
        Authenticating?.Invoke();
        WaitForSignIn(endCallback).Forget();
    }

    /// <summary>Signing out is the platform's business.</summary>
    public void SignOut() { }

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    private async Task WaitForSignIn(Action? endCallback)
    {
        await Wait.RealSeconds(signInTime);
        IsAuthenticating = false;
        AuthAttemptEnded?.Invoke();
        endCallback?.Invoke();
    }
}
