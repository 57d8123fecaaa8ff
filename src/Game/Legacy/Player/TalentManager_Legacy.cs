/// <summary>The older generation's talents.</summary>
public sealed class TalentManager_Legacy : ManagerSingleton<TalentManager_Legacy>
{
    [Save] public Dictionary<string, int> talentToLevel = [];
    [Save] public DateTime foresterLastUseTime;
    [Save] public int lastTalentChooseLevel = 1;
    [Save] public Dictionary<string, int> _talentNameToLastLevelUpLevel = [];

    [Save] public Dictionary<Quality, int> QualityToSkippedCount { get; set; } = [];

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
