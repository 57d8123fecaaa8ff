/*
 * Shows one panel for spells, buffs and companions, filled by Show from whichever OpenBy method
 * was called. Buff and companion events go through Explain, which skips ids already shown and
 * either opens the window at once or queues the opening with a timer. A tween runs that queue each
 * frame while the game window is open and the player is out of combat. Show takes the id out of
 * the queue and records it as shown, so an opening by the player also settles a guide that was
 * still waiting. ReleaseCompanion depends on companionSquad, which is set when a companion is
 * shown and cleared when the window is disabled.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>
/// Explains a spell, a buff or a companion of the older generation's player: whenever it is tapped, and by itself the first
/// time that it comes.
/// </summary>
public sealed class EffectWindow : WindowSingleton<EffectWindow>
{
    /// <summary>What will be explained as soon as the player swims on, and when.</summary>
    private readonly List<(string Id, Timer Timer, Action Open)> delayedGuides = [];

    private Tween? guideCheck;
    private Squad_Legacy? companionSquad;

    public static event EventHandler<OpenedArgs>? OpenedForSpell;

    public static event EventHandler<OpenedArgs>? OpenedForCompanion;

    /// <summary>Says that the thing is new.</summary>
    public required LocalisedLabel WindowTitleLoc { get; init; }

    public required LocalisedLabel EffectTitleLoc { get; init; }

    public required LocalisedLabel DescriptionLoc { get; init; }

    /// <summary>What a talent adds, with its numbers.</summary>
    public required LocalisedLabel UpgradeLoc { get; init; }

    public required SceneObject UpgradePanel { get; init; }

    public required EffectPanel BuffIcon { get; init; }

    public required EffectPanel CompanionIcon { get; init; }

    public required EffectPanel SpellIcon { get; init; }

    /// <summary>Lets the companion go.</summary>
    public required SceneObject ReleaseButton { get; init; }

    /// <summary>Leads back whoever has opened the window.</summary>
    public required SceneObject ReturnButton { get; init; }

    /// <summary>Leads back if it has opened by itself.</summary>
    public required SceneObject ResumeButton { get; init; }

    /// <summary>
    /// Spells, buffs and companions share this one set, so an id used by two kinds would count as
    /// shown for both.
    /// </summary>
    private static HashSet<string> ShownEffectInfos => GuideManager_Legacy.Required.shownEffectInfos;

    private static bool IsGameWindowActive => GameWindow_Legacy.Instance is { IsOpened: true };

    private static bool IsPlaying => IsGameWindowActive && SceneChanger.Instance is { CurActiveScene.Id: SceneChanger.SceneId.Main };

    public void OpenBySpell(Spell spell, bool isOpeningByPlayer)
    {
        string id = spell.SpellData.Id;
        SpellIcon.Icon.Sprite = UIManager_Legacy.Required.spellSprites.Find(entry => entry.name == id).sprite;
        SpellIcon.ShowState(spell.IsEnabled);
        Show(SpellIcon, id, "EffectWindow/Title_NewSpell", spell.NormalizedBuffValue, TalentManager_Legacy.Required.FindSpellTalent(spell.SpellData), isOpeningByPlayer);
        // Raised after Show, so listeners find the window open and filled.
        OpenedForSpell?.Invoke(this, new OpenedArgs(isOpeningByPlayer));
    }

    public void OpenByBuff(PlayerBuff playerBuff, bool isOpeningByPlayer)
    {
        BuffIcon.Icon.Sprite = UIManager_Legacy.Required.buffSprites.Find(entry => entry.name == playerBuff.Name).sprite;
        Show(BuffIcon, playerBuff.Name, "EffectWindow/Title_NewEffect", playerBuff.NormalizedBuffValue, null, isOpeningByPlayer);
    }

    /// <summary>
    /// Looks the timer up by squad, so the squad must still be among the companions when this is
    /// called.
    /// </summary>
    public void OpenByCompanion(Squad_Legacy squad, bool needReleaseButton, bool isOpeningByPlayer) =>
        OpenByCompanion(squad, squad.AllyScheme!, AllySpawner.Required.CompanionSquadTimers[squad], needReleaseButton, isOpeningByPlayer);

    public void ReleaseCompanion()
    {
        // The companion may have left while the window was open, and there may be none at all; the
        // window goes back either way.
        if (companionSquad.Exists()) { AllySpawner.Required.ReleaseCompanion(companionSquad); }
        Back();
    }

    public void Back() => GameWindow_Legacy.Required.Open();

    protected override void OnWindowInitialize()
    {
        // The window's own updates stand still while it is closed.
        guideCheck = Tween.EveryFrame(OpenGuideAfterDelay).BoundTo(this);
        PlayerBuff.StateChanged += OnPlayerBuffStateChanged;
        CheerfulBuff.CheerfulRestored += OnCheerfulRestored;
        AllySpawner.CompanionJoined += OnCompanionJoined;
    }

    protected override void OnWindowDestroy()
    {
        // The tween and the static events would otherwise go on calling a window that has been
        // destroyed.
        guideCheck?.Kill();
        PlayerBuff.StateChanged -= OnPlayerBuffStateChanged;
        CheerfulBuff.CheerfulRestored -= OnCheerfulRestored;
        AllySpawner.CompanionJoined -= OnCompanionJoined;
    }

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { Back(); }
    }

    protected override void OnDisable() => companionSquad = null;

    /// <summary>One at a time: the others wait until the player is back. Nobody reads in a fight.</summary>
    private void OpenGuideAfterDelay()
    {
        // Returning before any tick freezes the timers, so time spent in a fight or in another
        // window does not count towards the delay.
        if (!IsGameWindowActive || PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true }) { return; }
        // Goes in the order of arrival. With a delay of 2 seconds and guides queued at 0 and 1,
        // the first opens at 2; the second then has about 1 second left, which runs on when the
        // player is back in the game window.
        foreach (var (_, timer, open) in delayedGuides)
        {
            timer.Tick(Time.Delta);
            if (!timer.Expired) { continue; }
            open();
            // Must follow the opening directly: Show has removed this entry from the list, and
            // going on with the loop over a changed list would throw.
            return;
        }
    }

    /// <summary>Everything is explained once.</summary>
    private void Explain(string id, Action open)
    {
        float delay = GuideManager_Legacy.Required.effectGuideDelay;
        // The id is not recorded here but in Show, when the window really opens. Until then a
        // repeated event gets past this check, and the search of the queue below keeps it from
        // being added twice or restarting its timer.
        if (ShownEffectInfos.Contains(id)) { return; }
        if (delay <= 0) { open(); }
        else if (!delayedGuides.Exists(guide => guide.Id == id)) { delayedGuides.Add((id, new Timer(delay, Timer.StartState.Full), open)); }
    }

    private void Show(EffectPanel panel, string id, string newTitle, float value, Talent_Legacy? upgrade, bool isOpeningByPlayer)
    {
        Open();
        // If the player taps the icon during the delay, the waiting guide is dropped here and does
        // not open again by itself.
        delayedGuides.RemoveAll(guide => guide.Id == id);
        foreach (var icon in (ReadOnlySpan<EffectPanel>)[BuffIcon, CompanionIcon, SpellIcon])
        {
            icon.SceneObject.SetActive(icon == panel);
        }
        // The value is a share of 1, so 0.25 fills a quarter of the bar, at once and without
        // sliding from what was shown before.
        panel.Bar.SetValueInstantly(value, 1);

        // Add returns true only for an id that was not yet in the set. This one call therefore
        // shows the title the first time, hides it later, and marks the id as explained.
        WindowTitleLoc.SceneObject.SetActive(ShownEffectInfos.Add(id));
        WindowTitleLoc.Term = newTitle;
        EffectTitleLoc.Term = $"Effects/{id}_1Name";
        DescriptionLoc.Term = $"Effects/{id}_2Description";
        // Hidden both when there is no talent for the effect and when there is one that has not
        // been acquired.
        UpgradePanel.SetActive(upgrade is { IsAcquired: true });
        if (upgrade is { IsAcquired: true })
        {
            UpgradeLoc.Term = upgrade.DescriptionTerm;
            upgrade.SetNumbers(UpgradeLoc.SceneObject.Get<TextParameters>());
        }
        // Off for every kind of effect; OpenByCompanion turns it on again afterwards if needed, so
        // it has to do that after Show.
        ReleaseButton.SetActive(false);
        ReturnButton.SetActive(isOpeningByPlayer);
        ResumeButton.SetActive(!isOpeningByPlayer);
    }

    /// <summary>
    /// The state also changes when a buff ends, so only one that is turned on is explained.
    /// </summary>
    private void OnPlayerBuffStateChanged(object? sender, EventArgs args)
    {
        // Cheerfulness says by itself when it is back.
        if (IsPlaying && sender is PlayerBuff { IsTurnedOn: true } buff and not CheerfulBuff) { Explain(buff.Name, () => OpenByBuff(buff, isOpeningByPlayer: false)); }
    }

    private void OnCheerfulRestored(object? sender, EventArgs args)
    {
        var buff = CheerfulBuff.Required;
        Explain(buff.Name, () => OpenByBuff(buff, isOpeningByPlayer: false));
    }

    /// <summary>
    /// Scheme and timer are handed in instead of being looked up, since a delayed guide can run
    /// when the squad is no longer listed.
    /// </summary>
    private void OpenByCompanion(Squad_Legacy squad, AllyScheme scheme, Timer timer, bool needReleaseButton, bool isOpeningByPlayer)
    {
        CompanionIcon.ShowCompanion(scheme);
        Show(CompanionIcon, scheme.Id, "EffectWindow/Title_NewCompanion", timer.TimeLeftNormalized, TalentManager_Legacy.Required.FindCompanionTalent(scheme), isOpeningByPlayer);
        ReleaseButton.SetActive(needReleaseButton);
        // Set for guides that open by themselves, too, although their release button stays hidden.
        companionSquad = squad;
        OpenedForCompanion?.Invoke(this, new OpenedArgs(isOpeningByPlayer));
    }

    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args)
    {
        if (!IsPlaying) { return; }
        // It may have left again by the time that it is explained.
        var (scheme, timer) = (args.squad.AllyScheme!, AllySpawner.Required.CompanionSquadTimers[args.squad]);
        Explain(scheme.Id, () => OpenByCompanion(args.squad, scheme, timer, needReleaseButton: false, isOpeningByPlayer: false));
    }

    /// <param name="wasOpenedByPlayer">Otherwise it has opened by itself.</param>
    public readonly record struct OpenedArgs(bool wasOpenedByPlayer);
}
