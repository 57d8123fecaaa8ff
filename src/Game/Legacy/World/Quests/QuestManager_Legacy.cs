/// <summary>Timing of the older generation's quests. What is saved goes by the quests' names.</summary>
public sealed class QuestManager_Legacy : ManagerSingleton<QuestManager_Legacy>
{
    [Save] public List<string> attemptedStartQuestNames = [];
    [Save] public Dictionary<string, (float timeLeft, float interval)> questNameToExtraTimer = [];
    [Save] public Dictionary<string, (float timeLeft, float interval)> questNameToExcludeTimer = [];
    [Save] public Dictionary<string, int> categoryNameToUseCount = [];
    [Save] public Dictionary<string, (float timeLeft, float interval)> questNameToTimeoutResetTimer = [];

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
