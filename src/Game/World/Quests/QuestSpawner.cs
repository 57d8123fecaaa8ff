using System.Linq;

/// <summary>
/// Gives the player one quest after another. A completed one is shown for a while, then comes a pause, for which a fight
/// leaves no time.
/// </summary>
public class QuestSpawner : Singleton<QuestSpawner>
{
    /// <summary>How many of the latest quests the player remembers.</summary>
    private const int memory = 12;

    private readonly List<QuestCategory> tempCategories = [];
    private readonly Queue<Quest> latest = new();

    /// <summary>So many of them are not given again at the moment.</summary>
    private int remembered;

    private readonly Timer firstQuestDelayTimer = new();
    private readonly Timer showQuestCompleteTimer = new();
    private readonly Timer pauseBetweenQuestsTimer = new();
    private PlayerCombatModel playerCombatModel = null!;
    private QuestCategory? lastCategory;

    /// <summary>Of the last quest.</summary>
    private Type? lastKind;

    public static event EventHandler? FirstSpawnCompleted;

    public static event EventHandler? SkipTimerStarted;

    public static event EventHandler? SkipTimerExpired;

    public static event EventHandler? CompletedQuestInfoShowed;

    public Quest? ActiveQuest { get; private set; }

    public bool HasActiveQuest => ActiveQuest.Exists() && ActiveQuest.IsInProgress;

    public bool IsShowingCompletedQuestInfo => !HasActiveQuest && !showQuestCompleteTimer.Expired;

    /// <summary>Until it has run out the player is not offered to skip a quest.</summary>
    public Timer SkipQuestTimer { get; } = new(1, Timer.StartState.Full);

    /// <summary>Which quests have had their turn.</summary>
    public Dictionary<Quest, bool> QuestToUseState { get; } = [];

    public bool IsInitialized { get; private set; }

    /// <summary>The first quest has been looked for.</summary>
    public bool InitialSpawnCompleted { get; private set; }

    public virtual bool IsPlayerInCombat => playerCombatModel.IsInCombat;

    private static QuestManager Manager => QuestManager.Required;

    private static bool CanResumeQuest => Manager.NameToQuest.TryGetValue(Manager.runningQuest.name, out var quest) && quest.CanResume(Manager.runningQuest.subject);

    private static Dictionary<QuestCategory, int> CategoryToUseCount => Manager.categoryToUseCount;

    public void Construct(PlayerCombatModel playerCombatModel) => this.playerCombatModel = playerCombatModel;

    /// <summary>The first quest comes a while after this.</summary>
    public void Initialize()
    {
        QuestToUseState.Clear();
        foreach (var quest in Manager.Quests)
        {
            QuestToUseState[quest] = false;
        }
        foreach (var category in Manager.Categories)
        {
            category.Initialize();
        }
        firstQuestDelayTimer.Restart(Manager.FirstQuestDelay);
        Input.skipQuestPressedEvent += OnSkipQuestPressed;
        IsInitialized = true;
    }

    /// <summary>Cancels the active quest, whether or not the player would be offered to.</summary>
    public void SkipQuest(bool restartSkipTimer)
    {
        if (!ActiveQuest.Exists()) { return; }
        RestartPause();
        if (restartSkipTimer)
        {
            SkipQuestTimer.Restart(Manager.SkipQuestCooldown);
            SkipTimerStarted?.Invoke(this, EventArgs.Empty);
        }
        ActiveQuest.CancelQuest();
        ActiveQuest = null;
    }

    /// <summary>Chooses a quest if none is running.</summary>
    public void StartNewQuest()
    {
        using var chance = Dice.Of(this);
        if (HasActiveQuest) { return; }
        if (SelectQuest() is { } quest) { Start(quest); }
        else { RestartPause(); }
    }

