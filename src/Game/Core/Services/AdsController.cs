/// <summary>Keeps an advertisement ready for each placement and shows it.</summary>
public sealed class AdsController : Singleton<AdsController>, IAdvertisingListener
{
    public const string InterstitialId = "Interstitial_Android";
    public const string RewardedId = "Rewarded_Android";

    /// <summary>
    /// Both placements are entered from the start, so lookups by either of them find a value before
    /// anything has loaded.
    /// </summary>
    private readonly Dictionary<AdPlacement, bool> adLoadStates = new() { [AdPlacement.interstitial] = false, [AdPlacement.rewarded] = false };

    /// <summary>Seconds until a load that failed is tried again.</summary>
    private readonly Timer adLoadPauseTimer = new(30, Timer.StartState.Expired);

    private IAdvertisingService service = null!;
    /// <summary>
    /// There is room for one show at a time; EndShow takes the callback out and clears it.
    /// </summary>
    private Action<bool>? adShowCallback;

    public static event EventHandler<AdLoadedArgs>? AdLoaded;

    public static event EventHandler<AdStartedArgs>? AdStarted;

    public static event EventHandler<AdShownArgs>? AdShown;

    public enum AdPlacement
    {
        /// <summary>Comes between, and can be skipped.</summary>
        interstitial = 0,

        /// <summary>The player is paid for watching it to the end.</summary>
        rewarded = 1,
    }

    /// <summary>Whether an advertisement is ready, for each placement.</summary>
    public IReadOnlyDictionary<AdPlacement, bool> AdLoadStates => adLoadStates;

    /// <summary>
    /// Stays false after a failed attempt, whereas IsInitializationAttemptEnded becomes true either
    /// way. Whoever only waits for an answer should look at the latter.
    /// </summary>
    public bool IsInitialized { get; private set; }

    public bool IsInitializationAttemptEnded { get; private set; }

    public void Construct(IAdvertisingService service) => this.service = service;

    /// <summary>
    /// Needs the service from Construct. The outcome comes through OnInitializationComplete or
    /// OnInitializationFailed, possibly before this method returns.
    /// </summary>
    public void Initialize()
    {
        Log.Info("Ads initialize started");
        service.Initialize(ServiceSettings.Current.AdvertisingId, this);
    }

    /// <param name="isRewarded">The player chose to watch it for a reward.</param>
    /// <param name="endCallback">Told once whether the advertisement counts as watched.</param>
    public void ShowAd(bool isRewarded, Action<bool>? endCallback = null)
    {
        var placement = isRewarded ? AdPlacement.rewarded : AdPlacement.interstitial;
        // With nothing loaded the callback hears false at once, and neither AdStarted nor AdShown
        // is raised.
        if (!adLoadStates[placement])
        {
            Log.Info("Попытка просмотра рекламы, когда она не загружена. Пропуск");
            endCallback?.Invoke(false);
            return;
        }
        // Stored before Show, because the service may answer at once and EndShow would then find
        // no callback to tell.
        adShowCallback = endCallback;
        Log.Info($"Показ рекламы {placement}");
        AdStarted?.Invoke(this, new AdStartedArgs(isRewarded));
        service.Show(IdOf(placement));
    }

    void IAdvertisingListener.OnInitializationComplete()
    {
        Log.Info("Ads initialize SUCCESS");
        // Both flags are set before loading begins, since a load may be answered at once and its
        // listeners may look at them.
        IsInitialized = true;
        IsInitializationAttemptEnded = true;
        LoadAllAds();
    }

    void IAdvertisingListener.OnInitializationFailed()
    {
        IsInitializationAttemptEnded = true;
        Log.Info("Ads initialize FAILURE");
    }

    void IAdvertisingListener.OnAdLoaded(string placementId)
    {
        var placement = PlacementOf(placementId);
        // Changed before the event, so that a handler reading AdLoadStates already finds the
        // placement ready.
        adLoadStates[placement] = true;
        AdLoaded?.Invoke(this, new AdLoadedArgs(placement));
        Log.Info($"Ad load SUCCESS. Placement id = {placementId}");
    }

    void IAdvertisingListener.OnAdFailedToLoad(string placementId, string error, string message)
    {
        Log.Info($"Ad load FAILURE: Error = {error}, message = {message}");
        adLoadStates[PlacementOf(placementId)] = false;
        // Both placements share this one pause, and a further failure starts it over. If one fails
        // at 0 seconds and the other at 10, both are tried again at about 40.
        adLoadPauseTimer.Restart();
    }

    void IAdvertisingListener.OnShowFailed(string placementId, string error, string message)
    {
        Log.Info($"Ad show FAILURE: Error = {error}, message = {message}");
        // AdShown is not raised for a failed show, so its listeners, such as the cooldown in
        // AdManagerBase, do not count it.
        EndShow(placementId, isWatched: false);
    }

    void IAdvertisingListener.OnShowStarted(string placementId) => Log.Info($"Ad show start: {placementId}");

    void IAdvertisingListener.OnShowClicked(string placementId) => Log.Info($"Ad show click: {placementId}");

    void IAdvertisingListener.OnShowCompleted(string placementId, ShowCompletionState state)
    {
        Log.Info($"Ad was shown. State = {state}, placement id = {placementId}");
        bool isRewarded = PlacementOf(placementId) == AdPlacement.rewarded;
        // A skipped interstitial counts as watched, a skipped rewarded one does not, and Unknown
        // counts for neither.
        EndShow(placementId, state == ShowCompletionState.Completed || (state == ShowCompletionState.Skipped && !isRewarded));
        // Raised after the callback and whether or not the advertisement counts as watched.
        // AdManagerBase restarts its cooldown on it for rewarded ones too.
        AdShown?.Invoke(this, new AdShownArgs(isRewarded));
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }

    protected override void OnUpdate()
    {
        // An expired timer means that no retry is waiting. The frame in which it runs out loads
        // once, and later frames stop here until another load fails.
        if (adLoadPauseTimer.Expired) { return; }
        adLoadPauseTimer.Tick(Time.Delta);
        if (adLoadPauseTimer.Expired) { LoadAllAds(); }
    }

    private static string IdOf(AdPlacement placement) => placement == AdPlacement.rewarded ? RewardedId : InterstitialId;

    /// <summary>
    /// Any identifier other than RewardedId is taken for the interstitial; an unknown one does not
    /// throw.
    /// </summary>
    private static AdPlacement PlacementOf(string placementId) => placementId == RewardedId ? AdPlacement.rewarded : AdPlacement.interstitial;

    private void LoadAllAds()
    {
        foreach (var placement in Enum.GetValues<AdPlacement>())
        {
            // What is already loaded is left alone, so a retry after one failure asks only for the
            // placement that lacks an advertisement.
            if (!adLoadStates[placement]) { service.Load(IdOf(placement)); }
        }
    }

    private void EndShow(string placementId, bool isWatched)
    {
        // Forgotten first: whoever is called may show the next one, and has to know whether there is any.
        var callback = adShowCallback;
        adShowCallback = null;
        // Only the placement just used is asked for again, and before the callback, so the request
        // goes out even if the callback throws.
        service.Load(placementId);
        callback?.Invoke(isWatched);
    }

    public readonly record struct AdLoadedArgs(AdPlacement adPlacement);

    public readonly record struct AdStartedArgs(bool isRewarded);

    /// <summary>
    /// Tells which placement was shown, not whether the reward was earned; that answer goes to the
    /// callback of ShowAd.
    /// </summary>
    public readonly record struct AdShownArgs(bool isRewarded);
}
