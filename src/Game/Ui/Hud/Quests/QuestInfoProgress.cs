/*
 * Writes progress and goal into a label, and only when the whole number has changed since the last
 * time.
 */
using Shoalkin.Engine.Interface;

/// <summary>How many of how many, in whole numbers.</summary>
public sealed class QuestInfoProgress : QuestInfoItem
{
    /// <summary>
    /// Progress from zero upwards never equals it, so the next update is sure to write.
    /// </summary>
    private const int nothingShown = -1;

    private Label progressText = null!;
    private int prevProgress = nothingShown;

    protected override void Initialize() => progressText = SceneObject.Get<Label>();

    protected override void OnQuestStart(Quest quest)
    {
        // Two quests can both stand at 0 with different goals; without this the old goal would
        // remain.
        prevProgress = nothingShown;
        OnQuestUpdateProgress(quest);
    }

    protected override void OnQuestUpdateProgress(Quest quest)
    {
        // Fractions are cut off: 3.9 of 10 reads 3/10, and the step from 3.2 to 3.9 writes
        // nothing.
        int progress = (int)quest.CurProgress;
        if (progress == prevProgress) { return; }
        prevProgress = progress;
        progressText.Text = $"{progress}/{(int)quest.MaxProgress}";
    }

    protected override void OnEnable()
    {
        if (IsInitialized && QuestSpawner.Instance?.ActiveQuest is { } quest) { OnQuestUpdateProgress(quest); }
    }
}
