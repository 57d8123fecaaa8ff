/// <summary>Quests of one sort, which stand below it. Each has its turn before one comes again.</summary>
public sealed class QuestCategory : Component
{
    /// <summary>How likely the category is chosen, by the player's level.</summary>
    public FloatPBI priority = new();

    private readonly List<Quest> quests = [];
    private readonly List<Quest> tempQuests = [];
    private PlayerProgressModel playerProgressModel = null!;

    /// <summary>After so many quests the other categories have their turn first. Without any it never has one.</summary>
    public int MaxCountToBlock { get; set; } = 1;

    public float Priority => priority.GetValue(playerProgressModel.level);

    private static Dictionary<Quest, bool> QuestToUseState => QuestSpawner.Required.QuestToUseState;

    public void Construct(PlayerModel playerModel) => playerProgressModel = playerModel.progress;

    /// <summary>The quest of it that was given last.</summary>
    public Quest? Last { get; set; }

    /// <summary>Finds its quests.</summary>
    public void Initialize()
    {
        quests.Clear();
        SceneObject.FindAllInChildren(quests);
    }

    /// <summary>Any of those whose turn it is and that can be started. When all begin anew, the one that was last has to wait.</summary>
    public Quest? SelectQuest()
    {
        if (!quests.Exists(IsAvailable))
        {
            ResetQuestsUseState();
            if (Last is { } last && quests.Exists(quest => quest != last && IsAvailable(quest))) { QuestToUseState[last] = true; }
        }
        tempQuests.Clear();
        foreach (var quest in quests)
        {
            if (IsAvailable(quest)) { tempQuests.Add(quest); }
        }
        return tempQuests.Random();
    }

    public void ResetQuestsUseState()
    {
        foreach (var quest in quests)
        {
            QuestToUseState[quest] = false;
        }
    }

    private static bool IsAvailable(Quest quest) => !QuestToUseState.GetValueOrDefault(quest) && quest.CanBeStarted;
}
