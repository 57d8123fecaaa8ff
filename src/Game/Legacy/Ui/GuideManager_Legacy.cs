/*
 * Turns the state of the game into pointers, hints and talent windows. OnUpdate notes what keeps
 * the player busy, refreshes the pointers and then shows at most one waiting thing, a hint before
 * a talent. Most handlers do no showing themselves: they queue a hint, keep a talent or set
 * needUpdateMenuPointers, and the next update acts on it. The exceptions are OnWindowOpened, which
 * can show the introduction and the last talent at once, and the handlers for the boss and the
 * child, which move their pointers directly.
 */
using System.Linq;

/// <summary>
/// The older generation's guide. It points at what the player could use, at what its child and its pack need, and at the boss
/// that can be fought; it keeps hints until the player is back in the world; and it knows when the player has time.
/// </summary>
public sealed class GuideManager_Legacy : GuideManagerBase<GuideManager_Legacy>
{
    /// <summary>
    /// Once one of these flags is true, nothing in this class takes it back, and the pointer that
    /// depends on it stays away.
    /// </summary>
    [Save] public bool wasSpellEffectWindowOpenedByPlayer;
    [Save] public bool wasCompanionEffectWindowOpenedByPlayer;
    [Save] public bool cheerUpWasPressed;
    [Save] public bool wasMenuButtonPressed;
    [Save] public bool wasTalentsButtonPressed;
    [Save] public bool wasAchievementsButtonPressed;
    [Save] public HashSet<string> shownEffectInfos = [];

    /// <summary>Percent of the pack's health below which the player is shown food for it.</summary>
    public float feedHealthThreshold = 30;

    /// <summary>What the growing child asks for is always pointed at.</summary>
    public bool guideChildDemandAlways = true;

    /// <summary>Players above this level have something to look at among the achievements.</summary>
    public int achievementsGuideLevel = 25;

    // Names of hints; without a name there is none.
    public string introductionHint = "";
    public string companionHint = "";
    public string bossFirstWinHint = "";
    public string bossLastHint = "";

    /// <summary>Seconds for which the player looks at a hungry ally before it is told about companions.</summary>
    public float watchCompanionTime = 2;

    /// <summary>Seconds from the beginning of something new to its explanation.</summary>
    public float effectGuideDelay = 1;

    /// <summary>Metres from which the player sees whom it carries something for, and the minibosses that its child asks for.</summary>
    public float startRemoteMaxRange = 300;

    /// <summary>Metres farther away at which they are lost again.</summary>
    public float stopRemoteExtraRange = 50;

    /// <summary>How many of the minibosses are shown, the nearest first.</summary>
    public int maxRemoteMinibosses = 3;

    // The colours of the distance label, nearby and far away.
    public Color distancePanelMinColor = Color.White;
    public Color distancePanelMaxColor = Color.White;

    /// <summary>
    /// The situations that last and can be asked about at each update. ExpGained is missing because
    /// it is a moment, whose time OnGotExperience writes. A new entry also needs a branch in
    /// IsOccurring, which otherwise answers false, and a place in LongTermMask.
    /// </summary>
    private static readonly Situation[] longTermSituations =
    [
        Situation.Drinking, Situation.Eating, Situation.Fighting, Situation.GivingGift, Situation.ReceivingGratitude, Situation.Digging,
        Situation.ReceivingQuestReward,
    ];

    /// <summary>Degrees from the middle of the picture within which an ally is looked at.</summary>
    private const float watchAngle = 30;

    /// <summary>Game time.</summary>
    private readonly Dictionary<Situation, float> situationToLastOccurrenceTime = [];

