/// <summary>Knows what holds several portions of food near the player.</summary>
public sealed class PlayerFoodSourceFinder : Component, IInitializable
{
    public LayerMask foodSourceMask;

    /// <summary>
    /// Taken from the player in Initialize and kept, so that OnDestroy unsubscribes from the same
    /// object.
    /// </summary>
    private TriggerEvents touch = null!;

    /// <summary>Active or not.</summary>
    public List<FoodSource> NearFoodSources { get; } = [];

    public void Initialize()
    {
        touch = SceneObject.Get<Player_Legacy>().TriggerEvents;
        touch.TriggerEntered += OnTriggerEntered;
        touch.TriggerExited += OnTriggerExited;
    }

    protected override void OnDestroy()
    {
        // Handlers are only taken off while the trigger component still exists, as it may go
        // before this one.
        if (!touch.Exists()) { return; }
        touch.TriggerEntered -= OnTriggerEntered;
        touch.TriggerExited -= OnTriggerExited;
    }

    private void OnTriggerEntered(object? sender, TriggerEventArgs args)
    {
        // A source that enters again while listed is not added twice, so a single Remove takes it
        // out entirely.
        if (Find(args) is { } source && !NearFoodSources.Contains(source)) { NearFoodSources.Add(source); }
    }

    private void OnTriggerExited(object? sender, TriggerEventArgs args)
    {
        if (Find(args) is { } source) { NearFoodSources.Remove(source); }
    }

    /// <summary>
    /// The layer is tested first, so colliders outside the mask cost no component lookup and give
    /// null, which both handlers skip.
    /// </summary>
    private FoodSource? Find(TriggerEventArgs args) =>
        foodSourceMask.Contains(args.OtherCollider.SceneObject.Layer) ? args.OtherCollider.Find<FoodSource>() : null;
}
