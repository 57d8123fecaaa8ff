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

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
