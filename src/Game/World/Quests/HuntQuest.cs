using System.Linq;

/// <summary>To see certain creatures dead, whoever kills them.</summary>
public abstract class HuntQuest : Quest
{
    /// <summary>As a part of the way to the goal.</summary>
    private const float muchNearer = 0.5f;

    /// <summary>Metres that one goes further to come to good prey.</summary>
    private const float detour = 500;

    private NpcModel? goal;

    protected NpcSystemModel NpcSystemModel { get; private set; } = null!;

    public void Construct(NpcSystemModel npcSystemModel) => NpcSystemModel = npcSystemModel;

    /// <summary>Whoever is chosen stays the goal until it is gone or another is much nearer: nobody can follow a way that jumps.</summary>
    public override Vector3? FindNearest(Vector3 place)
    {
        goal = NpcSystemModel.Npcs.Where(IsLivingPrey).MinBy(npc => (Vector3.Distance(npc.movement.Position, place) * (npc == goal ? muchNearer : 1)) + (IsGoodPrey(npc) ? 0 : detour));
        return goal?.movement.Position;
    }

    /// <summary>Its death would count.</summary>
    public bool IsLivingPrey(NpcModel npc) => npc.combat.damageTaker.CurLifeState == EntityLifeState.Active && IsPrey(npc);

    protected abstract bool IsPrey(NpcModel npc);

    /// <summary>Others count as well, but the way leads to none of them as long as there are such.</summary>
    protected virtual bool IsGoodPrey(NpcModel npc) => true;

    protected override void BeforeStart() => NpcModel.Died += OnNpcDied;

    protected override void OnEnd() => NpcModel.Died -= OnNpcDied;

    private void OnNpcDied(object? sender, NpcModel.DiedArgs args)
    {
        if (IsPrey(args.npc)) { CurProgress++; }
    }
}
