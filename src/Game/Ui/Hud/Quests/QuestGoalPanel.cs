/// <summary>Seen only while the quest of one name runs. The details below it are <see cref="QuestInfoItem"/>s.</summary>
public sealed class QuestGoalPanel : Component, IInitializableUI
{
    public required string QuestName { get; init; }

    /// <summary>
    /// Only a quest that was found is kept. While the name is not known the result is null, and the
    /// next read looks it up again.
    /// </summary>
    public Quest? Quest => field ??= QuestManager.Required.NameToQuest.GetValueOrDefault(QuestName);

    public void OnInitializeUI()
    {
        Quest.Started += OnQuestStarted;
        Quest.Completed += OnQuestCompleted;
        QuestSpawner.FirstSpawnCompleted += OnFirstSpawnCompleted;
        // If the spawner is already there, its event may have passed, so the handler is called by
        // hand. Without an active quest it leaves the object as it is.
        if (QuestSpawner.Instance is not null) { OnFirstSpawnCompleted(this, EventArgs.Empty); }
    }

    protected override void OnDestroy()
    {
        Quest.Started -= OnQuestStarted;
        Quest.Completed -= OnQuestCompleted;
        QuestSpawner.FirstSpawnCompleted -= OnFirstSpawnCompleted;
    }

    /// <summary>
    /// The start of another quest hides the panel too, so no separate step is needed for skipped
    /// ones.
    /// </summary>
    private void OnQuestStarted(Quest quest) => SceneObject.SetActive(quest.Name == QuestName);

    private void OnQuestCompleted(Quest quest) => SceneObject.SetActive(false);

    private void OnFirstSpawnCompleted(object? sender, EventArgs args)
    {
        if (QuestSpawner.Required.ActiveQuest is { } quest) { OnQuestStarted(quest); }
    }
}
