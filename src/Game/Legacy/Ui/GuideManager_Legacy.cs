/// <summary>What the older generation's tutorial has shown.</summary>
public sealed class GuideManager_Legacy : ManagerSingleton<GuideManager_Legacy>
{
    [Save] public int questPanelOpenWithFingerCurCount;
    [Save] public bool wasSpellEffectWindowOpenedByPlayer;
    [Save] public bool wasCompanionEffectWindowOpenedByPlayer;
    [Save] public int touchGuideCurCount;
    [Save] public bool cheerUpWasPressed;
    [Save] public Dictionary<GuideElementId, float> idToGlobalActiveTime = [];
    [Save] public bool questBlockByMoveRemoved;
    [Save] public float questBlockByMoveCurTime;
    [Save] public bool wasMenuButtonPressed;
    [Save] public bool wasTalentsButtonPressed;
    [Save] public bool wasAchievementsButtonPressed;
    [Save] public HashSet<string> shownHints = [];
    [Save] public HashSet<string> shownEffectInfos = [];

    /// <summary>Seconds from the beginning of something new to its explanation.</summary>
    public float effectGuideDelay = 1;

    /// <summary>Seconds without anything to do after which the player can think of something else.</summary>
    public float playerFreeDefaultTime = 7;

    /// <summary>Metres from which the player sees whom it carries something for.</summary>
    public float startRemoteMaxRange = 300;

    private static readonly Situation[] longTermSituations =
    [
        Situation.Drinking, Situation.Eating, Situation.Fighting, Situation.GivingGift, Situation.ReceivingGratitude, Situation.Digging,
        Situation.ReceivingQuestReward,
    ];

    /// <summary>Game time.</summary>
    private readonly Dictionary<Situation, float> situationToLastOccurrenceTime = [];

    /// <summary>What keeps the player busy.</summary>
    [Flags]
    public enum Situation
    {
        Eating = 1,
        Fighting = 2,
        GivingGift = 4,
        ReceivingGratitude = 8,
        Digging = 16,
        ReceivingQuestReward = 32,
        ExpGained = 64,
        Drinking = 128,
        LongTermMask = Eating | Fighting | GivingGift | ReceivingGratitude | Digging | ReceivingQuestReward | Drinking,
        AllMask = int.MaxValue,
    }

    /// <summary>All hints below the manager, by the names of their objects.</summary>
    public Dictionary<string, Hint> NameToHint { get; } = [];

    private static bool IsReceivingGratitude
    {
        get
        {
            if (!AllySpawner.Exists) { return false; }
            foreach (var squad in AllySpawner.Instance.AllySquads)
            {
                if (squad.IsTransferingGratitude) { return true; }
            }
            return false;
        }
    }

    /// <summary>Whether the player has had time for something else.</summary>
    /// <param name="situationMask">What would be disturbed.</param>
    /// <param name="freeTime">For so many seconds.</param>
    public bool PlayerIsFree(Situation situationMask, float freeTime)
    {
        if (CheckSituationOccurrence(situationMask)) { return false; }
        foreach (var (situation, time) in situationToLastOccurrenceTime)
        {
            if ((situation & situationMask) != 0 && Time.Now - time < freeTime) { return false; }
        }
        return true;
    }

    /// <summary>The player is in one of these situations.</summary>
    public bool CheckSituationOccurrence(Situation situationMask)
    {
        foreach (var situation in longTermSituations)
        {
            if ((situation & situationMask) != 0 && IsOccurring(situation)) { return true; }
        }
        return false;
    }

    protected override void OnManagerInitialize()
    {
        foreach (var hint in SceneObject.FindAllInChildren<Hint>(inactive: true)) { NameToHint[hint.Name] = hint; }
        PlayerManager_Legacy.GotExperience += OnGotExperience;
    }

    protected override void OnManagerDestroy() => PlayerManager_Legacy.GotExperience -= OnGotExperience;

    protected override void OnUpdate()
    {
        foreach (var situation in longTermSituations)
        {
            if (IsOccurring(situation)) { situationToLastOccurrenceTime[situation] = Time.Now; }
        }
    }

    private static bool IsOccurring(Situation situation) => PlayerSpawner_Legacy.Player.OrNull() is { } player && situation switch
    {
        Situation.Drinking => player.Find<PlayerDrinker>() is { IsDrinking: true },
        Situation.Eating => player.Find<PlayerEater_Legacy>() is { IsEating: true },
        Situation.Fighting => player.Find<PlayerDamageDealer_Legacy>() is { IsInCombat: true },
        Situation.GivingGift => player.Find<PlayerGiftGiver>() is { IsTransferingGift: true },
        Situation.ReceivingGratitude => IsReceivingGratitude,
        Situation.Digging => player.Find<PlayerDigger>() is { IsDigging: true },
        Situation.ReceivingQuestReward => QuestSpawner.IsSingletonInitialized && QuestSpawner.Instance.IsShowingCompletedQuestInfo,
        _ => false,
    };

    private void OnGotExperience(object? sender, PlayerManager_Legacy.GotExperienceEventArgs args) =>
        situationToLastOccurrenceTime[Situation.ExpGained] = Time.Now;
}
