/// <summary>Quests completed.</summary>
public sealed class CompleteQuestAchievement : Achievement
{
    protected override void OnInitializeAchievement() => Quest.Completed += OnQuestCompleted;

    protected override void OnDestroyAchievement() => Quest.Completed -= OnQuestCompleted;

    /// <summary>
    /// Adds to the loaded progress; quests completed earlier are not looked up.
    /// </summary>
    private void OnQuestCompleted(Quest quest) => CurProgress++;
}
