/// <summary>Finishes off one weakened enemy of each squad, in company.</summary>
public sealed class InstantKillTalent : CompanionTalent
{
    public Template? killVfxTemplate;

    /// <summary>They have lost somebody already.</summary>
    private readonly HashSet<SquadSpawnData> affectedSquads = [];

    private readonly FinishingBlow blow;

    public InstantKillTalent() => blow = new FinishingBlow(Kills, OnKilled);

    protected override void OnStart()
    {
        // The base comes first: it settles whether the companion is there, which Kills reads
        // through CurActiveState.
        base.OnStart();
        blow.Start();
        EnemySpawner_Legacy.SquadDataUnspawned += OnSquadDataUnspawned;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        blow.Stop();
        EnemySpawner_Legacy.SquadDataUnspawned -= OnSquadDataUnspawned;
    }

    /// <summary>
    /// FinishingBlow asks this when an attack begins. Health exactly at the threshold is low
    /// enough, and an enemy without a squad does not qualify, as there would be nothing to remember
    /// it by.
    /// </summary>
    private bool Kills(DamageTaker_Legacy target, DamageDealer_Legacy.HitEventArgs hit) =>
        CurActiveState
        && target.CurHealthPerc <= AllyManager.Required.instantKillHealthThreshold
        && target.Find<NPC_Legacy>() is { Squad: { } squad }
        && !affectedSquads.Contains(squad.SquadSpawnData);

    private void OnKilled(DamageTaker_Legacy target)
    {
        target.Find<VFXTarget>()?.Apply(killVfxTemplate, PlayerSpawner_Legacy.Player!.VfxTarget);
        // The squad is marked after the kill and not in Kills, so a canceled attack does not use
        // up its one victim.
        if (target.Find<NPC_Legacy>() is { Squad: { } squad }) { affectedSquads.Add(squad.SquadSpawnData); }
    }

    /// <summary>
    /// Once its data is unspawned, a squad is forgotten and may lose somebody again when it comes
    /// back.
    /// </summary>
    private void OnSquadDataUnspawned(object? sender, EnemySpawner_Legacy.SquadSpawnDataEventArgs args) => affectedSquads.Remove(args.squadSpawnData);
}
