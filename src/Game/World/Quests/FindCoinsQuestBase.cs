/// <summary>
/// To pick up coins that lie in the world. The way to them may lead to a sight: then it goes from coin to coin, and to the last
/// one there. Others on the way count as well, but not what somebody loses or pays.
/// </summary>
public abstract class FindCoinsQuestBase : Quest
{
    /// <summary>Metres from the player within which it picks up coins before it sets out, and how many of them a journey may begin with.</summary>
    private const float vicinity = 50, mostAround = 4;

    private PlayerMovementModel playerMovement = null!;
    private CoinChoice choice = null!;

    // Without a sight there is neither.
    private Journey? journey;
    private CoinTrail? trail;

    /// <summary>Coins that spring up where the trail ends.</summary>
    public int Treasure { get; init; }

    /// <summary>From above, where the way from coin to coin leads. Without it always to the nearest one.</summary>
    public Vector2? Sight { get; init; }

    /// <summary>Metres around the sight within which one has come to it.</summary>
    public float Arrival { get; init; } = 25;

    public override bool CanBeStarted => base.CanBeStarted && (journey is null || (journey.IsWorthwhile && !IsAmongCoins()));

    /// <summary>Still to be found.</summary>
    public float CoinsLeft => MaxProgress - CurProgress;

    /// <summary>Over which ground the coins lead.</summary>
    public virtual int Areas => NavAreas.All;

    protected override int MaxTargetValueAvailable => int.MaxValue;

    /// <summary>Null while any coin will do.</summary>
    private CoinTrail? ActiveTrail => IsInProgress && journey is { IsOver: false } ? trail : null;

    public void Construct(PlayerMovementModel playerMovement)
    {
        this.playerMovement = playerMovement;
        choice = new CoinChoice(this, playerMovement);
        if (Sight is not { } sight) { return; }
        journey = new Journey(sight, Arrival, playerMovement);
        trail = new CoinTrail(this, journey, playerMovement);
    }

    public override Vector3? FindNearest(Vector3 place)
    {
        ActiveTrail?.Prepare();
        return choice.Choose(place, ActiveTrail);
    }

    /// <summary>The player may go there.</summary>
    public virtual bool IsOpen(Vector3 place) => true;

    public abstract void LayCoin(ResourceSpawnPoint point);

    /// <summary>Takes up those that the player does not see.</summary>
    public abstract void ClearCoins(Func<ResourceSpawnPoint, bool> isThere);

    protected override void Resume(string subject) => journey?.Resume();

    protected override void OnUpdate()
    {
        if (!IsInProgress) { return; }
        journey?.Update();
        ActiveTrail?.Update();
    }

    protected override void OnEnd()
    {
        choice.Forget();
        journey?.End(isDone: CurProgress.NearlyEqual(MaxProgress));
        trail?.End();
        // Whoever gives up one quest after another would have more and more of them lying about.
        ClearCoins(static point => point.IsOfLine);
    }

    /// <summary>Coins spring up to all sides, and wait for the player.</summary>
    protected abstract void ShowTreasure(Vector3 place, int coins);

    /// <summary>One find is one, however much it is worth.</summary>
    protected void OnPickCoin(ResourceOrigin origin)
    {
        if (!LostFind.Counts(origin)) { return; }
        trail?.Advance();
        CurProgress++;
        if (!IsInProgress && Treasure > 0) { ShowTreasure(playerMovement.Position + (playerMovement.Forward * 3), Treasure); }
    }

    /// <summary>A journey would end where it began.</summary>
    private bool IsAmongCoins() =>
        ResourceSpawnPoint.Instances.FindAll(point => point.HasCoin && (point.Position - playerMovement.Position).IsShorter(vicinity)).Count > mostAround;
}
