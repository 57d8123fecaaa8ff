/// <summary>Who goes with the older generation's player, and for how long.</summary>
public sealed class CompanionsPanel : UISingleton<CompanionsPanel>
{
    private const int prewarmedItems = 2;

    /// <summary>
    /// The squads on show, each with the one panel that stands for it.
    /// </summary>
    private readonly Dictionary<Squad_Legacy, EffectPanel> squadToPanel = [];
    /// <summary>
    /// Filled and emptied within one OnUpdate; it is a field so that no new list is made for each
    /// frame.
    /// </summary>
    private readonly List<Squad_Legacy> gone = [];
    private PanelPool<EffectPanel> pool = null!;

    public required Template CompanionItemTemplate { get; init; }

    private static Dictionary<Squad_Legacy, Timer> CompanionSquadTimers => AllySpawner.Required.CompanionSquadTimers;

    public void OpenEffectDescription(EffectPanel item)
    {
        // A panel does not know its squad, so the pair is searched for by the panel; an item that
        // is not here opens nothing.
        foreach (var (squad, panel) in squadToPanel)
        {
            if (panel != item) { continue; }
            EffectWindow.Required.OpenByCompanion(squad, needReleaseButton: true, isOpeningByPlayer: true);
            return;
        }
    }

    protected override void OnSingletonInitialize()
    {
        pool = new PanelPool<EffectPanel>(Transform);
        pool.Prewarm(CompanionItemTemplate, prewarmedItems);
        AllySpawner.CompanionJoined += OnCompanionJoined;
        AllySpawner.CompanionLeft += OnCompanionLeft;
        AllySpawner.CompanionTimerExpired += OnCompanionTimerExpired;
        Talent_Legacy.Acquired += OnTalentAcquired;
    }

    protected override void OnSingletonDestroy()
    {
        AllySpawner.CompanionJoined -= OnCompanionJoined;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
        AllySpawner.CompanionTimerExpired -= OnCompanionTimerExpired;
        Talent_Legacy.Acquired -= OnTalentAcquired;
    }

    protected override void OnUpdate()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        foreach (var (squad, item) in squadToPanel)
        {
            // A squad whose timer is missing or has expired goes, even if no event has told of it.
            // It is only noted here, so that Hide does not change the dictionary while it is
            // walked.
            if (CompanionSquadTimers.TryGetValue(squad, out var timer) && !timer.Expired) { item.Bar.SetValue(timer.TimeLeftNormalized, 1); }
            else { gone.Add(squad); }
        }
        foreach (var squad in gone)
        {
            Hide(squad);
        }
        gone.Clear();
    }

    private void Hide(Squad_Legacy squad)
    {
        // The timer and the departure may both ask for the same squad; Remove lets the first of
        // them give the panel back to the pool, and the second does nothing.
        if (squadToPanel.Remove(squad, out var item)) { pool.Push(item); }
    }

    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args)
    {
        // Add would throw for a squad that is already on show.
        if (squadToPanel.ContainsKey(args.squad)) { return; }
        var item = pool.Pull(CompanionItemTemplate);
        item.ShowCompanion(args.squad.AllyScheme!);
        // The squad's timer must be in CompanionSquadTimers before CompanionJoined is raised, or
        // this lookup throws.
        item.Bar.SetValue(CompanionSquadTimers[args.squad].TimeLeftNormalized, 1);
        squadToPanel.Add(args.squad, item);
    }

    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args) => Hide(args.squad);

    private void OnCompanionTimerExpired(object? sender, AllySpawner.SquadEventArgs args) => Hide(args.squad);

    private void OnTalentAcquired(object? talent, EventArgs args)
    {
        // ShowCompanion decides whether the picture of the talent's improvement is seen, so the
        // companions on show are drawn again.
        foreach (var (squad, item) in squadToPanel)
        {
            item.ShowCompanion(squad.AllyScheme!);
        }
    }
}
