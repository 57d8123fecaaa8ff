/// <summary>
/// Where advertisements come from. Each placement has an identifier at the service. Everything is answered through the
/// listener, at once or later.
/// </summary>
public interface IAdvertisingService
{
    void Initialize(string gameId, IAdvertisingListener listener);

    /// <summary>Fetches an advertisement, so that it can be shown without a wait.</summary>
    void Load(string placementId);

    void Show(string placementId);
}

public interface IAdvertisingListener
{
    void OnInitializationComplete();

    void OnInitializationFailed();

    void OnAdLoaded(string placementId);

    void OnAdFailedToLoad(string placementId, string error, string message);

    void OnShowFailed(string placementId, string error, string message);

    void OnShowStarted(string placementId);

    void OnShowClicked(string placementId);

    void OnShowCompleted(string placementId, ShowCompletionState state);
}

public enum ShowCompletionState
{
    /// <summary>The player did not want to see the end.</summary>
    Skipped,
    Completed,
    Unknown,
}
