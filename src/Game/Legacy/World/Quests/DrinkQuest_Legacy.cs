/// <summary>To quench the thirst. Whoever comes back to life has other things to do.</summary>
public sealed class DrinkQuest_Legacy : Quest_Legacy
{
    /// <summary>Metres to a shore.</summary>
    private const float widestWater = 40;

    private readonly QuestGoal<Collider> goal = new();

    public override bool CanBeStarted => base.CanBeStarted && !IsSaturated;

    /// <summary>
    /// Without a player this is 0, although IsSaturated is then false as well.
    /// </summary>
    protected override int MaxTargetValueAvailable => PlayerSpawner_Legacy.IsPlayerSpawned && !IsSaturated ? 1 : 0;

    private static bool IsSaturated => PlayerSpawner_Legacy.Player.OrNull()?.Drinker is { IsSaturated: true };

    /// <summary>
    /// A swimmer is led to the nearest shore within widestWater. If there is none, or the player is
    /// on land, the waters are compared.
    /// </summary>
    public override Vector3? FindNearest(Vector3 place)
    {
        // Nobody drinks while it swims.
        bool isSwimming = PlayerSpawner_Legacy.Player.OrNull() is { WaterFinder.IsSwimming: true };
        if (isSwimming && Navigation.FindNearest(place, widestWater, out var shore, NPCManager_Legacy.Required.GroundNavArea)) { return shore.Position; }
        foreach (var (surface, water) in Water.ColliderToWater)
        {
            // Measured to the nearest point of the surface, not to its centre, so a large lake
            // close by beats a small pond farther off. If no water qualifies, the result is null.
            var bank = surface.ClosestPoint(place);
            if (!water.IsSwamp && IsOpen(bank)) { goal.Offer(surface, Vector3.Distance(bank, place)); }
        }
        return goal.Choose()?.ClosestPoint(place);
    }

    protected override void BeforeStart()
    {
        PlayerDrinker.SaturatedStateChanged += OnSaturatedStateChanged;
        PlayerSpawner_Legacy.PlayerRespawning += OnPlayerRespawning;
        // Brings the progress in line at once, since the event tells only of later changes.
        UpdateProgress();
    }

    protected override void OnEnd()
    {
        goal.Forget();
        PlayerDrinker.SaturatedStateChanged -= OnSaturatedStateChanged;
        PlayerSpawner_Legacy.PlayerRespawning -= OnPlayerRespawning;
    }

    /// <summary>
    /// All or nothing: progress falls back to 0 if the thirst returns.
    /// </summary>
    private void UpdateProgress() => CurProgress = IsSaturated ? MaxProgress : 0;

    private void OnSaturatedStateChanged(object? sender, EventArgs args) => UpdateProgress();

    private void OnPlayerRespawning() => QuestSpawner.Required.SkipQuest(restartSkipTimer: true);
}
