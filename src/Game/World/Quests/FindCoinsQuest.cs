/// <summary>To pick up coins that lie in the sea. What others lose or pay does not count.</summary>
public sealed class FindCoinsQuest : Quest
{
    /// <summary>Metres around a sight within which one has come to it.</summary>
    private const float arrival = 25;

    /// <summary>Metres to go before one comes to a sight: less is no journey, and for more the coins would not last.</summary>
    private const float shortestTrail = 45, longestTrail = 180;

    /// <summary>How much a metre nearer to the sight is worth, in metres of the way to the next coin.</summary>
    private const float pull = 0.7f;

    /// <summary>The same for the last coin, which is to lie at the sight.</summary>
    private const float pullOfEnd = 2;

    private readonly QuestGoal<ResourceSpawnPoint> goal = new();
    private CurrencySystemModel currencySystemModel = null!;
    private PlayerMovementModel playerMovement = null!;

    /// <summary>Coins that spring up where the trail ends.</summary>
    public int Treasure { get; init; }

    /// <summary>From above, where the way from coin to coin leads. Without it always to the nearest one.</summary>
    public Vector2? Sight { get; init; }

    public override bool CanBeStarted => base.CanBeStarted && (Sight is null || WayLeft(playerMovement.Position) is > shortestTrail and < longestTrail);

    protected override int MaxTargetValueAvailable => int.MaxValue;

    public void Construct(CurrencySystemModel currencySystemModel, PlayerMovementModel playerMovement)
    {
        this.currencySystemModel = currencySystemModel;
        this.playerMovement = playerMovement;
    }

    public override Vector3? FindNearest(Vector3 place)
    {
        float worth = CurProgress + 1 < MaxProgress ? pull : pullOfEnd;
        foreach (var point in ResourceSpawnPoint.Instances)
        {
            if (point.IsBusy) { goal.Offer(point, Vector3.Distance(point.Position, place) + (WayLeft(point.Position) * worth)); }
        }
        return goal.Choose()?.Position;
    }

    protected override void BeforeStart() => currencySystemModel.CurrencyAcquired += OnPickCoin;

    protected override void OnEnd() => currencySystemModel.CurrencyAcquired -= OnPickCoin;

    private float WayLeft(Vector3 place) => Sight is { } sight ? MathF.Max(Vector2.Distance(new Vector2(place.X, place.Z), sight) - arrival, 0) : 0;

    /// <summary>One find is one, however much it is worth.</summary>
    private void OnPickCoin(object? sender, CurrencySystemModel.CorrencyAcquiredArgs args)
    {
        if (args.origin != ResourceOrigin.Forest) { return; }
        CurProgress++;
        if (!IsInProgress && Treasure > 0) { ShowTreasure(); }
    }

    private void ShowTreasure()
    {
        var place = playerMovement.Position + (playerMovement.Forward * 3);
        ResourceSpawner.Required.DropResourcesFromCenter(new() { [ResourceType.Coin] = Treasure }, place, ResourceOrigin.Quest, minRadius: 2, maxRadius: 6, maxHeight: 3, isRewardForBoss: true);
    }
}