    /// <summary>
    /// First come, first shown: only the head is asked whether there is time for it, so a hint
    /// waits for those before it.
    /// </summary>
    private readonly Queue<string> scheduledHints = [];
    /// <summary>
    /// Runs down while a hungry ally is looked at and is given time back while it is not. Its
    /// length is read from watchCompanionTime once, at initialisation.
    /// </summary>
    private Timer watchCompanionTimer = null!;
    /// <summary>
    /// The pack's health at the last look, so that the pointers are switched when the threshold is
    /// crossed and not at each update.
    /// </summary>
    private float prevFlockHealthPerc;
    /// <summary>
    /// What the child's pointers were last built for; OnChildDemandChanged leaves them alone while
    /// this stays the same.
    /// </summary>
    private (string? Demand, bool IsNear) shownDemand;
    /// <summary>
    /// True if the demand is the name of an item. Only then does demandedThing mean anything.
    /// </summary>
    private bool isThingDemanded;
    private ItemTypeId demandedThing;
    /// <summary>
    /// Remembers whether the first spell's name has been given to the guide, so that it is added
    /// and removed once per change.
    /// </summary>
    private bool isSpellLimited;

    /// <summary>A victory has taught it, and it is still to be shown.</summary>
    private Talent_Legacy? victoryTalent;

    /// <summary>
    /// Unlike the flags above it is not marked to be saved, so the play button is pointed at again
    /// in a new run.
    /// </summary>
    private bool wasPlayButtonPressed;

    /// <summary>Something has changed that the menus point at.</summary>
    private bool needUpdateMenuPointers = true;

    /// <summary>What keeps the player busy.</summary>
    [Flags]
    public enum Situation
    {
        /// <summary>
        /// The values are single bits, so that several situations fit into one mask.
        /// </summary>
        Eating = 1,
        Fighting = 2,
        GivingGift = 4,
        ReceivingGratitude = 8,
        Digging = 16,
        ReceivingQuestReward = 32,
        ExpGained = 64,
        Drinking = 128,
        /// <summary>
        /// The same seven as in longTermSituations; together they make 191, which lacks the 64 of
        /// ExpGained.
        /// </summary>
        LongTermMask = Eating | Fighting | GivingGift | ReceivingGratitude | Digging | ReceivingQuestReward | Drinking,
        AllMask = int.MaxValue,
    }

    /// <summary>All hints below the manager, by the names of their objects.</summary>
    public Dictionary<string, Hint> NameToHint { get; } = [];

    /// <summary>
    /// True as soon as there is a player spawner, even if no player has spawned yet. Code that
    /// needs the player itself must ask for it separately.
    /// </summary>
    protected override bool IsGuiding => PlayerSpawner_Legacy.Instance is not null;

    protected override int PlayerLevel => PlayerManager_Legacy.Required.level;

    protected override float PlayerHealthPerc => PlayerManager_Legacy.Required.CurHealthPerc;

    private static Player_Legacy? Player => PlayerSpawner_Legacy.Player.OrNull();

    private static SkinManager_Legacy Skins => SkinManager_Legacy.Required;

    private static bool IsReceivingGratitude
    {
        get
        {
            if (AllySpawner.Instance is not { } allies) { return false; }
            foreach (var squad in allies.AllySquads)
            {
                if (squad.IsTransferingGratitude) { return true; }
            }
            return false;
        }
    }

    /// <summary>Whether the player has had time for something else.</summary>
    /// <param name="situationMask">What would be disturbed.</param>
    /// <param name="freeTime">For so many seconds.</param>
    public bool PlayerIsFree(Situation situationMask, float freeTime)
    {
        // What goes on right now is asked first, since the noted times are only as fresh as the
        // last OnUpdate.
        if (CheckSituationOccurrence(situationMask)) { return false; }
        foreach (var (situation, time) in situationToLastOccurrenceTime)
        {
            // With a freeTime of 5, a fight last noted at 100 still disturbs at 103 but no longer
            // at 105. A situation that has not occurred has no entry and stands in nobody's way.
            if ((situation & situationMask) != 0 && Time.Now - time < freeTime) { return false; }
        }
        return true;
    }

