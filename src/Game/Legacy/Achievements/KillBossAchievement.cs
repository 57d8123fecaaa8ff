/// <summary>The last boss is dead.</summary>
public sealed class KillBossAchievement : Achievement
{
    protected override void OnInitializeAchievement()
    {
        DamageDealer_Legacy.Killed += OnKilled;
        // A boss that fell earlier raises no new kill, so the spawner is asked once it is
        // initialized.
        EnemySpawner_Legacy.Initialized += OnSpawnerInitialized;
    }

    protected override void OnDestroyAchievement()
    {
        DamageDealer_Legacy.Killed -= OnKilled;
        EnemySpawner_Legacy.Initialized -= OnSpawnerInitialized;
    }

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        // The pattern also fails for targets that are no NPC or carry none, so these need no check
        // of their own.
        if (target is NPCDamageTaker_Legacy { Npc.Rank: EnemyRank.Boss }) { Complete(); }
    }

    private void OnSpawnerInitialized(object? sender, EventArgs args)
    {
        if (EnemySpawner_Legacy.Required.IsBossDefeated) { Complete(); }
    }
}
