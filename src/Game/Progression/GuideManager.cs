using Tovik;

/// <summary>
/// Decides what the guide points at: at the stick until the player has swum a little, at the sea until it has looked
/// around, at a new quest, at the prey of a hunt, at the button to eat with when health is low. Nothing is pointed at for long.
/// </summary>
public sealed class GuideManager : ManagerSingleton<GuideManager>
{
    /// <summary>Minutes for which a finger is shown in one run.</summary>
    public float tutorialSessionLimit = 4;

    /// <summary>Minutes for which a finger is shown in all runs.</summary>
    public float tutorialGlobalLimit = 30;

    /// <summary>Percent.</summary>
    public float eatHealthThreshold = 40;

    /// <summary>Who has opened the quests so often in one run knows where they are.</summary>
    public int questPanelOpenMaxCountInSession = 2;

    /// <summary>Who has followed the finger to the quests so often, over all runs, needs it no more.</summary>
    public int questPanelOpenWithFingerMaxCount = 7;

    /// <summary>A stick that is pushed less does not count.</summary>
    public float joystickInputForGuide = 0.5f;

    /// <summary>After so many seconds of swimming in one run the player knows how.</summary>
    public float sessionJoystickTime = 10;

    /// <summary>After so many seconds of looking around in one run the player knows how.</summary>
    public float sessionTouchTime = 7;

    /// <summary>In so many runs the player learns to look around.</summary>
    public int touchGuideMaxCount = 5;

    /// <summary>Seconds without trouble after which the player has time for other things.</summary>
    public float playerFreeDefaultTime = 7;

    public bool blockQuestBeforeMovementTutorial = true;

    /// <summary>Seconds of swimming that release the first quest.</summary>
    public float movementTime = 40;

    [Save] public int questPanelOpenWithFingerCurCount;
    [Save] public int touchGuideCurCount;

    /// <summary>Seconds for which each was pointed at, over all runs.</summary>
    [Save] public Dictionary<GuideElementId, float> idToGlobalActiveTime = [];

    [Save] public bool questBlockByMoveRemoved;
    [Save] public float questBlockByMoveCurTime;
    [Save] public HashSet<string> shownHints = [];

    private static readonly GuideContext[] allContexts = Enum.GetValues<GuideContext>();
    private static readonly Situation[] allSituations = [Situation.Eating, Situation.Fighting, Situation.ReceivingQuestReward, Situation.XpGained];

    private readonly Dictionary<GuideElementId, float> idToSessionActiveTime = [];

    /// <summary>Seconds of the game's clock.</summary>
    private readonly Dictionary<Situation, float> situationToLastOccurrenceTime = [];

    private PlayerModel playerModel = null!;
    private int questPanelOpenCountInSession;
    private float curJoystickTime;
    private float curTouchTime;
    private float prevPlayerHealthPerc;

    /// <summary>What keeps the player busy.</summary>
    [Flags]
    public enum Situation
    {
        Eating = 1,
        Fighting = 2,
        ReceivingQuestReward = 4,
        XpGained = 8,
        LongTermMask = Eating | Fighting | ReceivingQuestReward,
        AllMask = int.MaxValue,
    }

    /// <summary>The first quest waits until the player has learned to swim.</summary>
    public bool IsFirstQuestBlockedByGuide => blockQuestBeforeMovementTutorial && !questBlockByMoveRemoved && playerModel.progress.level == 1;

    private static GuideSystem System => GuideSystem.Instance;

    private static bool IsPlayerMoving => Input.MoveInputSource != Vector2.Zero;

    private static bool IsJoystickActive => Input.isJoystickActive || IsPlayerMoving;

    private static bool HasActiveQuest => QuestSpawner.IsSingletonInitialized && QuestSpawner.Instance.HasActiveQuest;

