/// <summary>What a beaten champion is worth: a hoard, and to whoever beats the first of its kind a talent that it had itself.</summary>
public sealed class ChampionPrizes(NpcManager npcManager, EnemyManager enemyManager, TalentManager talentManager) : IInitializedService, IDisposable
{
    public void Initialize() => NpcModel.Died += OnDied;

    public void Dispose() => NpcModel.Died -= OnDied;

    private void OnDied(object? sender, NpcModel.DiedArgs args)
    {
        if (args.npc.scheme.rank != NpcRank.MiniBoss) { return; }
        ResourceSpawner.Instance?.DropResourcesFromCenter(
            new() { [ResourceType.Coin] = enemyManager.championHoard }, args.npc.movement.Position, ResourceOrigin.KilledEnemy, minRadius: 2, maxRadius: 5, maxHeight: 3, isRewardForBoss: true);
        if (enemyManager.beatenChampions.Add(args.npc.ArchetypeId)) { talentManager.Learn(npcManager.ArchetypeIdToConfig[args.npc.ArchetypeId].championTalent); }
    }
}
