/// <summary>
/// Shows the player's finds in a few places of the screen, the middle ones first. Quick finds of one kind add up, and whatever
/// has no place waits for one.
/// </summary>
public sealed class ResourcePickPanelSpawner : Singleton<ResourcePickPanelSpawner>
{
    public int rows = 1;
    public int columns = 5;

    /// <summary>Length and width of a place, in units of the canvas.</summary>
    public float cellSize = 100;

    // Seconds, and units of the canvas for each of them.
    public float lifeTime = 1;
    public Ease moveEase = Ease.InExponential;
    public float moveSpeed = 200;
    public float moveTime = 1;
    public float fadeDelay = 0.5f;
    public float fadeTime = 0.5f;

    /// <summary>Seconds in which more of the same is added to what is shown.</summary>
    public float accumulateTime = 0.3f;

    /// <summary>How large the number swells then.</summary>
    public float accumulationScale = 1.4f;

    public float accumulationAnimationTime = 0.2f;

    private static readonly ResourceType[] resourceTypes = Enum.GetValues<ResourceType>();

    private readonly List<ResourcePickPanel> spawned = [];
    private readonly Dictionary<ResourceType, int> spawnQueue = [];
    private readonly Action<ResourcePickPanel> pushToPool;

    /// <summary>The middles of all places, the innermost first, with the squares of their distances to the middle of all.</summary>
    private readonly List<(Vector2 Middle, float Distance)> places = [];

    private PanelPool<ResourcePickPanel> pool = null!;

    public ResourcePickPanelSpawner() => pushToPool = PushToPool;

    public required Template PanelTemplate { get; init; }

    protected override void OnSingletonInitialize()
    {
        pool = new PanelPool<ResourcePickPanel>(Transform);
        for (int i = 0; i < rows * columns; i++)
        {
            var middle = new Vector2((i % columns) - ((columns - 1) / 2f), (i / columns) - ((rows - 1) / 2f)) * cellSize;
            places.Add((middle, middle.LengthSquared()));
        }
        places.Sort(static (one, other) => one.Distance.CompareTo(other.Distance));
        PlayerResourcePicker_Legacy.ResourcePicked += OnResourcePicked;
    }

    protected override void OnSingletonDestroy() => PlayerResourcePicker_Legacy.ResourcePicked -= OnResourcePicked;

    protected override void OnUpdate()
    {
        foreach (var type in resourceTypes) { ShowWaiting(type); }
    }

    private void ShowWaiting(ResourceType type)
    {
        if (spawnQueue.GetValueOrDefault(type) is not (> 0 and var amount)) { return; }
        if (FindGrowingPanel(type) is { } shown) { shown.IncreaseAmount(amount); }
        else if (FindFreePlace() is { } place)
        {
            var panel = pool.Pull(PanelTemplate);
            panel.Transform.Rectangle!.AnchoredPosition = place;
            panel.Spawn(type, amount, pushToPool);
            spawned.Add(panel);
        }
        else { return; }
        spawnQueue[type] = 0;
    }

    private ResourcePickPanel? FindGrowingPanel(ResourceType type)
    {
        foreach (var panel in spawned)
        {
            if (panel.ResourceType == type && panel.AccumulateTimeNormalized < 1) { return panel; }
        }
        return null;
    }

    /// <summary>Any of the innermost that are free.</summary>
    private Vector2? FindFreePlace()
    {
        Vector2? found = null;
        (int count, float nearest) = (0, float.MaxValue);
        foreach (var (middle, distance) in places)
        {
            if (distance > nearest) { break; }
            if (!IsFree(middle)) { continue; }
            nearest = distance;
            if (Random.Shared.Next(++count) == 0) { found = middle; }
        }
        return found;
    }

    /// <summary>What has risen by its own height has left its place.</summary>
    private bool IsFree(Vector2 place)
    {
        foreach (var panel in spawned)
        {
            var way = Vector2.Abs(panel.Transform.Rectangle!.AnchoredPosition - place);
            if (way.X < cellSize / 2 && way.Y < cellSize) { return false; }
        }
        return true;
    }

    private void PushToPool(ResourcePickPanel panel)
    {
        spawned.Remove(panel);
        pool.Push(panel);
    }

    private void OnResourcePicked(object? sender, PlayerResourcePicker_Legacy.ResourcePickedEventArgs args)
    {
        spawnQueue[args.type] = spawnQueue.GetValueOrDefault(args.type) + args.amount;
        ShowWaiting(args.type);
    }
}