    /// <summary>The player is in one of these situations.</summary>
    public bool CheckSituationOccurrence(Situation situationMask)
    {
        // A mask of nothing but ExpGained gives false, because that situation is not in the list;
        // PlayerIsFree finds it by its time instead.
        foreach (var situation in longTermSituations)
        {
            if ((situation & situationMask) != 0 && IsOccurring(situation)) { return true; }
        }
        return false;
    }

    protected override void OnManagerInitialize()
    {
        base.OnManagerInitialize();
        // Hidden hints are found too. If two have the same name, the later one takes the place of
        // the earlier.
        foreach (var hint in SceneObject.FindAllInChildren<Hint>(inactive: true)) { NameToHint[hint.Name] = hint; }
        watchCompanionTimer = new Timer(watchCompanionTime, Timer.StartState.Full);
        PlayerManager_Legacy.GotExperience += OnGotExperience;
        EffectWindow.OpenedForSpell += OnOpenedForSpell;
        EffectWindow.OpenedForCompanion += OnOpenedForCompanion;
        Tovik.Input.CheeredUp += OnCheeredUp;
        Tovik.Input.startGamePressedEvent += OnStartGamePressed;
        Tovik.Input.toMainMenuPressedEvent += OnMainMenuPressed;
        Window.Opened += OnWindowOpened;
        MenuWindow_Legacy.AchievementsButtonPressed += OnAchievementsButtonPressed;
        // It says what the player wonders about as soon as the boss has lain down; the way home takes it a minute.
        Squad_Legacy.BossInjured += OnBossEscaped;
        Squad_Legacy.BossEscaped += OnBossEscaped;
        EnemySpawner_Legacy.BossDied += OnBossDied;
        TalentManager_Legacy.VictoryTalentAcquired += OnVictoryTalentAcquired;
        EnemySpawner_Legacy.BossPhaseChanged += OnBossPhaseChanged;
        FamilyMemberDemandsController.DemandChanged += OnChildDemandChanged;
        // The nearest item matters to the child's pointers as well: FeedChild is shown when that
        // item is the one demanded.
        PlayerItemFinder.NearestItemChanged += OnChildDemandChanged;
        // From here on the events just ask for UpdateMenuPointers to run again. Whatever else its
        // conditions come to depend on needs an event here too, or the menu keeps its old pointers
        // until something else raises the flag.
        ResourceManager_Legacy.ResourceAdded += OnMenuMatterChanged;
        ResourceManager_Legacy.ResourceSpent += OnMenuMatterChanged;
        SkinManager_Legacy.SkinBrowsingStateChanged += OnMenuMatterChanged;
        SkinManager_Legacy.BrowsedSkinChanged += OnMenuMatterChanged;
        SkinManager_Legacy.SkinBought += OnMenuMatterChanged;
        Talent_Legacy.Acquired += OnMenuMatterChanged;
        PlayerManager_Legacy.LevelChanged += OnMenuMatterChanged;
    }