    private static bool IsQuestPanelClosed => !QuestPanel.IsSingletonInitialized || QuestPanel.Instance.FoldingPanel.CurState == FoldingPanel.State.Closed;

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    /// <summary>Whether the player has time for something else, such as a window that opens by itself.</summary>
    /// <param name="situationMask">What would be disturbed.</param>
    /// <param name="freeTime">Seconds since the last of it; <see cref="playerFreeDefaultTime"/> is usual.</param>
    public bool PlayerIsFree(Situation situationMask, float freeTime)
    {
        foreach (var situation in allSituations)
        {
            if ((situation & situationMask) == 0) { continue; }
            if (IsOccurring(situation)) { return false; }
            if (situationToLastOccurrenceTime.TryGetValue(situation, out float time) && Time.Now - time < freeTime) { return false; }
        }
        return true;
    }

    protected override void OnManagerInitialize()
    {
        prevPlayerHealthPerc = playerModel.combat.damageTaker.CurHealthPerc;
        playerModel.progress.XpGained += OnXpGained;
        Quest.Started += OnQuestStarted;
        Quest.Skipped += OnQuestEnded;
        Quest.Completed += OnQuestEnded;
        SaveManager.LoadEnded += OnLoadEnded;
        if (QuestPanel.IsSingletonInitialized) { OnQuestPanelInitialized(this, EventArgs.Empty); }
        else { QuestPanel.Initialized += OnQuestPanelInitialized; }
    }

    protected override void OnManagerDestroy()
    {
        playerModel?.progress.XpGained -= OnXpGained;
        Quest.Started -= OnQuestStarted;
        Quest.Skipped -= OnQuestEnded;
        Quest.Completed -= OnQuestEnded;
        SaveManager.LoadEnded -= OnLoadEnded;
        QuestPanel.Initialized -= OnQuestPanelInitialized;
        if (QuestPanel.IsSingletonInitialized) { QuestPanel.Instance?.FoldingPanel.CurStateChanged -= OnQuestPanelStateChanged; }
    }

    protected override void OnUpdate()
    {
        RecordSituations();
        CountPractice(Time.Delta);
        Point(GuideElementId.JoystickFinger, curJoystickTime < sessionJoystickTime && !IsJoystickActive);
        Point(GuideElementId.SwipeFinger, NeedsSwipeFinger());
        UpdateEatGuide();
        CountShownTime(Time.Delta);
    }

    private bool IsOccurring(Situation situation) => situation switch
    {
        Situation.Eating => playerModel.satiety.isEating,
        Situation.Fighting => playerModel.combat.IsInCombat,
        Situation.ReceivingQuestReward => QuestSpawner.IsSingletonInitialized && QuestSpawner.Instance.IsShowingCompletedQuestInfo,
        _ => false,
    };

    private void RecordSituations()
    {
        foreach (var situation in allSituations)
        {
            if (IsOccurring(situation)) { situationToLastOccurrenceTime[situation] = Time.Now; }
        }
    }

    private void CountPractice(float deltaTime)
    {
        if (Input.MoveInputSource.Length() > joystickInputForGuide) { curJoystickTime += deltaTime; }
        if (Input.isTouchActive && curTouchTime < sessionTouchTime)
        {
            curTouchTime += deltaTime;
            if (curTouchTime >= sessionTouchTime) { touchGuideCurCount++; }
        }
        if (questBlockByMoveRemoved || !IsPlayerMoving) { return; }
        questBlockByMoveCurTime += deltaTime;
        questBlockByMoveRemoved = questBlockByMoveCurTime >= movementTime;
    }

