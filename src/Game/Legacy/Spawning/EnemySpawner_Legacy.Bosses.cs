/// <content>What others may know of the bosses, whom <see cref="BossCycle"/> sends.</content>
public sealed partial class EnemySpawner_Legacy
{
    public static event EventHandler? BossDataSpawned;

    public static event EventHandler? BossSpawned;

    public static event EventHandler? BossUnspawned;

    /// <summary>The last of them is dead.</summary>
    public static event EventHandler? BossDied;

    public static event EventHandler? BossPhaseChanged;

    public enum BossPhase
    {
        NotInitialized = 0,
        WaitRespawn = 1,
        Blocked = 2,
        Available = 3,
        Defeated = 4,
    }

    /// <summary>None while the boss is away.</summary>
    public SquadSpawnData? BossSquadSpawnData { get; private set; }

    public SquadSpawnData? ConvoySquadSpawnData { get; private set; }

    public BossPhase CurBossPhase => bosses.Phase;

    public int CurBossNumber
    {
        get => EnemyManager_Legacy.Required.curBossNumber;
        set => EnemyManager_Legacy.Required.curBossNumber = Math.Clamp(value, 0, bossCount + 1);
    }

    public int MaxBossNumber => bossCount;

    public bool IsLastBossNumber => CurBossNumber == bossCount;

    /// <summary>All of them.</summary>
    public bool IsBossDefeated => CurBossNumber > bossCount;

    public int BossUnlockLevel => FindUnlockLevel(CurBossNumber);

    public bool IsBossBlocked => PlayerManager_Legacy.Required.level < BossUnlockLevel;

    /// <summary>Minutes. Whoever has outgrown the next boss waits less long.</summary>
    public float BossCooldown => FindCooldown(CurBossNumber);

    /// <summary>What it will be once the present boss has left: the next one is for a higher level.</summary>
    public float NextBossCooldown => FindCooldown(CurBossNumber + 1);

    /// <summary>Until the boss is back.</summary>
    public int BossRespawnTimeLeftMins =>
        BossSquadSpawnData is null ? Math.Max((int)(EnemyManager_Legacy.Required.bossRespawnTime - DateTime.Now).TotalMinutes, 0) : 0;

    public bool IsBossSpawned => BossSquadSpawnData is not null;

    /// <summary>None while nobody sees it.</summary>
    public Squad_Legacy? BossSquad => BossSquadSpawnData?.spawnedObject.OrNull();

    public NPC_Legacy? Boss => BossSquad?.SquadMembers is [var boss, ..] ? boss : null;

    /// <summary>The player sees it lie down beaten, or go to die. Whatever there is to say can wait for that.</summary>
    public bool IsBossGivingUp => BossSquad is { AliveMembers.Count: > 0, CurrentStateId: SquadState_Legacy.Id.BossPrepareEscape or SquadState_Legacy.Id.BossDeath };

    /// <summary>How many members the convoy of the present boss may have.</summary>
    public int MaxConvoyCount => convoySizeInfos.FindLastIndex(boss => CurBossNumber >= boss) + 1;

    /// <summary>How far the player has got with the bosses, within 0..1.</summary>
    public float BossProgress => FindProgress(CurBossNumber);

    /// <summary>How many times as strong as the first boss the present one is, or the last one was, whose convoy is still there.</summary>
    public float BossGrowth => float.Lerp(1, bossGrowth, FindProgress(IsBossSpawned ? CurBossNumber : CurBossNumber - 1));

    // For trying things out.
    public void PrevBoss() => bosses.GoTo(CurBossNumber - 1);

    public void NextBoss() => bosses.GoTo(CurBossNumber + 1);

    private int FindUnlockLevel(int number) => (int)float.Lerp(bossMinUnlockLevel, PlayerManager_Legacy.Required.endLevel, FindProgress(number));

    private float FindCooldown(int number) => bossCooldown / Math.Max(PlayerManager_Legacy.Required.level - FindUnlockLevel(number), 1);

    private float FindProgress(int number) => bossCount == 1 ? 0 : Math.Clamp((number - 1f) / (bossCount - 1), 0, 1);

    internal void OnBossRecordMade(SquadSpawnData record)
    {
        BossSquadSpawnData = record;
        SquadDataSpawned?.Invoke(this, new SquadSpawnDataEventArgs(record));
        BossDataSpawned?.Invoke(this, EventArgs.Empty);
    }

    internal void OnConvoyRecordMade(SquadSpawnData record)
    {
        ConvoySquadSpawnData = record;
        SquadDataSpawned?.Invoke(this, new SquadSpawnDataEventArgs(record));
    }
}