    protected override void OnManagerDestroy()
    {
        // The list must match that of OnManagerInitialize. A handler added there and forgotten
        // here would go on being called for a destroyed manager.
        base.OnManagerDestroy();
        PlayerManager_Legacy.GotExperience -= OnGotExperience;
        EffectWindow.OpenedForSpell -= OnOpenedForSpell;
        EffectWindow.OpenedForCompanion -= OnOpenedForCompanion;
        Tovik.Input.CheeredUp -= OnCheeredUp;
        Tovik.Input.startGamePressedEvent -= OnStartGamePressed;
        Tovik.Input.toMainMenuPressedEvent -= OnMainMenuPressed;
        Window.Opened -= OnWindowOpened;
        MenuWindow_Legacy.AchievementsButtonPressed -= OnAchievementsButtonPressed;
        Squad_Legacy.BossInjured -= OnBossEscaped;
        Squad_Legacy.BossEscaped -= OnBossEscaped;
        EnemySpawner_Legacy.BossDied -= OnBossDied;
        TalentManager_Legacy.VictoryTalentAcquired -= OnVictoryTalentAcquired;
        EnemySpawner_Legacy.BossPhaseChanged -= OnBossPhaseChanged;
        FamilyMemberDemandsController.DemandChanged -= OnChildDemandChanged;
        PlayerItemFinder.NearestItemChanged -= OnChildDemandChanged;
        ResourceManager_Legacy.ResourceAdded -= OnMenuMatterChanged;
        ResourceManager_Legacy.ResourceSpent -= OnMenuMatterChanged;
        SkinManager_Legacy.SkinBrowsingStateChanged -= OnMenuMatterChanged;
        SkinManager_Legacy.BrowsedSkinChanged -= OnMenuMatterChanged;
        SkinManager_Legacy.SkinBought -= OnMenuMatterChanged;
        Talent_Legacy.Acquired -= OnMenuMatterChanged;
        PlayerManager_Legacy.LevelChanged -= OnMenuMatterChanged;
    }

    protected override void OnUpdate()
    {
        foreach (var situation in longTermSituations)
        {
            // Written anew while the situation lasts, so what remains afterwards is the time of
            // its last update, from which PlayerIsFree counts.
            if (IsOccurring(situation)) { situationToLastOccurrenceTime[situation] = Time.Now; }
        }
        UpdatePointers();
        // The times and pointers above are kept up in the menus too; hints and talents need the
        // world.
        if (!IsGuiding) { return; }
        WatchForCompanions();
        // The hint is looked at before it is taken, so one that has to wait keeps its place. While
        // it waits, a talent may still be shown; in the update that shows a hint, the talent
        // waits.
        if (scheduledHints.TryPeek(out string? next) && HasTimeFor(next)) { ShowHint(scheduledHints.Dequeue()); }
        else if (victoryTalent is not null && TalentManager_Legacy.Required.IsPlaying) { ShowVictoryTalent(); }
    }

    protected override void PointAtFood(bool isOn)
    {
        base.PointAtFood(isOn);
        // The food in the world and the eat button are both narrowed to food that heals, as this
        // pointer is about the player's health.
        PointAtHealingFood(GuideContext.Player, isOn);
        LimitToHealingFood(GuideElementId.Eat, GuideContext.Player, isOn);
    }

    protected override void UpdateMorePointers()
    {
        PointAtFoodForPack();
        var player = Player;
        // Two things must hold for these pointers: the player can do it, and the button for it is
        // enabled. The patterns also fail without a player or a button, which switches the pointer
        // off.
        Switch(GuideElementId.Drink, player is { Drinker: { CanDrink: true, IsThirsty: true } } && DrinkButton.Instance is { IsEnabled: true });
        Switch(GuideElementId.Dig, player is { Digger.CanDig: true } && DigButton.Instance is { IsEnabled: true });
        Switch(GuideElementId.OpenChest, player is { ChestController.HasChestToOpen: true } && OpenChestButton.Instance is { IsEnabled: true });
        // There may be several gift buttons, and one that is enabled is enough.
        Switch(GuideElementId.GiveGift, player is { GiftGiver.CanGiveGift: true } && GiveGiftButton.Instances.Exists(static button => button.IsEnabled));

        // The spell is pointed at until the player has opened its window, and gives way while
        // another finger is shown.
        bool needsSpell = !wasSpellEffectWindowOpenedByPlayer && player is { SpellController.HasSpell: true } && !IsOtherFingerShown(GuideElementId.SpellEffectFinger);
        Point(GuideElementId.SpellEffectFinger, needsSpell);
        // Point may be told the same thing at each call, but the name is added or removed only
        // when the answer changes.
        if (needsSpell != isSpellLimited)
        {
            isSpellLimited = needsSpell;
            LimitToFirstSpell(needsSpell);
        }
        Point(GuideElementId.CompanionEffectFinger, !wasCompanionEffectWindowOpenedByPlayer && player is not null && HasOldFriend() && !IsOtherFingerShown(GuideElementId.CompanionEffectFinger));
        Point(GuideElementId.CheerUpFinger, !cheerUpWasPressed && CheerfulBuff.Instance is { CanCheerUp: true });
        // The menu conditions search through skins and talents, so they are worked out only after
        // something has changed.
        if (!needUpdateMenuPointers) { return; }
        needUpdateMenuPointers = false;
        UpdateMenuPointers();
    }

