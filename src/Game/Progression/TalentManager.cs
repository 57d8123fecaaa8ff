/// <summary>All talents, and which the player may choose at a new level.</summary>
public sealed class TalentManager : ManagerSingleton<TalentManager>
{
    public ModChar attackSpeedByHealth = new(0);

    /// <summary>By the talents' names, those of skins too.</summary>
    [Save] public Dictionary<string, int> talentToLevel = [];

    [Save] public DateTime foresterLastUseTime;

    /// <summary>The highest level for which a talent was chosen.</summary>
    [Save] public int lastTalentChooseLevel = 1;

    [Save] public Dictionary<string, int> _talentNameToLastLevelUpLevel = [];

    /// <summary>How often an offered talent of each quality was passed over.</summary>
    [Save] public Dictionary<Quality, int> QualityToSkippedCount { get; set; } = [];

    public float CurMightFromTalents => throw new NotImplementedException();

    protected override void OnManagerInitialize() => throw new NotImplementedException();

    protected override void OnManagerDestroy() => throw new NotImplementedException();
}
