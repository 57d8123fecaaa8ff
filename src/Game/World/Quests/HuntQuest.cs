using System.Linq;

/// <summary>To see certain creatures dead, whoever kills them.</summary>
public abstract class HuntQuest : Quest
{
    protected NpcSystemModel NpcSystemModel { get; private set; } = null!;

    public void Construct(NpcSystemModel npcSystemModel) => NpcSystemModel = npcSystemModel;

    public override Vector3? FindNearest(Vector3 place) => NpcSystemModel.Npcs
        .Where(npc => npc.combat.damageTaker.CurLifeState == EntityLifeState.Active && IsPrey(npc))
        .MinBy(npc => Vector3.DistanceSquared(npc.movement.Position, place))?.movement.Position;

    protected abstract bool IsPrey(NpcModel npc);

    protected override void BeforeStart() => NpcModel.Died += OnNpcDied;

    protected override void OnEnd() => NpcModel.Died -= OnNpcDied;

    private void OnNpcDied(object? sender, NpcModel.DiedArgs args)
    {
        if (IsPrey(args.npc)) { CurProgress++; }
    }
}