    /// <summary>
    /// Without a player nothing occurs, not even gratitude or a quest reward, which are read from
    /// elsewhere. A player that lacks the component asked for counts as not busy with it.
    /// </summary>
    private static bool IsOccurring(Situation situation) => Player is { } player && situation switch
    {
        Situation.Drinking => player.Find<PlayerDrinker>() is { IsDrinking: true },
        Situation.Eating => player.Find<PlayerEater_Legacy>() is { IsEating: true },
        Situation.Fighting => player.Find<PlayerDamageDealer_Legacy>() is { IsInCombat: true },
        Situation.GivingGift => player.Find<PlayerGiftGiver>() is { IsTransferingGift: true },
        Situation.ReceivingGratitude => IsReceivingGratitude,
        Situation.Digging => player.Find<PlayerDigger>() is { IsDigging: true },
        Situation.ReceivingQuestReward => QuestSpawner.Instance is { IsShowingCompletedQuestInfo: true },
        _ => false,
    };

    /// <summary>A boss that gives up may have left its guard to fight on. When the last one is dead nobody does.</summary>
    private bool HasTimeFor(string hint) =>
        GameWindow_Legacy.Instance is { IsOpened: true } && EnemySpawner_Legacy.Instance is not { IsBossGivingUp: true } && (hint == bossLastHint || !IsOccurring(Situation.Fighting));

    /// <summary>
    /// Experience comes in a moment that OnUpdate could not see, so its time is written here.
    /// </summary>
    private void OnGotExperience(object? sender, PlayerManager_Legacy.GotExperienceEventArgs args) =>
        situationToLastOccurrenceTime[Situation.ExpGained] = Time.Now;

    /// <summary>
    /// An EffectPanel takes this name into its GuideStrIds while it is the right spell panel, and
    /// that is how the finger finds it.
    /// </summary>
    private static void LimitToFirstSpell(bool isOn)
    {
        if (isOn) { System.AddStrId(EffectPanel.rightSpellId, GuideElementId.SpellEffectFinger, GuideContext.Player); }
        else { System.RemoveStrId(EffectPanel.rightSpellId, GuideElementId.SpellEffectFinger, GuideContext.Player); }
    }

    /// <summary>A friend that has come back is worth another look.</summary>
    private static bool HasOldFriend()
    {
        if (AllySpawner.Instance is not { } allies) { return false; }
        foreach (var squad in allies.CompanionSquadTimers.Keys)
        {
            // A count of 1 is the first joining, so 2 or more means that the friend has come back.
            // Squads without a scheme are passed over.
            if (squad.AllyScheme is { } scheme && AllyManager.Required.allyIdToJoinCount.GetValueOrDefault(scheme.Id) > 1) { return true; }
        }
        return false;
    }

    private static void PointAtHealingFood(GuideContext context, bool isOn)
    {
        Switch(GuideElementId.Food, isOn, context);
        LimitToHealingFood(GuideElementId.Food, context, isOn);
    }

    private static void LimitToHealingFood(GuideElementId id, GuideContext context, bool isOn)
    {
        foreach (var kind in FoodManager_Legacy.Required.FoodTemplates)
        {
            // Food that does not heal is passed over both when adding and when removing, so what
            // was added is what is taken away.
            if (kind.health <= 0) { continue; }
            if (isOn) { System.AddStrId(kind.StrId, id, context); }
            else { System.RemoveStrId(kind.StrId, id, context); }
        }
    }

