/// <summary>How the older generation's player feeds its family.</summary>
public sealed class PlayerFlockFeeder_Legacy : Component
{
    public static event EventHandler? FeedAbilityChanged;

    public static event EventHandler? NeedToFeedChildChanged;

    public static event EventHandler<FeedingStartedArgs>? FeedingStarted;

    /// <summary>Somebody has finished the meal that the player brought.</summary>
    public static event EventHandler<FedArgs>? Fed;

    public enum FeedingPriority
    {
        Closest = 0,
        Random = 1,
        OneByOne = 2,
        LowestHealthPart = 3,
    }

    /// <summary>A child waits for its food.</summary>
    public bool NeedToFeedChild { get; internal set; }

    public bool CanFeedFlock { get; internal set; }

    /// <summary>Who of the family and the companions can be fed.</summary>
    public List<IEater> Eaters { get; } = [];

    public bool FlockNeedsFood => throw new NotImplementedException();

    public bool PickedFoodIsChildDemand => throw new NotImplementedException();

    public bool CanFeedWithPickedItem => throw new NotImplementedException();

    public void FeedFlock() => throw new NotImplementedException();

    public IEater? ChooseEater(IFood foodToEat) => throw new NotImplementedException();

    /// <summary>Lets the family drink with the player.</summary>
    public void MakeFlockDrink() => throw new NotImplementedException();

    public readonly record struct FeedingStartedArgs(IEater eater, IFood food);

    public readonly record struct FedArgs(IEater eater, IFood food);
}
