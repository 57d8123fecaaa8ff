/// <summary>How the older generation's player feeds its family.</summary>
public sealed class PlayerFlockFeeder_Legacy : Component
{
    public static event EventHandler? FeedAbilityChanged;

    public static event EventHandler? NeedToFeedChildChanged;

    /// <summary>Somebody has finished the meal that the player brought.</summary>
    public static event EventHandler? Fed;

    /// <summary>A child waits for its food.</summary>
    public bool NeedToFeedChild { get; set; }

    public bool CanFeedFlock { get; set; }
}
