/// <summary>
/// Remembers from one run of the game to the next how far the older generation's quests have come. What is saved goes by
/// their names, since quests come and go.
/// </summary>
public sealed class QuestManager_Legacy : ManagerSingleton<QuestManager_Legacy>
{
    /// <summary>Otherwise every quest can be chosen again after a restart.</summary>
    public bool saveQuestTimers = true;

    /// <summary>
    /// The saved fields are copies under names. They are rewritten when a save starts and read in
    /// TakeSavedState; in between, the collections keyed by quest hold the truth.
    /// </summary>
    [Save] public List<string> attemptedStartQuestNames = [];
    [Save] public Dictionary<string, (float timeLeft, float interval)> questNameToExtraTimer = [];
    [Save] public Dictionary<string, (float timeLeft, float interval)> questNameToExcludeTimer = [];
    [Save] public Dictionary<string, int> categoryNameToUseCount = [];
    [Save] public Dictionary<string, (float timeLeft, float interval)> questNameToTimeoutResetTimer = [];

    /// <summary>Those of the first quests that have been given.</summary>
    public readonly List<Quest> attemptedStartQuests = [];

    /// <summary>
    /// Live timers, keyed by the quest itself. Write and Read carry them to and from the saved
    /// fields.
    /// </summary>
    public readonly Dictionary<Quest, Timer> questToExtraTimer = [];
    public readonly Dictionary<Quest, Timer> questToExcludeTimer = [];
    public readonly Dictionary<Quest, Timer> questToTimeoutResetTimer = [];

    /// <summary>Those that stand below this manager.</summary>
    public List<Quest> Quests { get; } = [];

    /// <summary>
    /// Names must be unique: of two quests with the same name only the later is found here, and
    /// both would be saved under one key.
    /// </summary>
    public Dictionary<string, Quest> NameToQuest { get; } = [];

    public List<QuestCategory> Categories { get; } = [];

    /// <summary>
    /// The counts live in QuestManager. This class only saves them and puts them back, so
    /// QuestManager must exist by then.
    /// </summary>
    private static Dictionary<QuestCategory, int> CategoryToUseCount => QuestManager.Required.categoryToUseCount;

    protected override void OnManagerInitialize()
    {
        SceneObject.FindAllInChildren(Quests);
        foreach (var quest in Quests)
        {
            NameToQuest[quest.Name] = quest;
        }
        SceneObject.FindAllInChildren(Categories);
        SaveManager_Legacy.SaveStarted += OnSaveStarted;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        // If the data was loaded before this manager came up, LoadEnded has already passed, so the
        // state is taken now. Quests and categories must be collected first, as names are looked
        // up among them.
        if (SaveManager_Legacy.Instance is { IsDataLoaded: true }) { TakeSavedState(); }
    }

    protected override void OnManagerDestroy()
    {
        SaveManager_Legacy.SaveStarted -= OnSaveStarted;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    private void OnSaveStarted(object? sender, SaveManager_Legacy.SaveStartedArgs args)
    {
        // Where there are none of these quests, what was saved waits for the forest.
        if (Quests.Count == 0) { return; }
        attemptedStartQuestNames = attemptedStartQuests.ConvertAll(static quest => quest.Name);
        Write(questToExtraTimer, questNameToExtraTimer);
        Write(questToExcludeTimer, questNameToExcludeTimer);
        Write(questToTimeoutResetTimer, questNameToTimeoutResetTimer);
        categoryNameToUseCount.Clear();
        foreach (var category in Categories)
        {
            // A category that was never used is saved as 0.
            categoryNameToUseCount[category.Name] = CategoryToUseCount.GetValueOrDefault(category);
        }
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => TakeSavedState();

    /// <summary>
    /// Replaces the live state, so a second load does not double the list. A saved name without a
    /// quest here is passed over, and the next save that writes drops it.
    /// </summary>
    private void TakeSavedState()
    {
        attemptedStartQuests.Clear();
        foreach (string name in attemptedStartQuestNames)
        {
            if (NameToQuest.TryGetValue(name, out var quest)) { attemptedStartQuests.Add(quest); }
        }
        // When this is off, both kinds of timer are left as they are, neither read nor cleared.
        if (saveQuestTimers)
        {
            Read(questNameToExtraTimer, questToExtraTimer);
            Read(questNameToExcludeTimer, questToExcludeTimer);
        }
        // These timers come back whatever saveQuestTimers says.
        Read(questNameToTimeoutResetTimer, questToTimeoutResetTimer);
        foreach (var category in Categories)
        {
            // A category missing from the save keeps the count it has.
            if (categoryNameToUseCount.TryGetValue(category.Name, out int count)) { CategoryToUseCount[category] = count; }
        }
    }

    private static void Write(Dictionary<Quest, Timer> timers, Dictionary<string, (float timeLeft, float interval)> saved)
    {
        // Cleared first, so that a timer which no longer exists does not linger in the save.
        saved.Clear();
        foreach (var (quest, timer) in timers)
        {
            saved[quest.Name] = (timer.TimeLeft, timer.Interval);
        }
    }

    private void Read(Dictionary<string, (float timeLeft, float interval)> saved, Dictionary<Quest, Timer> timers)
    {
        timers.Clear();
        foreach (var (name, (timeLeft, interval)) in saved)
        {
            // The saved pair has the time left first, the constructor the interval: a timer of 60
            // with 40 left is saved as (40, 60) and rebuilt with new Timer(60, 40).
            if (NameToQuest.TryGetValue(name, out var quest)) { timers[quest] = new Timer(interval, timeLeft); }
        }
    }
}
