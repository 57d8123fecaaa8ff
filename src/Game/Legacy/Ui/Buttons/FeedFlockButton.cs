/// <summary>Lets the older generation's player feed its family.</summary>
public class FeedFlockButton : XORButton_Legacy
{
    protected override bool CanAct => Player is { FlockFeeder.CanFeedFlock: true };

    public override void OnInitializeUI()
    {
        PlayerFlockFeeder_Legacy.FeedAbilityChanged += OnChanged;
        PlayerFlockFeeder_Legacy.NeedToFeedChildChanged += OnChanged;
        base.OnInitializeUI();
    }

    /// <summary>
    /// FeedChildButton asks for the same flag to be true, so with a flock feeder just one of the
    /// two wants to show. Without a player neither pattern matches and both stay away.
    /// </summary>
    public override bool NeedToBeEnabled() => Player is { FlockFeeder.NeedToFeedChild: false };

    protected sealed override void Act() => Input.OnFeedFlock();

    protected override void OnDestroy()
    {
        PlayerFlockFeeder_Legacy.FeedAbilityChanged -= OnChanged;
        PlayerFlockFeeder_Legacy.NeedToFeedChildChanged -= OnChanged;
        base.OnDestroy();
    }
}