    private void PointAtFoodForPack()
    {
        var pack = NPCManager_Legacy.Required;
        // A pack without any health to have counts as full, which avoids the division by zero and
        // asks for no food. The potential health is used, not the current one: 50 of 200 gives 25.
        float health = pack.PlayerFlockMaxHealth > 0 ? pack.PlayerFlockPotentialHealth / pack.PlayerFlockMaxHealth * 100 : 100;
        // With a threshold of 30, a fall from 40 to 25 switches the pointers on and a rise from 25
        // to 35 switches them off; between crossings they stay as they are.
        if (HasCrossed(feedHealthThreshold, prevFlockHealthPerc, health))
        {
            PointAtHealingFood(GuideContext.Flock, health < feedHealthThreshold);
            Switch(GuideElementId.FeedFlock, health < feedHealthThreshold, GuideContext.Flock);
        }
        prevFlockHealthPerc = health;
    }

    private void UpdateMenuPointers()
    {
        // Skins that cost nothing do not count. After the first one with a price has been
        // acquired, the pointers to skins stay off.
        bool hasBought = Skins.Skins.Exists(static skin => skin is { price: > 0, IsAcquired: true });
        bool canBuy = !hasBought && Skins.Skins.Exists(static skin => SkinManager_Legacy.CanBuySkin(skin) && Skins.CanAffordSkin(skin));
        Point(GuideElementId.BuySkinFinger, !hasBought && Skins.IsBrowsingSkins && Skins.CanAffordSkin(Skins.BrowsedSkin.Skin));
        Switch(GuideElementId.SkinsButton, canBuy);
        // Points onward only from the default skin; whoever browses another one has found the
        // button.
        Switch(GuideElementId.NextSkinButton, canBuy && Skins.IsBrowsingSkins && Skins.BrowsedSkin.Skin == Skins.DefaultSkin);
        Switch(GuideElementId.MenuButton, canBuy && !wasMenuButtonPressed);
        Switch(GuideElementId.PlayButton, !wasPlayButtonPressed);
        Switch(GuideElementId.TalentsButton, !wasTalentsButtonPressed && HasTalentsOfAllQualities());
        // The level itself is not enough: with 25, the pointer begins at 26.
        Switch(GuideElementId.AchievementsButton, !wasAchievementsButtonPressed && PlayerLevel > achievementsGuideLevel);
    }

    private static bool HasTalentsOfAllQualities()
    {
        int qualities = 0;
        foreach (var talent in TalentManager_Legacy.Required.Talents)
        {
            // Each quality sets its own bit: 0, 1 and 2 give 1, 2 and 4, together 0b111, while 0
            // and 2 alone give 0b101. A quality with the value 3 would add 8, and the comparison
            // below would then fail.
            if (talent.IsAcquired) { qualities |= 1 << (int)talent.Quality; }
        }
        return qualities == 0b111;
    }

