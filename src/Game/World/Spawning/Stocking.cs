/// <summary>
/// Decides what grows or appears next, and where: the kinds in the wanted shares, at free points all over the map. A point
/// rests when what it bore is gone.
/// </summary>
public sealed class Stocking<TKind, TPoint> where TKind : class where TPoint : class, IDistributablePoint
{
    private readonly List<Stock> stocks = [];
    private readonly Lowest<Stock> laggingStocks = new();
    private readonly PointCooldowns<TPoint> resting = new();

    /// <summary>Around these no place was found since the last filling began.</summary>
    private readonly HashSet<TPoint> failedPoints = [];

    private readonly Rules rules;
    private readonly Timer timer;

    // How picky one may be about a point. Made once: land is stocked all the time.
    private readonly Func<TPoint, bool> isBest;
    private readonly Func<TPoint, bool> isGood;
    private readonly Func<TPoint, bool> isOpen;

    /// <summary>What looks for a point now.</summary>
    private Stock seeker = null!;

    private bool isShy;

    /// <summary>No kind found a place: there is no use in trying again before a point has rested or the cooldown is over.</summary>
    private bool isExhausted;

    /// <param name="rules">How much grows, and how fast.</param>
    /// <param name="targets">Each kind with its share, compared with that of the others.</param>
    /// <param name="points">All there are.</param>
    /// <param name="firstWait">Whether the cooldown is over when the land has been filled.</param>
    public Stocking(Rules rules, IReadOnlyList<(TKind Kind, float Priority)> targets, IReadOnlyList<TPoint> points, Timer.StartState firstWait)
    {
        this.rules = rules;
        isOpen = point => Suits!(seeker.Kind, point) && !failedPoints.Contains(point);
        isBest = point => isOpen(point) && !resting.IsResting(point) && !IsSeen(point);
        isGood = point => isOpen(point) && !(RestsFirst ? resting.IsResting(point) : IsSeen(point));
        timer = new Timer(rules.Cooldown, firstWait);
        var bounds = SpawnBounds.Required.Bounds;
        var commonDistributor = new GridPointDistributor<TPoint>(points, rules.Maximum, bounds);
        float sum = 0;
        foreach (var (_, priority) in targets) { sum += priority; }
        foreach (var (kind, priority) in targets)
        {
            var distributor = rules.UseOneGrid
                ? commonDistributor
                : new GridPointDistributor<TPoint>(points, (int)(priority / sum * rules.Maximum), bounds);
            stocks.Add(new Stock(kind, priority, distributor));
        }
    }

    /// <summary>The point is free and bears this kind.</summary>
    public required Func<TKind, TPoint, bool> Suits { get; init; }

    /// <summary>What grows here would grow before the player's eyes.</summary>
    public required Func<TPoint, bool> IsNextToPlayer { get; init; }

    /// <summary>Lets one grow around a point, or says that there is no room for it.</summary>
    public required Func<TKind, TPoint, bool> TryGrow { get; init; }

    /// <summary>A point that has not rested is worse than one before the player's eyes. Otherwise it is the other way round.</summary>
    public bool RestsFirst { get; init; }

    /// <summary>How much there is.</summary>
    public int Count { get; private set; }

    /// <summary>Up to the maximum, next to the player as well.</summary>
    public void Fill()
    {
        failedPoints.Clear();
        while (Count < rules.Maximum && ChooseStock() is { } stock)
        {
            Grow(stock, awayFromPlayer: false);
        }
        Unblock();
    }

    public void Update(float deltaTime)
    {
        timer.Tick(deltaTime);
        bool isShort = Count < rules.Minimum && !isExhausted;
        if (isShort || (Count < rules.Maximum && timer.Expired)) { TopUp(); }
        foreach (var point in resting.Tick(deltaTime))
        {
            FreeInDistributors(point);
            isExhausted = false;
        }
    }

    /// <summary>Something that grew is gone, and its point is free.</summary>
    public void Remove(TKind kind, TPoint point)
    {
        Find(kind).Count--;
        Count--;
        resting.Start(point, rules.PointsCooldown);
    }

    /// <summary>Up to the minimum at once, beyond it one for each cooldown.</summary>
    private void TopUp()
    {
        if (timer.Expired) { timer.Restart(); }
        failedPoints.Clear();
        Stock? stock;
        do
        {
            stock = ChooseStock();
            isExhausted = stock is null;
            if (stock is null) { break; }
            Grow(stock, awayFromPlayer: true);
        }
        // A kind without a point leaves its turn to the next.
        while (Count < rules.Minimum || stock.IsBlocked);
        Unblock();
    }

    /// <summary>The kind that is farthest behind its share; null when no kind finds a place any more.</summary>
    private Stock? ChooseStock()
    {
        float sum = 0;
        foreach (var stock in stocks)
        {
            if (!stock.IsBlocked) { sum += stock.Priority; }
        }

        laggingStocks.Clear();
        foreach (var stock in stocks)
        {
            if (!stock.IsBlocked && stock.Priority > 0) { laggingStocks.Offer(stock, stock.Count / (stock.Priority / sum)); }
        }
        return laggingStocks.Items.Random();
    }

    /// <summary>Lets one food grow. A kind that finds no point is blocked, a point without a place has failed.</summary>
    private void Grow(Stock stock, bool awayFromPlayer)
    {
        if (PullPoint(stock, awayFromPlayer) is not { } point)
        {
            stock.IsBlocked = true;
            return;
        }
        if (!TryGrow(stock.Kind, point))
        {
            failedPoints.Add(point);
            FreeInDistributors(point);
            return;
        }
        stock.Count++;
        Count++;
    }

    /// <summary>Rested and far from the player, or else one of both, or else any.</summary>
    private TPoint? PullPoint(Stock stock, bool awayFromPlayer)
    {
        (seeker, isShy) = (stock, awayFromPlayer);
        var point = stock.Distributor.GetPoint(isBest) ?? stock.Distributor.GetPoint(isGood) ?? stock.Distributor.GetPoint(isOpen);
        if (point is not null) { resting.End(point); }
        return point;
    }

    private bool IsSeen(TPoint point) => isShy && IsNextToPlayer(point);

    private Stock Find(TKind kind) => stocks.Find(stock => stock.Kind == kind)!;

    private void FreeInDistributors(TPoint point)
    {
        foreach (var stock in stocks)
        {
            stock.Distributor.FreePoint(point);
        }
    }

    private void Unblock()
    {
        foreach (var stock in stocks)
        {
            stock.IsBlocked = false;
        }
    }

    /// <param name="Minimum">Below this number it grows again at once.</param>
    /// <param name="Maximum">No more than this.</param>
    /// <param name="Cooldown">Seconds after which one more grows in between.</param>
    /// <param name="PointsCooldown">Seconds that a point rests after its food is gone.</param>
    /// <param name="UseOneGrid">All kinds spread over the map together, instead of each for itself.</param>
    public readonly record struct Rules(int Minimum, int Maximum, float Cooldown, float PointsCooldown, bool UseOneGrid);

    private sealed class Stock(TKind kind, float priority, GridPointDistributor<TPoint> distributor)
    {
        public TKind Kind => kind;

        public float Priority => priority;

        public GridPointDistributor<TPoint> Distributor => distributor;

        public int Count { get; set; }

        /// <summary>Finds no point any more in this filling.</summary>
        public bool IsBlocked { get; set; }
    }
}
