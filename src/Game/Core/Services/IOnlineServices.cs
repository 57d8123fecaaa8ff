using System.Threading.Tasks;

/// <summary>The game's servers, as far as the game needs them.</summary>
public interface IOnlineServices
{
    /// <summary>Who answers here can be reached.</summary>
    Uri Address { get; }

    OnlineServicesState State { get; }

    bool IsSignedIn { get; }

    /// <param name="environment">Which of several servers; null for the one that players use.</param>
    Task Initialize(string? environment);

    Task SignInAnonymously();

    /// <summary>Null when there is none.</summary>
    Task<RemoteConfiguration?> FetchConfiguration();
}

public enum OnlineServicesState
{
    Uninitialized = 0,
    Initializing = 1,
    Initialized = 2,
}