    /// <summary>A player who has looked at a hungry ally for a while gets a hint.</summary>
    private void WatchForCompanions()
    {
        // Once the hint has been shown or is waiting, there is nothing left to watch for.
        if (companionHint.Length == 0 || shownHints.Contains(companionHint) || scheduledHints.Contains(companionHint)) { return; }
        if (Player is not { } player || AllySpawner.Instance is not { } allies || CameraUtils.MainCamera is not { } camera) { return; }
        // If an ally of whatever kind has joined before, the player knows about companions and
        // needs no hint.
        foreach (int count in AllyManager.Required.allyIdToJoinCount.Values)
        {
            if (count > 0) { return; }
        }
        foreach (var squad in allies.HungryAllySquads)
        {
            // The first hungry squad whose first living member is within gift range is the one
            // watched; the others are not looked at. If none is near, the timer stands still.
            if (squad.AliveMembers is not [var ally, ..] || !(ally.Position - player.Transform.Position).IsShorter(AllyManager.Required.GiftRange)) { continue; }
            // Height is dropped, so looking up or down at the ally makes no difference.
            var (ahead, toAlly) = (camera.Transform.Forward with { Y = 0 }, (ally.Position - camera.Transform.Position) with { Y = 0 });
            // The dot product is both lengths times the cosine of the angle between them, so
            // comparing it with the lengths times cos 30, about 0.87, needs no division. At 20
            // degrees the cosine is 0.94 and the ally is watched, at 40 it is 0.77 and it is not.
            // An ally exactly at the camera's place gives 0 on both sides and counts as not
            // watched.
            bool isWatched = Vector3.Dot(ahead, toAlly) > MathF.Cos(watchAngle / Angles.ToDegrees) * ahead.Length() * toAlly.Length();
            watchCompanionTimer.Tick(isWatched ? Time.Delta : -Time.Delta);
            if (watchCompanionTimer.Expired) { scheduledHints.Enqueue(companionHint); }
            return;
        }
    }

    private void ShowHint(string name)
    {
        HintsWindow.Required.Open(name);
        // Remembered for the checks that keep the introduction, the companion hint and the first
        // victory from being told twice.
        shownHints.Add(name);
    }

    private void ShowVictoryTalent()
    {
        // The callers have made sure that there is a talent. The field is emptied before the
        // window opens, so that neither OnUpdate nor OnWindowOpened can show it again.
        var talent = victoryTalent!;
        victoryTalent = null;
        ChestWindow.Required.ShowVictoryTalent(talent);
    }

    private void Schedule(string hint)
    {
        // Drops empty names and hints already waiting. Whether one has been shown before is for
        // the caller to ask: OnBossEscaped does, OnBossDied does not.
        if (hint.Length > 0 && !scheduledHints.Contains(hint)) { scheduledHints.Enqueue(hint); }
    }

    private void OnWindowOpened(Window? previous)
    {
        needUpdateMenuPointers = true;
        if (Window.CurWindow is TalentsWindow) { wasTalentsButtonPressed = true; }
        // Shown at once and not queued, since the window that has just opened is the one it
        // belongs to.
        if (Window.CurWindow is GameWindow_Legacy && introductionHint.Length > 0 && !shownHints.Contains(introductionHint)) { ShowHint(introductionHint); }
        // Nobody fights on when the last one is dead.
        if (Window.CurWindow is GameWindow_Legacy && victoryTalent is not null && victoryTalent == TalentManager_Legacy.Required.EndGameTalent) { ShowVictoryTalent(); }
    }

    private void OnBossEscaped(object? sender, EventArgs args)
    {
        // Both BossInjured and BossEscaped lead here. The second of them changes nothing, as the
        // hint is then either waiting or already shown.
        if (!shownHints.Contains(bossFirstWinHint) && EnemyManager_Legacy.Required.curBossNumber == 1) { Schedule(bossFirstWinHint); }
    }

    private void OnBossDied(object? sender, EventArgs args)
    {
        Schedule(bossLastHint);
        // OnWindowOpened recognises this talent and shows it when the game window opens, without
        // waiting for IsPlaying as OnUpdate does.
        victoryTalent = TalentManager_Legacy.Required.EndGameTalent;
    }

    private void OnVictoryTalentAcquired(Talent_Legacy talent) => victoryTalent = talent;

    private void OnBossPhaseChanged(object? sender, EventArgs args)
    {
        bool isAvailable = EnemySpawner_Legacy.Required.CurBossPhase == EnemySpawner_Legacy.BossPhase.Available;
        // Without a boss there is no name to point by, so the pointers are left as they are.
        if (EnemyManager_Legacy.Required.RankToSchemes[EnemyRank.Boss] is not { Count: > 0 } bosses) { return; }
        string boss = bosses.First().archetypeId;
        // The boss is marked in the world and on the map alike, and its name is added and removed
        // together with the pointer.
        foreach (var id in (ReadOnlySpan<GuideElementId>)[GuideElementId.Enemy, GuideElementId.EnemyOnMap])
        {
            Switch(id, isAvailable);
            if (isAvailable) { System.AddStrId(boss, id, GuideContext.Player); }
            else { System.RemoveStrId(boss, id, GuideContext.Player); }
        }
    }

