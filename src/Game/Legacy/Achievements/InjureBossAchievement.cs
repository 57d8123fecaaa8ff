/// <summary>Bosses driven off, until the last one is dead.</summary>
public sealed class InjureBossAchievement : Achievement
{
    protected override void OnInitializeAchievement()
    {
        // The current boss is not yet driven off, so only those before it count: boss number 3
        // gives a progress of 2.
        CurProgress = EnemyManager_Legacy.Required.curBossNumber - 1;
        Squad_Legacy.BossInjured += OnBossInjured;
        DamageDealer_Legacy.Killed += OnKilled;
    }

    protected override void OnDestroyAchievement()
    {
        Squad_Legacy.BossInjured -= OnBossInjured;
        DamageDealer_Legacy.Killed -= OnKilled;
    }

    private void OnBossInjured(object? sender, EventArgs args) => CurProgress++;

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        // The death of a boss completes the achievement outright, whatever number of injured
        // bosses has been counted so far.
        if (target is NPCDamageTaker_Legacy { Npc.Rank: EnemyRank.Boss }) { Complete(); }
    }
}
