/// <summary>
/// Decides what the guide points at, as far as both generations need the same: at the stick until the player has moved a
/// little, at the world until it has looked around, at a new quest. Nothing is pointed at for long.
/// </summary>
public abstract class GuideManagerBase<T> : ManagerSingleton<T> where T : GuideManagerBase<T>
{
    /// <summary>Minutes for which a finger is shown in one run.</summary>
    public float tutorialSessionLimit = 4;

    /// <summary>Minutes for which a finger is shown in all runs.</summary>
    public float tutorialGlobalLimit = 30;

    /// <summary>Seconds after which somebody has noticed a finger, and is not shown it again in later runs. Without it one is.</summary>
    public float? fingerNoticeTime;

    /// <summary>Percent.</summary>
    public float eatHealthThreshold = 40;

    /// <summary>Who has opened the quests so often in one run knows where they are.</summary>
    public int questPanelOpenMaxCountInSession = 2;

    /// <summary>After following it so often, over all runs, the player no longer gets the finger that points at the quests.</summary>
    public int questPanelOpenWithFingerMaxCount = 7;

    /// <summary>A stick that is pushed less does not count.</summary>
    public float joystickInputForGuide = 0.5f;

    /// <summary>After so many seconds of moving in one run the player knows how.</summary>
    public float sessionJoystickTime = 10;

    /// <summary>After so many seconds of looking around in one run the player knows how.</summary>
    public float sessionTouchTime = 7;

    /// <summary>In so many runs the player learns to look around.</summary>
    public int touchGuideMaxCount = 5;

    /// <summary>Seconds without trouble after which the player has time for other things.</summary>
    public float playerFreeDefaultTime = 7;

    /// <summary>Seconds of moving that release the first quest.</summary>
    public float movementTime = 40;

    [Save] public int questPanelOpenWithFingerCurCount;
    [Save] public int touchGuideCurCount;

    /// <summary>Seconds for which each was pointed at, over all runs.</summary>
    [Save] public Dictionary<GuideElementId, float> idToGlobalActiveTime = [];

    [Save] public bool questBlockByMoveRemoved;
    [Save] public float questBlockByMoveCurTime;
    [Save] public HashSet<string> shownHints = [];

    private static readonly GuideContext[] allContexts = Enum.GetValues<GuideContext>();

    private readonly Dictionary<GuideElementId, float> idToSessionActiveTime = [];

    /// <summary>What they mean was understood in earlier runs.</summary>
    private GuideElementId knownFingers;

    private int questPanelOpenCountInSession;
    private float curJoystickTime;
    private float curTouchTime;

    /// <summary>Unknown until play begins: the saved game is read after managers are made.</summary>
    private float prevPlayerHealthPerc = float.NaN;

    protected static GuideSystem System => GuideSystem.Required;

    protected static bool IsQuestPanelClosed => QuestPanel.Instance is not { } panel || panel.FoldingPanel.CurState == FoldingPanel.State.Closed;

    /// <summary>There is one guide in each game, though both generations' managers are there.</summary>
    protected abstract bool IsGuiding { get; }

    protected abstract int PlayerLevel { get; }

    protected abstract float PlayerHealthPerc { get; }

    private static bool IsPlayerMoving => Input.MoveInputSource != Vector2.Zero;

    private static bool HasActiveQuest => QuestSpawner.Instance is { HasActiveQuest: true };

    protected override void OnManagerInitialize()
    {
        Quest.Started += OnQuestStarted;
        Quest.Skipped += OnQuestEnded;
        Quest.Completed += OnQuestEnded;
        SaveManager.LoadEnded += OnLoadEnded;
        if (QuestPanel.IsSingletonInitialized) { OnQuestPanelInitialized(this, EventArgs.Empty); }
        else { QuestPanel.Initialized += OnQuestPanelInitialized; }
    }

    protected override void OnManagerDestroy()
    {
        Quest.Started -= OnQuestStarted;
        Quest.Skipped -= OnQuestEnded;
        Quest.Completed -= OnQuestEnded;
        SaveManager.LoadEnded -= OnLoadEnded;
        QuestPanel.Initialized -= OnQuestPanelInitialized;
        if (QuestPanel.IsSingletonInitialized) { QuestPanel.Instance?.FoldingPanel.CurStateChanged -= OnQuestPanelStateChanged; }
    }