    private void OnChildDemandChanged(object? sender, EventArgs args)
    {
        if (!guideChildDemandAlways || !IsGuiding) { return; }
        // Without a growing child the demand is null, which is not the name of an item and ends
        // below with the pointers cleared.
        string? demand = FamilyManager_Legacy.Required.GrowingChild?.CurDemand;
        // The text is parsed only when it has changed, because this handler also runs whenever the
        // nearest item does.
        if (demand != shownDemand.Demand) { isThingDemanded = Enum.TryParse(demand, out demandedThing); }
        // isThingDemanded is asked first, since after a failed parse demandedThing holds a default
        // value that could match a real item.
        bool isNear = isThingDemanded && Player is { ItemFinder.NearestItemId: var nearest } && nearest == demandedThing;
        // Other things come and go before the player all the time.
        if (shownDemand == (demand, isNear)) { return; }
        shownDemand = (demand, isNear);
        // The old demand's pointers and names go before new ones are set, or the child would seem
        // to want both.
        System.RemoveId(GuideElementId.AllMask, GuideContext.Child);
        System.RemoveAllStrIds(GuideContext.Child);
        if (string.IsNullOrEmpty(demand)) { return; }
        // Digging is asked for by a word of its own, neither item nor enemy, so the heap is
        // pointed at without a name.
        if (demand == FamilyMemberDemandsController.DigDemandId)
        {
            Switch(GuideElementId.Heap, isOn: true, GuideContext.Child);
            Switch(GuideElementId.Dig, isOn: true, GuideContext.Quest);
            return;
        }
        // A demand that is not an item is taken as the name of an enemy, and the same text then
        // narrows the pointer to it.
        var wanted = isThingDemanded ? GuideElementId.Food : GuideElementId.Enemy;
        System.AddStrId(demand, wanted, GuideContext.Child);
        Switch(wanted, isOn: true, GuideContext.Child);
        if (isNear) { Switch(GuideElementId.FeedChild, isOn: true, GuideContext.Child); }
    }

    /// <summary>
    /// The window may also open without the player's doing; the flag then keeps the value it had.
    /// </summary>
    private void OnOpenedForSpell(object? sender, EffectWindow.OpenedArgs args) => wasSpellEffectWindowOpenedByPlayer |= args.wasOpenedByPlayer;

    private void OnOpenedForCompanion(object? sender, EffectWindow.OpenedArgs args) => wasCompanionEffectWindowOpenedByPlayer |= args.wasOpenedByPlayer;

    private void OnCheeredUp(object? sender, EventArgs args) => cheerUpWasPressed = true;

    private void OnStartGamePressed() => wasPlayButtonPressed = true;

    /// <summary>
    /// Going to the menu counts as learnt only if the button was being pointed at in that moment.
    /// </summary>
    private void OnMainMenuPressed() => wasMenuButtonPressed |= IsGuiding && (System.ActiveMask & GuideElementId.MenuButton) != 0;

    private void OnAchievementsButtonPressed(object? sender, EventArgs args) => wasAchievementsButtonPressed = true;

    /// <summary>
    /// The three overloads do the same; they differ in their argument types because the events they
    /// are subscribed to do.
    /// </summary>
    private void OnMenuMatterChanged(object? sender, EventArgs args) => needUpdateMenuPointers = true;

    private void OnMenuMatterChanged(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args) => needUpdateMenuPointers = true;

    private void OnMenuMatterChanged(object? sender, ResourceManager_Legacy.ResourceSpentEventArgs args) => needUpdateMenuPointers = true;
}
