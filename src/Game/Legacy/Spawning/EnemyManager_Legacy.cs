/// <summary>Tuning of the older generation's enemies and bosses.</summary>
public sealed class EnemyManager_Legacy : ManagerSingleton<EnemyManager_Legacy>
{
    public float simpleAttackPowerMult = 1.1f;
    public float minibossAttackPowerMult = 1.1f;
    public float bossAttackPowerMult = 1.1f;
    public float convoyAttackPowerMult = 1.05f;

    [Save] public int curMinibossLimit;
    [Save] public bool areMinibossesInitialized;
    [Save] public DateTime minibossSpawnCooldownStartTime;
    [Save] public DateTime bossRespawnTime;
    [Save] public int curBossNumber = 1;
    [Save] public bool bossDeathRegistered;
    [Save] public bool bossInjureRegistered = true;

    public bool bossCooldownLoaded;

    /// <summary>Minutes.</summary>
    public float bossCooldownFromRemote = 300;

    public Dictionary<string, EnemyScheme> IdToScheme { get; } = [];

    protected override void OnManagerInitialize()
    {
        foreach (var scheme in SceneObject.FindAllInChildren<EnemyScheme>()) { IdToScheme[scheme.Id] = scheme; }
    }

    protected override void OnManagerDestroy() { }
}
