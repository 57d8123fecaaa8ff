/// <summary>Brings the enemies of the older generation into the world.</summary>
public sealed class EnemySpawner_Legacy : Singleton<EnemySpawner_Legacy>
{
    /// <summary>A creature has left the world.</summary>
    public static event Action<NPC_Legacy>? NpcUnspawned;

    /// <summary>All enemies have been replaced.</summary>
    public static event EventHandler? FullRespawnOccurred;

    /// <summary>The last of them is dead.</summary>
    public static event EventHandler? BossDied;

    /// <summary>How many bosses there are, one after another.</summary>
    public int bossCount = 1;

    /// <summary>The player's level from which the first of them can be fought. The last one takes the highest level.</summary>
    public int bossMinUnlockLevel = 1;

    /// <summary>Squads of minibosses that are in the world, by their names.</summary>
    public Dictionary<string, SquadSpawnData> SpawnedMinibossGuidToData { get; } = [];

    /// <summary>None while the boss is away.</summary>
    public SquadSpawnData? BossSquadSpawnData { get; set; }

    public int BossUnlockLevel
    {
        get
        {
            float part = bossCount == 1 ? 0 : Math.Clamp((EnemyManager_Legacy.Instance.curBossNumber - 1f) / (bossCount - 1), 0, 1);
            return (int)float.Lerp(bossMinUnlockLevel, PlayerManager_Legacy.Instance.endLevel, part);
        }
    }

    public bool IsBossBlocked => PlayerManager_Legacy.Instance.level < BossUnlockLevel;

    /// <summary>Until the boss is back.</summary>
    public int BossRespawnTimeLeftMins =>
        BossSquadSpawnData is null ? Math.Max((int)(EnemyManager_Legacy.Instance.bossRespawnTime - DateTime.Now).TotalMinutes, 0) : 0;

    public bool IsBossDefeated => EnemyManager_Legacy.Instance.curBossNumber > bossCount;

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
