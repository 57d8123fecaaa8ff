/// <summary>To hunt champions of any kind. It takes no more than half of them, and comes only when there is a choice.</summary>
public sealed class HuntMinibossQuest : HuntQuest
{
    public override bool CanBeStarted => TargetValueRange.Least < MaxTargetValueAvailable && base.CanBeStarted;

    protected override int MaxTargetValueAvailable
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
}
