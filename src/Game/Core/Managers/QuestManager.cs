/// <summary>Timing and rewards of quests, and the list of them all.</summary>
public sealed class QuestManager : ManagerSingleton<QuestManager>
{
    public FloatPBI extraExperience = new(0, 100);

    /// <summary>How often each category was chosen in this run.</summary>
    public Dictionary<QuestCategory, int> categoryToUseCount = [];

    /// <summary>The run that goes on after a restart. It has no name if there was none; whom a hunt is after is its subject.</summary>
    [Save] public (string name, string subject, float target, float progress) runningQuest = ("", "", 0, 0);

    /// <summary>Whoever had the quest's card open in one quest wants to know the way in the next one, too, and after a restart.</summary>
    [Save] public bool isWayFollowed;

    private PlayerManager playerManager = null!;

    /// <summary>Seconds before the first quest.</summary>
    public float FirstQuestDelay { get; set; } = 10;

    /// <summary>Seconds out of combat between two quests.</summary>
    public float PauseBetweenQuests { get; set; } = 3;

    /// <summary>Seconds for which a completed quest is shown.</summary>
    public float ShowQuestCompleteTime { get; set; } = 3;

    /// <summary>A fight starts the pause anew.</summary>
    public bool PauseTimerFightReset { get; set; } = true;

    /// <summary>The player's level at which quests ask for the most. Without it that is the last one of all.</summary>
    public int? FullLevel { get; set; }

    /// <summary>Rewards are multiples of this.</summary>
    public float ExperienceRounding { get; set; } = 10;

    /// <summary>Rewards are multiples of this.</summary>
    public int GoinsRounding { get; set; } = 1;

    /// <summary>Seconds between two skips.</summary>
    public float SkipQuestCooldown { get; set; } = 300;

    public List<Quest> Quests { get; private set; } = [];

    public Dictionary<string, Quest> NameToQuest { get; } = [];

    public List<QuestCategory> Categories { get; private set; } = [];

    public float ExtraExperience => extraExperience.GetValue(playerManager.endLevel);

    public void Construct(PlayerManager playerManager) => this.playerManager = playerManager;

    protected override void OnManagerInitialize()
    {
        Quests = SceneObject.FindAllInChildren<Quest>();
        foreach (var quest in Quests)
        {
            NameToQuest[quest.Name] = quest;
        }
        Categories = SceneObject.FindAllInChildren<QuestCategory>();
        foreach (var category in Categories)
        {
            categoryToUseCount[category] = 0;
        }
        Quest.Started += Remember;
        Quest.ProgressUpdated += Remember;
        Quest.Completed += Forget;
        Quest.Skipped += Forget;
    }

    protected override void OnManagerDestroy()
    {
        Quest.Started -= Remember;
        Quest.ProgressUpdated -= Remember;
        Quest.Completed -= Forget;
        Quest.Skipped -= Forget;
    }

    private void Remember(Quest quest) => runningQuest = (quest.Name, quest.Subject, quest.MaxProgress, quest.CurProgress);

    private void Forget(Quest quest) => runningQuest = ("", "", 0, 0);
}