    /// <summary>To be called in every frame of play.</summary>
    protected void UpdatePointers()
    {
        if (!IsGuiding) { return; }
        CountPractice(Time.Delta);
        Point(GuideElementId.JoystickFinger, curJoystickTime < sessionJoystickTime && !Input.isJoystickActive && !IsPlayerMoving);
        float health = PlayerHealthPerc;
        // Whoever begins a run wounded knows what to do.
        if (HasCrossed(eatHealthThreshold, prevPlayerHealthPerc, health)) { PointAtFood(health < eatHealthThreshold); }
        prevPlayerHealthPerc = health;
        UpdateMorePointers();
        Point(GuideElementId.SwipeFinger, NeedsSwipeFinger());
        CountShownTime(Time.Delta);
    }

    protected virtual void UpdateMorePointers() { }

    /// <param name="isOn">The player's health is low.</param>
    protected virtual void PointAtFood(bool isOn) => Switch(GuideElementId.Eat, isOn);

    protected virtual void OnQuestStarted(Quest quest)
    {
        if (IsGuiding) { UpdateQuestFinger(); }
    }

    protected static bool HasCrossed(float threshold, float before, float now) =>
        (now < threshold && before > threshold) || (now > threshold && before < threshold);

    /// <summary>Points at something until it has been pointed at for too long.</summary>
    protected void Point(GuideElementId finger, bool isWanted) => Switch(finger, isWanted && !IsExpired(finger));

    /// <returns>Whether that is new.</returns>
    protected static bool Switch(GuideElementId id, bool isOn, GuideContext context = GuideContext.Player) =>
        isOn ? System.AddId(id, context) : System.RemoveId(id, context);

    /// <summary>One finger at a time is enough.</summary>
    protected static bool IsOtherFingerShown(GuideElementId finger) => (System.ActiveMask & GuideElementId.FingerMask & ~finger) != 0;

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
        (knownFingers & id) != 0 || idToSessionActiveTime.GetValueOrDefault(id) >= tutorialSessionLimit * 60 || idToGlobalActiveTime.GetValueOrDefault(id) >= tutorialGlobalLimit * 60;

    private bool NeedsSwipeFinger() =>
        IsPlayerMoving && !Input.isTouchActive && IsQuestPanelClosed && !IsOtherFingerShown(GuideElementId.SwipeFinger)
            && curTouchTime < sessionTouchTime && touchGuideCurCount < touchGuideMaxCount;

    /// <summary>Asked at a new quest and when the panel opens: the finger stays as it is in between.</summary>
    private void UpdateQuestFinger() => Point(
        GuideElementId.QuestFinger,
        HasActiveQuest && IsQuestPanelClosed && questPanelOpenCountInSession < questPanelOpenMaxCountInSession
            && questPanelOpenWithFingerCurCount < questPanelOpenWithFingerMaxCount);

    private void RecallFingers()
    {
        if (fingerNoticeTime is not { } noticeTime) { return; }
        foreach (var (id, time) in idToGlobalActiveTime)
        {
            if (time > noticeTime) { knownFingers |= id & GuideElementId.FingerMask; }
        }
        // Whoever ran at once has hardly seen it.
        if (questBlockByMoveCurTime > sessionJoystickTime) { knownFingers |= GuideElementId.JoystickFinger; }
    }

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args)
    {
        RecallFingers();
        if (IsGuiding) { UpdateQuestFinger(); }
    }

    private void OnQuestEnded(Quest quest)
    {
        if (!IsGuiding) { return; }
        System.RemoveId(GuideElementId.AllMask, GuideContext.Quest);
        System.RemoveAllStrIds(GuideContext.Quest);
    }

    private void OnQuestPanelInitialized(object? sender, EventArgs args) =>
        QuestPanel.Required.FoldingPanel.CurStateChanged += OnQuestPanelStateChanged;

    private void OnQuestPanelStateChanged(object? sender, EventArgs args)
    {
        if (!IsGuiding || IsQuestPanelClosed || !HasActiveQuest) { return; }
        questPanelOpenCountInSession++;
        if ((System.ActiveMask & GuideElementId.QuestFinger) != 0) { questPanelOpenWithFingerCurCount++; }
        UpdateQuestFinger();
    }
}
