using System.Linq;

/// <summary>Finds homes for new squads: apart from each other, and rather rested ones than those that a squad has just left.</summary>
public sealed class HabitatDistributor<T> where T : class, IDistributablePoint
{
    private readonly RelativePointDistributor<T> simple;
    private readonly RelativePointDistributor<T> minibosses;
    private readonly PointCooldowns<T> resting = new();
    private readonly Func<T, bool> suits;
    private readonly Func<T, bool> suitsAndIsRested;
    private bool mustBeOutOfSight;

    /// <param name="habitats">All there are.</param>
    /// <param name="neighborRadius">Simple squads keep away from each other by this.</param>
    /// <param name="minibossNeighborRadius">The same for squads with a miniboss.</param>
    /// <param name="isFree">Nobody lives there.</param>
    /// <param name="isInSight">The player would see who comes.</param>
    /// <param name="isCalm">No miniboss lives there.</param>
    public HabitatDistributor(
        IReadOnlyList<T> habitats, float neighborRadius, float minibossNeighborRadius, Func<T, bool> isFree, Func<T, bool> isInSight, Predicate<T>? isCalm = null)
    {
        simple = new RelativePointDistributor<T>(habitats, neighborRadius);
        minibosses = new RelativePointDistributor<T>(isCalm is null ? habitats : [.. habitats.Where(habitat => !isCalm(habitat))], minibossNeighborRadius);
        suits = habitat => isFree(habitat) && !(mustBeOutOfSight && isInSight(habitat));
        suitsAndIsRested = habitat => !resting.IsResting(habitat) && suits(habitat);
    }

    /// <param name="forMiniboss">Minibosses live farther apart.</param>
    /// <param name="randomChance">How likely, 0..1, any suitable habitat will do.</param>
    /// <param name="outOfSight">Nobody may see who comes.</param>
    public T? Take(bool forMiniboss, float randomChance, bool outOfSight)
    {
        mustBeOutOfSight = outOfSight;
        var distributor = forMiniboss ? minibosses : simple;
        var habitat = distributor.GetPoint(randomChance, suitsAndIsRested) ?? distributor.GetPoint(randomChance, suits);
        if (habitat is not null) { resting.End(habitat); }
        return habitat;
    }

    /// <param name="habitat">Whose squad is gone for good.</param>
    /// <param name="rest">Seconds.</param>
    public void Free(T habitat, float rest)
    {
        resting.Start(habitat, rest);
        simple.FreePoint(habitat);
        minibosses.FreePoint(habitat);
    }

    public void EndAllRests() => resting.Clear();

    public void Tick(float deltaTime) => resting.Tick(deltaTime);
}
