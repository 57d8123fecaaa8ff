/// <summary>Brings the enemies of the older generation into the world.</summary>
public sealed class EnemySpawner_Legacy : Singleton<EnemySpawner_Legacy>
{
    /// <summary>A creature has left the world.</summary>
    public static event Action<NPC_Legacy>? NpcUnspawned;

    /// <summary>The last of them is dead.</summary>
    public static event EventHandler? BossDied;

    /// <summary>How many bosses there are, one after another.</summary>
    public int bossCount = 1;

    public bool IsBossDefeated => EnemyManager_Legacy.Instance.curBossNumber > bossCount;

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
