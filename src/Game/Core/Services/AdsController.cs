/// <summary>Loads and shows advertisements.</summary>
public sealed class AdsController : Singleton<AdsController>
{
    public static event EventHandler<AdLoadedArgs>? AdLoaded;

    public static event EventHandler<AdStartedArgs>? AdStarted;

    public static event EventHandler<AdShownArgs>? AdShown;

    public enum AdPlacement
    {
        interstitial = 0,
        rewarded = 1,
    }

    /// <summary>Whether an advertisement is ready, for each placement.</summary>
    public Dictionary<AdPlacement, bool> AdLoadStates { get; } = [];

    public bool IsInitialized { get; private set; }

    public bool IsInitializationAttemptEnded { get; private set; }

    public void Initialize() => throw new NotImplementedException();

    /// <param name="isRewarded">The player chose to watch it for a reward.</param>
    /// <param name="endCallback">Told whether the advertisement counts as watched.</param>
    public void ShowAd(bool isRewarded, Action<bool>? endCallback = null) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() { }

    public readonly record struct AdLoadedArgs(AdPlacement adPlacement);

    public readonly record struct AdStartedArgs(bool isRewarded);

    public readonly record struct AdShownArgs(bool isRewarded);
}
