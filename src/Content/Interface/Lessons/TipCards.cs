namespace Shoalkin.Content;

/// <summary>
/// The game's own advertisements: cards with a tip for life in the sea. Each can be closed at once, and one that the player
/// opened for a reward pays then: how long somebody reads is nobody's business.
/// </summary>
public sealed class TipCards : Component, IAdvertisingService
{
    /// <summary>From one paid card to the next. If there were always one, nobody would ever have to choose a talent, nor look for a key.</summary>
    public const int RewardPauseMinutes = 20;

    private IAdvertisingListener listener = null!;
    private TipCard? card;
    private float nextReward;

    /// <summary>Seconds.</summary>
    public float RewardPause { get; set; } = RewardPauseMinutes * 60;

    public void Initialize(string gameId, IAdvertisingListener listener)
    {
        this.listener = listener;
        if (ServiceSettings.Current.Advertising) { listener.OnInitializationComplete(); }
        else { listener.OnInitializationFailed(); }
    }

    public void Load(string placementId)
    {
        if (placementId == AdsController.RewardedId && Time.Now < nextReward) { listener.OnAdFailedToLoad(placementId, "pause", "There is no new tip yet."); }
        else { listener.OnAdLoaded(placementId); }
    }

    public void Show(string placementId)
    {
        if (card.Exists())
        {
            listener.OnShowFailed(placementId, "busy", "Another card is open.");
            return;
        }
        bool isRewarded = placementId == AdsController.RewardedId;
        if (!isRewarded && !TipCard.HasNews)
        {
            listener.OnShowFailed(placementId, "old", "Nobody has to click away what they know.");
            return;
        }
        card = TipCard.Open(Transform);
        card.Closed += () =>
        {
            if (isRewarded) { nextReward = Time.Now + RewardPause; }
            listener.OnShowCompleted(placementId, ShowCompletionState.Completed);
        };
        listener.OnShowStarted(placementId);
    }
}