    /// <summary>Several marks of one kind count once.</summary>
    private void CountShownTime(float deltaTime)
    {
        var (counted, expired) = (GuideElementId.None, GuideElementId.None);
        foreach (var element in GuideElement.Instances)
        {
            bool isLimited = (element.Id & (GuideElementId.FingerMask | GuideElementId.NonGameButtonMask)) != 0;
            if (!isLimited || !element.IsActive || !element.SceneObject.IsActive || (counted & element.Id) != 0) { continue; }
            counted |= element.Id;
            bool wasExpired = IsExpired(element.Id);
            idToSessionActiveTime[element.Id] = idToSessionActiveTime.GetValueOrDefault(element.Id) + deltaTime;
            idToGlobalActiveTime[element.Id] = idToGlobalActiveTime.GetValueOrDefault(element.Id) + deltaTime;
            if (!wasExpired && IsExpired(element.Id)) { expired |= element.Id; }
        }
        if (expired == GuideElementId.None) { return; }
        foreach (var context in allContexts) { System.RemoveId(expired, context); }
    }

    private bool IsExpired(GuideElementId id) =>
        idToSessionActiveTime.GetValueOrDefault(id) >= tutorialSessionLimit * 60 || idToGlobalActiveTime.GetValueOrDefault(id) >= tutorialGlobalLimit * 60;

    private bool NeedsSwipeFinger()
    {
        bool isOtherFingerShown = (System.ActiveMask & GuideElementId.FingerMask & ~GuideElementId.SwipeFinger) != 0;
        return IsPlayerMoving && !Input.isTouchActive && IsQuestPanelClosed && !isOtherFingerShown
            && curTouchTime < sessionTouchTime && touchGuideCurCount < touchGuideMaxCount;
    }

    private void Point(GuideElementId finger, bool isWanted) => Switch(finger, isWanted && !IsExpired(finger));

    private static void Switch(GuideElementId id, bool isOn)
    {
        if (isOn) { System.AddId(id, GuideContext.Player); }
        else { System.RemoveId(id, GuideContext.Player); }
    }

    /// <summary>Asked at a new quest and when the panel opens: the finger stays as it is in between.</summary>
    private void UpdateQuestFinger() => Switch(
        GuideElementId.QuestFinger,
        HasActiveQuest && IsQuestPanelClosed && questPanelOpenCountInSession < questPanelOpenMaxCountInSession
            && questPanelOpenWithFingerCurCount < questPanelOpenWithFingerMaxCount);

    /// <summary>Only when the health crosses the threshold: whoever begins a run wounded knows what to do.</summary>
    private void UpdateEatGuide()
    {
        float health = playerModel.combat.damageTaker.CurHealthPerc;
        if (health < eatHealthThreshold && prevPlayerHealthPerc > eatHealthThreshold) { Switch(GuideElementId.Eat, isOn: true); }
        if (health > eatHealthThreshold && prevPlayerHealthPerc < eatHealthThreshold) { Switch(GuideElementId.Eat, isOn: false); }
        prevPlayerHealthPerc = health;
    }

    private void OnXpGained(object? sender, PlayerProgressModel.GotExperienceArgs args) => situationToLastOccurrenceTime[Situation.XpGained] = Time.Now;

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => UpdateQuestFinger();

    private void OnQuestStarted(Quest quest)
    {
        UpdateQuestFinger();
        if (quest is not HuntArchetypeQuest hunt) { return; }
        if (hunt.ArchetypeId.Length > 0) { System.AddStrId(hunt.ArchetypeId, GuideElementId.Enemy, GuideContext.Quest); }
        System.AddId(GuideElementId.Enemy, GuideContext.Quest);
    }

    private void OnQuestEnded(Quest quest)
    {
        System.RemoveId(GuideElementId.AllMask, GuideContext.Quest);
        System.RemoveAllStrIds(GuideContext.Quest);
    }

    private void OnQuestPanelInitialized(object? sender, EventArgs args) =>
        QuestPanel.Instance.FoldingPanel.CurStateChanged += OnQuestPanelStateChanged;

    private void OnQuestPanelStateChanged(object? sender, EventArgs args)
    {
        if (IsQuestPanelClosed || !HasActiveQuest) { return; }
        questPanelOpenCountInSession++;
        if ((System.ActiveMask & GuideElementId.QuestFinger) != 0) { questPanelOpenWithFingerCurCount++; }
        UpdateQuestFinger();
    }
}
