/// <summary>To hunt champions of any kind. It takes no more than half of them, and comes only when there is a choice.</summary>
public sealed class HuntMinibossQuest : HuntQuest
{
    /// <summary>Metres to the nearest champion beyond which other quests have their turn.</summary>
    private const float vicinity = 130;

    public override bool CanBeStarted => TargetValueRange.Least < HalfOfAll && base.CanBeStarted && IsOneNear();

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

    protected override bool IsPrey(NpcModel npc) => npc.scheme.rank == NpcRank.MiniBoss;

    private bool IsOneNear()
    {
        foreach (var npc in NpcSystemModel.Npcs)
        {
            if (IsLivingPrey(npc) && !(npc.movement.Position - PlayerPlace).IsLonger(vicinity)) { return true; }
        }
        return false;
    }
}
