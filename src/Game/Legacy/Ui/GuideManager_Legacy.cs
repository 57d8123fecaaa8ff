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

    /// <summary>All hints below the manager, by the names of their objects.</summary>
    public Dictionary<string, Hint> NameToHint { get; } = [];

    protected override void OnManagerInitialize()
    {
        foreach (var hint in SceneObject.FindAllInChildren<Hint>(inactive: true)) { NameToHint[hint.Name] = hint; }
    }

    protected override void OnManagerDestroy() { }
}
