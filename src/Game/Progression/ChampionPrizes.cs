/// <summary>What a beaten champion is worth: a hoard, and to whoever beats the first of its kind a talent that it had itself.</summary>
public sealed class ChampionPrizes(NpcManager npcManager, EnemyManager enemyManager, TalentManager talentManager) : IInitializedService, IDisposable
{
    public void Initialize() => NpcModel.Died += OnDied;

    public void Dispose() => NpcModel.Died -= OnDied;

    private void OnDied(object? sender, NpcModel.DiedArgs args)
    {
        if (args.npc.scheme.rank != NpcRank.MiniBoss) { return; }
        ResourceSpawner.Instance?.ShowTreasure(args.npc.movement.Position, enemyManager.championHoard, ResourceOrigin.KilledEnemy, nearest: 2, farthest: 5, height: 3);
        if (enemyManager.beatenChampions.Add(args.npc.ArchetypeId)) { talentManager.Learn(npcManager.ArchetypeIdToConfig[args.npc.ArchetypeId].championTalent); }
    }
}
