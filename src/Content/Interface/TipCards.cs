using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// The game's own advertisements: cards with a tip for life in the sea. One that comes unasked can be closed at once; one
/// that the player opened for a reward pays after a few seconds.
/// </summary>
public sealed class TipCards : Component, IAdvertisingService
{
    private IAdvertisingListener listener = null!;
    private TipCard? card;

    public void Initialize(string gameId, IAdvertisingListener listener)
    {
        this.listener = listener;
        if (ServiceSettings.Current.Advertising) { listener.OnInitializationComplete(); }
        else { listener.OnInitializationFailed(); }
    }

    public void Load(string placementId) => listener.OnAdLoaded(placementId);

    public void Show(string placementId)
    {
        if (card.Exists())
        {
            listener.OnShowFailed(placementId, "busy", "Another card is open.");
            return;
        }
        card = TipCard.Open(Transform, isRewarded: placementId == AdsController.RewardedId);
        card.Closed += state => listener.OnShowCompleted(placementId, state);
        listener.OnShowStarted(placementId);
    }
}
