using System.Linq;

/// <summary>Quests of one sort, which stand below it. Each has its turn before one comes again.</summary>
public sealed class QuestCategory : Component
{
    /// <summary>How likely the category is chosen, by the player's level.</summary>
    public FloatPBI priority = new();

    private readonly List<Quest> quests = [];
    private readonly List<Quest> tempQuests = [];

    /// <summary>Those that it has given, the latest at the end.</summary>
    private readonly List<Quest> given = [];

    private PlayerProgressModel playerProgressModel = null!;

    /// <summary>After so many quests the other categories have their turn first. Without any it never has one.</summary>
    public int MaxCountToBlock { get; set; } = 1;

    public float Priority => priority.GetValue(playerProgressModel.level);

    private static Dictionary<Quest, bool> QuestToUseState => QuestSpawner.Required.QuestToUseState;

    public void Construct(PlayerModel playerModel) => playerProgressModel = playerModel.progress;

    /// <summary>Finds its quests.</summary>
    public void Initialize()
    {
        quests.Clear();
        SceneObject.FindAllInChildren(quests);
    }

    /// <summary>
    /// Of those whose turn it is and that can be started, one that the player does not know yet, or else the one that was given
    /// longest ago. When none is left all begin anew.
    /// </summary>
    /// <param name="suits">Others are passed over.</param>
    public Quest? SelectQuest(Func<Quest, bool>? suits = null)
    {
        if (!quests.Exists(IsAvailable)) { ResetQuestsUseState(); }
        tempQuests.Clear();
        foreach (var quest in quests)
        {
            if (IsAvailable(quest) && suits?.Invoke(quest) != false) { tempQuests.Add(quest); }
        }
        return tempQuests.FindAll(quest => !given.Contains(quest)).Random() ?? tempQuests.MinBy(given.IndexOf);
    }

    public void MarkUsed(Quest quest)
    {
        QuestToUseState[quest] = true;
        given.Remove(quest);
        given.Add(quest);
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
