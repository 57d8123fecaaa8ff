/// <summary>Decides what the tutorial points at, and remembers what it has shown.</summary>
public sealed class GuideManager : ManagerSingleton<GuideManager>
{
    [Save] public int questPanelOpenWithFingerCurCount;
    [Save] public int touchGuideCurCount;

    /// <summary>Seconds for which each was pointed at, over all runs.</summary>
    [Save] public Dictionary<GuideElementId, float> idToGlobalActiveTime = [];

    [Save] public bool questBlockByMoveRemoved;
    [Save] public float questBlockByMoveCurTime;
    [Save] public HashSet<string> shownHints = [];

    /// <summary>The first quest waits until the player has learned to swim.</summary>
    public bool IsFirstQuestBlockedByGuide => throw new NotImplementedException();

    protected override void OnManagerInitialize() => throw new NotImplementedException();

    protected override void OnManagerDestroy() => throw new NotImplementedException();
}
