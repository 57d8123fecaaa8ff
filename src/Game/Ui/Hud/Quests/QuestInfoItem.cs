/// <summary>A detail of the quest whose <see cref="QuestGoalPanel"/> stands nearest to it.</summary>
public abstract class QuestInfoItem : Component, IInitializableUI
{
    /// <summary>
    /// For subclasses whose OnEnable may run before Initialize has found their widgets.
    /// </summary>
    protected bool IsInitialized { get; private set; }

    private QuestGoalPanel? QuestGoalPanel => field ??= FindGoalPanel();

    public void OnInitializeUI()
    {
        // Has to come first: the last line of this method can reach OnQuestStart at once, which
        // writes to the widgets.
        Initialize();
        IsInitialized = true;
        Quest.Started += OnQuestStarted;
        Quest.ProgressUpdated += OnQuestProgressUpdated;
        QuestSpawner.FirstSpawnCompleted += OnFirstSpawnCompleted;
        if (QuestSpawner.Instance is not null) { OnFirstSpawnCompleted(this, EventArgs.Empty); }
    }

    /// <summary>Finds the widgets on the object.</summary>
    protected abstract void Initialize();

    protected abstract void OnQuestStart(Quest quest);

    protected abstract void OnQuestUpdateProgress(Quest quest);

    protected override void OnDestroy()
    {
        Quest.Started -= OnQuestStarted;
        Quest.ProgressUpdated -= OnQuestProgressUpdated;
        QuestSpawner.FirstSpawnCompleted -= OnFirstSpawnCompleted;
    }

    private QuestGoalPanel? FindGoalPanel()
    {
        // Climbs from the parent and searches all that lies below each ancestor, hidden objects
        // too. The panel may therefore be an ancestor or stand in a neighbouring branch; the
        // lowest ancestor that has one decides.
        for (var ancestor = Transform.Parent; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor.SceneObject.FindInChildren<QuestGoalPanel>(inactive: true) is { } panel) { return panel; }
        }
        return null;
    }

    /// <summary>
    /// Without a panel, or with a panel whose quest is unknown, the left side is null and no
    /// running quest matches.
    /// </summary>
    private bool IsTargetQuest(Quest quest) => QuestGoalPanel?.Quest == quest;

    private void OnQuestStarted(Quest quest)
    {
        if (!IsTargetQuest(quest)) { return; }
        // Start comes before progress, so a subclass can clear what it showed for the last quest.
        OnQuestStart(quest);
        OnQuestUpdateProgress(quest);
    }

    private void OnQuestProgressUpdated(Quest quest)
    {
        if (IsTargetQuest(quest)) { OnQuestUpdateProgress(quest); }
    }

    private void OnFirstSpawnCompleted(object? sender, EventArgs args)
    {
        // Only OnQuestStart is called here, so a subclass that shows progress must draw it there
        // as well, as QuestInfoProgress does.
        if (QuestSpawner.Required.ActiveQuest is { } quest && IsTargetQuest(quest)) { OnQuestStart(quest); }
    }
}
