/// <summary>The present quest is done.</summary>
public sealed class Cheat_CompleteQuest : Component
{
    public void CompleteQuest()
    {
        if (QuestSpawner.Instance is { HasActiveQuest: true, ActiveQuest: { } quest }) { quest.CompleteQuest(); }
    }
}
