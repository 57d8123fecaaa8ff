/// <summary>Seen from a quest's completion to the start of the next one, in place of other things.</summary>
public sealed class QuestCompletePanel : Component, IInitializableUI
{
    public List<SceneObject> GosToSwitch { get; init; } = [];

    public void OnInitializeUI()
    {
        Quest.Completed += OnQuestCompleted;
        Quest.Started += OnQuestStarted;
    }

    protected override void OnDestroy()
    {
        Quest.Completed -= OnQuestCompleted;
        Quest.Started -= OnQuestStarted;
    }

    private void OnQuestCompleted(Quest quest) => Show(true);

    private void OnQuestStarted(Quest quest) => Show(false);

    private void Show(bool isCompleted)
    {
        SceneObject.SetActive(isCompleted);
        foreach (var other in GosToSwitch)
        {
            other.SetActive(!isCompleted);
        }
    }
}
