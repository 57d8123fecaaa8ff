/// <summary>Knows what holds several portions of food near the player.</summary>
public sealed class PlayerFoodSourceFinder : Component, IInitializable
{
    public LayerMask foodSourceMask;

    public delegate void FoodSourceEventHandler(FoodSource foodSource);

    public static event Action? updateNearFoodSourcesEvent;

    public static event FoodSourceEventHandler? addNearFoodSourceEvent;

    public static event FoodSourceEventHandler? removeNearFoodSourceEvent;

    /// <summary>Those that are active.</summary>
    public HashSet<FoodSource> NearFoodSources { get; } = [];

    public bool HasNearFoodSources => NearFoodSources.Count > 0;

    public void Initialize() => throw new NotImplementedException();
}
