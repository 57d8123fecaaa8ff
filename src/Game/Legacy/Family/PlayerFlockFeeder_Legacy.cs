/// <summary>How the older generation's player feeds its family.</summary>
public sealed class PlayerFlockFeeder_Legacy : Component
{
    public static event EventHandler? FeedAbilityChanged;

    public static event EventHandler? NeedToFeedChildChanged;

    /// <summary>Somebody has finished the meal that the player brought.</summary>
    public static event EventHandler? Fed;

    public enum FeedingPriority
    {
        Closest = 0,
        Random = 1,
        OneByOne = 2,
        LowestHealthPart = 3,
    }

    /// <summary>A child waits for its food.</summary>
    public bool NeedToFeedChild { get; set; }

    public bool CanFeedFlock { get; set; }

    /// <summary>Who of the family and the companions can be fed.</summary>
    public List<IEater> Eaters { get; } = [];
}
