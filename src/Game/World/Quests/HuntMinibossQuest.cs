/// <summary>To hunt champions of any kind. It takes no more than half of them, and comes only when there is a choice.</summary>
public sealed class HuntMinibossQuest : HuntQuest
{
    /// <summary>Metres to the nearest champion beyond which other quests have their turn.</summary>
    private const float vicinity = 130;

    /// <summary>Metres that one goes further to a champion from which there is something to learn.</summary>
    private const float detourToNew = 60;

    private EnemyManager enemyManager = null!;

    public override bool CanBeStarted => TargetValueRange.Least < HalfOfAll && base.CanBeStarted && IsOneWithin(vicinity);

    protected override int MaxTargetValueAvailable => Math.Min(HalfOfAll, CountNeighbours(vicinity));

    private int HalfOfAll
    {
        get
        {
            int count = 0;
            foreach (var npc in NpcSystemModel.Npcs)
            {
                if (IsPrey(npc)) { count++; }
            }
            return count / 2;
        }
    }

    public void Construct(EnemyManager enemyManager) => this.enemyManager = enemyManager;

    protected override bool IsPrey(NpcModel npc) => npc.scheme.rank == NpcRank.MiniBoss;

    /// <summary>Whoever beats the first of a kind learns from it.</summary>
    protected override float FindDetour(NpcModel npc) => base.FindDetour(npc) + (enemyManager.beatenChampions.Contains(npc.ArchetypeId) ? detourToNew : 0);
}