    /// <summary>Starts this one if it can be started, whatever is running.</summary>
    public void StartNewQuest(Quest quest)
    {
        if (quest.CanBeStarted) { Start(quest); }
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy()
    {
        Input.skipQuestPressedEvent -= OnSkipQuestPressed;
        Quest.Completed -= OnCompleteQuest;
        Quest.Skipped -= OnSkipQuest;
    }

    protected override void OnUpdate()
    {
        if (!IsInitialized) { return; }
        float deltaTime = Time.Delta;
        if (!InitialSpawnCompleted)
        {
            firstQuestDelayTimer.Tick(deltaTime);
            // Nobody waits for what it was doing already.
            if (!firstQuestDelayTimer.Expired && (HasActiveQuest || !CanResumeQuest)) { return; }
            InitializeSpawn();
        }
        UpdateSkipTimer(deltaTime);
        if (!ActiveQuest.Exists())
        {
            ShowCompletedQuest(deltaTime);
            WaitForNextQuest(deltaTime);
        }
        if (Manager.PauseTimerFightReset && IsPlayerInCombat) { RestartPause(); }
    }

    private void InitializeSpawn()
    {
        Quest.Completed += OnCompleteQuest;
        Quest.Skipped += OnSkipQuest;
        ResumeQuest();
        StartNewQuest();
        InitialSpawnCompleted = true;
        FirstSpawnCompleted?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>Nobody gathers eight coins of nine for nothing because of going to bed.</summary>
    private void ResumeQuest()
    {
        var (name, subject, target, progress) = Manager.runningQuest;
        if (!Manager.NameToQuest.TryGetValue(name, out var quest)) { return; }
        ActiveQuest = quest;
        if (!quest.ResumeQuest(subject, target, progress)) { ActiveQuest = null; }
        else if (quest.Category is { } category)
        {
            Remember(quest, category);
            // Where turns are saved, this one is among them.
            CategoryToUseCount[category] = Math.Max(CategoryToUseCount[category], 1);
        }
    }

    private void UpdateSkipTimer(float deltaTime)
    {
        if (SkipQuestTimer.Expired) { return; }
        SkipQuestTimer.Tick(deltaTime);
        if (SkipQuestTimer.Expired) { SkipTimerExpired?.Invoke(this, EventArgs.Empty); }
    }

    private void ShowCompletedQuest(float deltaTime)
    {
        if (showQuestCompleteTimer.Expired) { return; }
        showQuestCompleteTimer.Tick(deltaTime);
        if (showQuestCompleteTimer.Expired) { EndShowingCompletedQuest(); }
    }

    private void WaitForNextQuest(float deltaTime)
    {
        if (IsPlayerInCombat || !showQuestCompleteTimer.Expired) { return; }
        pauseBetweenQuestsTimer.Tick(deltaTime);
        if (pauseBetweenQuestsTimer.Expired) { StartNewQuest(); }
    }

    private void EndShowingCompletedQuest()
    {
        RestartPause();
        CompletedQuestInfoShowed?.Invoke(this, EventArgs.Empty);
    }

    private void RestartPause() => pauseBetweenQuestsTimer.Restart(Manager.PauseBetweenQuests);

    private void Start(Quest quest)
    {
        ActiveQuest = quest;
        quest.StartQuest();
        if (!quest.IsInProgress) { ActiveQuest = null; }
    }

    /// <summary>
    /// The categories have their turns by weight. When all have had them, or those that are left have no quest to give, all
    /// begin anew, and the one that was last has to wait as long as another can give a quest. They begin anew as well if only
    /// that brings a quest that is none of the latest, or at least of another kind.
    /// </summary>
    private Quest? SelectQuest()
    {
        // Where there is little to do, what was done longest ago comes again.
        for (remembered = memory; remembered > 1; remembered /= 2)
        {
            if ((Draw(IsFresh) ?? Draw(IsFresh, except: lastCategory, anew: true)) is { } quest) { return quest; }
        }
        return Draw(IsOfOtherKind) ?? Draw(IsOfOtherKind, except: lastCategory, anew: true)
            ?? Draw() ?? Draw(except: lastCategory, anew: true) ?? Draw(anew: true);
    }

    private bool IsOfOtherKind(Quest quest) => quest.Kind != lastKind;

    private bool IsFresh(Quest quest) => IsOfOtherKind(quest) && !latest.TakeLast(remembered).Contains(quest) && quest.IsNews;

    private Quest? Draw(Func<Quest, bool>? suits = null, QuestCategory? except = null, bool anew = false)
    {
        tempCategories.Clear();
        foreach (var category in Manager.Categories)
        {
            if (category != except && (anew ? 0 : CategoryToUseCount[category]) < category.MaxCountToBlock) { tempCategories.Add(category); }
        }
        while (tempCategories.Count > 0)
        {
            var category = tempCategories.Random(static category => category.Priority)!;
            tempCategories.Remove(category);
            if (category.SelectQuest(suits) is not { } quest) { continue; }
            if (anew) { ResetCategories(); }
            Remember(quest, category);
            CategoryToUseCount[category]++;
            return quest;
        }
        return null;
    }

    private void Remember(Quest quest, QuestCategory category)
    {
        category.MarkUsed(quest);
        (lastCategory, lastKind) = (category, quest.Kind);
        latest.Enqueue(quest);
        if (latest.Count > memory) { latest.Dequeue(); }
    }

    private static void ResetCategories()
    {
        foreach (var category in Manager.Categories)
        {
            CategoryToUseCount[category] = 0;
        }
    }

    private void OnCompleteQuest(Quest quest)
    {
        if (quest != ActiveQuest) { Log.Error($"{quest} was completed without having been given."); }
        ActiveQuest = null;
        showQuestCompleteTimer.Restart(Manager.ShowQuestCompleteTime);
        if (showQuestCompleteTimer.Expired) { EndShowingCompletedQuest(); }
    }

    private void OnSkipQuest(Quest quest)
    {
        if (quest != ActiveQuest) { Log.Error("Попытка пропустить квест, который даже не запущен"); }
        ActiveQuest = null;
    }

    private void OnSkipQuestPressed() => SkipQuest(restartSkipTimer: true);
}
