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

    private float lastBusyTime = float.NegativeInfinity;

    /// <summary>All hints below the manager, by the names of their objects.</summary>
    public Dictionary<string, Hint> NameToHint { get; } = [];

    private static bool IsPlayerBusy => PlayerSpawner_Legacy.Player.OrNull() is { } player
        && (player.Find<PlayerDamageDealer_Legacy>() is { IsInCombat: true } || player.Find<PlayerDrinker>() is { IsDrinking: true });

    /// <summary>The player has had nothing to do for so many seconds.</summary>
    public bool PlayerIsFree(float freeTime) => !IsPlayerBusy && Time.Now - lastBusyTime >= freeTime;

    protected override void OnManagerInitialize()
    {
        foreach (var hint in SceneObject.FindAllInChildren<Hint>(inactive: true)) { NameToHint[hint.Name] = hint; }
    }

    protected override void OnManagerDestroy() { }

    protected override void OnUpdate()
    {
        if (IsPlayerBusy) { lastBusyTime = Time.Now; }
    }
}
